#pragma once

#include "ui/dialogs/AlertBase.h"

class AutoLocalizeLabel;

// Shown when every room is finished. It leads to the app store if there is a newer version, or promises more rooms.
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

    // Children. Each is scaled to fit the window, as the container itself isn't.
    AutoLocalizeLabel *title = nullptr, *content = nullptr;
    engine::Sprite* picture = nullptr;
    ScaleMenuItem* button = nullptr;
};
