#pragma once

#include <string>

#include "ui/dialogs/AlertBase.h"

// A new room opens: its picture wakes up, and from there a tap leads into it.
class NewRoomAlert : public AlertBase {
public:
    static NewRoomAlert* create() { return createAlert<NewRoomAlert>(); }
    NewRoomAlert();
    ~NewRoomAlert() override;

    void closeAction(engine::Ref* sender) override;         // enters the room
    float alertContainerScale() override { return 1; }

protected:
    void build() override;
    float playEntrance(Animation from) override;

private:
    engine::Sprite* addThumbnail();

    int roomID;
    std::string thumbnail;                          // the file of the room's picture
    AutoLocalizeLabel* title = nullptr;             // a child, like the next ones
    engine::Sprite* greyThumbnail = nullptr;
    engine::Sprite* colorThumbnail = nullptr;
    ScaleMenuItem* enterButton = nullptr;
    UISpineAnimation* lock = nullptr;
    UISpineAnimation* glow = nullptr;
};
