#pragma once

#include "ui/dialogs/AlertBase.h"

// Every level is passed. With a newer version in the store it leads there, else it promises more.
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
