#pragma once

#include "ui/dialogs/AlertBase.h"

// Shown when every level is passed. It leads to the app store if there is a newer version, or promises more levels.
class LevelComingAlert : public AlertBase {
public:
    static LevelComingAlert* create(bool newVersion) { return createAlert<LevelComingAlert>(newVersion); }
    explicit LevelComingAlert(bool newVersion);
    ~LevelComingAlert() override { LevelComingAlert::unloadResources(); }

    void unloadResources() override;

protected:
    void build() override;

private:
    void updateAction();

    bool newVersion;
};
