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

// A page of the choice of rooms: the picture of a room, which is only in memory while the page is near. Cards beside the
// middle are a little smaller.
class RoomCardBase : public engine::Node {
public:
    static constexpr const char* kLockedPicture = "AlertLayer/Build/RoomThumb/locked.webp";
    using TapCallback = std::function<void(RoomCardBase*)>;

    ~RoomCardBase() override;

    using engine::Node::init;
    virtual bool init(const TapCallback& callback);

    // The picture. Until it is there, the card shows the one of a locked room.
    virtual void display();                         // reads it now
    virtual void displayAsync();                    // reads it while the game goes on
    virtual void unload();
    virtual bool isDisplayed() const { return thumbnail; }

    // The card has its full scale at `centreX`, and nine tenths of it at `range` from there. Both are in points of the
    // world.
    virtual void setAutoScale(float centreX, float range);
    virtual void setOriginScale(float scale);
    virtual void startUpdateScale();
    virtual void stopUpdateScale();
    virtual void updateScale(float dt);

    virtual void playAction();                      // as if it was tapped

protected:
    virtual std::string getCardSpriteFile() const = 0;
    virtual void didLoadImage(engine::Image* image);        // null when it failed

    static engine::Sprite* createRoomPicture(const std::string& file);

    void addTitle(const std::string& key);
    ScaleMenuItem* addEnterButton();
    engine::MenuItem* addTapArea();                 // covers the whole card

    engine::Menu* menu = nullptr;                   // a child

private:
    void showThumbnail(engine::Sprite* picture);

    TapCallback callback;
    engine::Sprite* placeholder = nullptr;          // children
    engine::Sprite* thumbnail = nullptr;            // null while it isn't loaded
    bool isLoading = false;
    bool hasAutoScale = false;
    float originScale = 1, centreX = 0, range = 0;
};
