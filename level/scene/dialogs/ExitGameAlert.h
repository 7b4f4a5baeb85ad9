#pragma once

#include "level/scene/dialogs/LevelAlertBase.h"

// Asks whether the player wants to give up a level that has begun.
class ExitGameAlert : public LevelAlertBase {
public:
    static ExitGameAlert* create(GameData* data) { return createAlert<ExitGameAlert>(data); }
    explicit ExitGameAlert(GameData* data);
    ~ExitGameAlert() override;

    virtual bool getIsExit() { return isExit; }             // the player's answer, once the dialog has closed

protected:
    void build() override;

private:
    void exitAction();

    engine::RefPtr<GameData> gameData;
    bool isExit = false;
};
