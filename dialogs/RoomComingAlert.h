#pragma once

#include "ui/dialogs/AlertBase.h"

class AutoLocalizeLabel;

// Every room is finished. With a newer version in the store it leads there, else it promises more.
class RoomComingAlert : public AlertBase {
public:
    static RoomComingAlert* create(bool newVersion) { return createAlert<RoomComingAlert>(newVersion); }
    explicit RoomComingAlert(bool newVersion);
    ~RoomComingAlert() override { RoomComingAlert::unloadResources(); }

    void unloadResources() override;
    float alertContainerScale() override { return 1; }

protected:
    void build() override;
    float playEntrance(Animation from) override;

private:
    void updateAction();

    bool newVersion;

    // Children; each is as large as the window allows.
    AutoLocalizeLabel *title = nullptr, *content = nullptr;
    engine::Sprite* picture = nullptr;
    ScaleMenuItem* button = nullptr;
};
