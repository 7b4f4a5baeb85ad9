#pragma once

#include <functional>
#include <string>

#include "engine/base/RefPtr.h"
#include "engine/ui/MenuItem.h"

namespace engine {
class Image;
class Menu;
class Sprite;
}
class ScaleMenuItem;

// A card in `RoomSelectAlert` with the picture of a room. The picture is only in memory while the card is near the
// middle. Cards beside the middle one are a little smaller.
class RoomCardBase : public engine::Node {
public:
    static constexpr const char* kLockedPicture = "AlertLayer/Build/RoomThumb/locked.webp";
    using TapCallback = std::function<void(RoomCardBase*)>;

    ~RoomCardBase() override;

    using engine::Node::init;
    virtual bool init(const TapCallback& callback);

    // Load and free the room's picture. Until it is loaded, the card shows the picture of a locked room.
    virtual void display();                         // reads it now
    virtual void displayAsync();                    // reads it while the game goes on
    virtual void unload();
    virtual bool isDisplayed() const { return thumbnail; }

    // The card has its full scale at `centreX`, in world coordinates, and nine tenths of it at a distance of `range`.
    virtual void setAutoScale(float centreX, float range);
    virtual void setOriginScale(float scale);
    virtual void startUpdateScale();
    virtual void stopUpdateScale();
    virtual void updateScale(float dt);

    virtual void playAction();                      // as if it was tapped

protected:
    virtual std::string getCardSpriteFile() const = 0;
    virtual void didLoadImage(engine::Image* image);        // without an image: the loading has failed

    static engine::Sprite* createRoomPicture(const std::string& file);

    void addTitle(const std::string& key);
    ScaleMenuItem* addEnterButton();
    engine::MenuItem* addTapArea();                 // covers the whole card

    engine::Menu* menu = nullptr;                   // a child

private:
    void showThumbnail(engine::Sprite* picture);

    TapCallback callback;
    engine::Sprite* placeholder = nullptr;          // a child, the picture of a locked room
    engine::Sprite* thumbnail = nullptr;            // a child, the room's picture; null while it isn't loaded
    bool isLoading = false;
    bool hasAutoScale = false;
    float originScale = 1, centreX = 0, range = 0;
};
