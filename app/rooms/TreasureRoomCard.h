#pragma once

#include "app/rooms/RoomCardBase.h"

class TreasureCountdown;

// The card of the treasure room, which can be entered while the treasure challenge is open.
class TreasureRoomCard : public RoomCardBase {
public:
    static TreasureRoomCard* create(const TapCallback& callback);
    bool init(const TapCallback& callback) override;

protected:
    std::string getCardSpriteFile() const override { return "AlertLayer/Build/RoomThumb/treasure_room.webp"; }

private:
    void addCountdown();
};
