#pragma once

#include <string>

#include "ui/dialogs/AlertBase.h"

// Announces a new room: its grey picture gets colours, and a tap leads into the room.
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
    // Children.
    AutoLocalizeLabel* title = nullptr;
    engine::Sprite* greyThumbnail = nullptr;
    engine::Sprite* colorThumbnail = nullptr;
    ScaleMenuItem* enterButton = nullptr;
    UISpineAnimation* lock = nullptr;
    UISpineAnimation* glow = nullptr;
};
