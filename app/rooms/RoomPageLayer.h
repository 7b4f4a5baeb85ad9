#pragma once

#include "app/rooms/RoomCardBase.h"
#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "ui/toolkit/LMScrollPageLayer.h"

class BuildingData;

// The rooms of one building, one on each page. Only the pictures near the visible page are in memory.
class RoomPageLayer : public lumaro2d::LMScrollPageLayer {
public:
    static RoomPageLayer* create(BuildingData* building, const RoomCardBase::TapCallback& callback);

    using lumaro2d::LMScrollPageLayer::init;
    bool init(BuildingData* building, const RoomCardBase::TapCallback& callback);
    void onEnter() override;

    // Makes the cards beside the middle one smaller from now on. The layer must be in its final place already.
    void setRoomCardAutoScale();

    // The index of a card is its page.
    const engine::Vector<RoomCardBase*>& getCards() const { return cards; }
    RoomCardBase* getCard(int page) const;          // null when there is none
    RoomCardBase* getCurrentCard() const { return getCard(getCurrentPage()); }
    int getPageOfCard(RoomCardBase* card) const;    // -1 for another layer's

protected:
    virtual void initLoadPages();
    void willMoveToPage(int page) override { checkDisplayPages(page); }
    void containerDidScroll() override;
    void startCheckingScroll() override { scheduleCheckingScroll(); }

private:
    void addCards(const RoomCardBase::TapCallback& callback);
    void addCard(RoomCardBase* card);
    void checkDisplayPages(int page);
    engine::Vec2 getCardPosition(int page) const;

    engine::RefPtr<BuildingData> building;
    engine::Vector<RoomCardBase*> cards;
};
