#pragma once

#include "ui/dialogs/AlertBase.h"
#include "ui/labels/TextSizes.h"

class AutoLocalizeLabel;
class RaceChallenge;
class TreasureCountdown;

// Stands between the rounds of a race event: it invites to the next one, tells of the last, or says that all is over.
class RaceUnlockAlert : public AlertBase {
public:
    enum RaceUnlockType : int {
        kRaceUnlockStart = 0,
        kRaceUnlockFail = 1,
        kRaceUnlockWin = 2,
        kRaceUnlockOver = 3,
    };
    enum PressedButton : int {
        kPressedNone = 0,
        kPressedClose = 1,                          // the close button, the back key or a tap beside the dialog
        kPressedStart = 2,
    };

    static RaceUnlockAlert* create(RaceUnlockType type);
    static RaceUnlockType getTypeToShow();          // the one that suits the present state of the race

    explicit RaceUnlockAlert(RaceUnlockType type);
    ~RaceUnlockAlert() override;

    int getPressedButton() const { return pressedButton; }
    RaceUnlockType getRaceUnlockType() const { return type; }

    void startAction(engine::Ref* sender);
    void closeAction(engine::Ref* sender) override;

    // Looks once a second whether the event has ended, and then says so.
    void startUpdateTime();
    void stopUpdateTime();
    void updateTime(float dt);

protected:
    void build() override;

private:
    void press(PressedButton button);
    void addTime(RaceChallenge* race);
    std::string getTitleKey() const;
    std::string getHintString() const;
    TextSizes getHintFontSize() const;
    std::string getStartString() const;
    TextSizes getStartFontSize() const;
    static float getHintMaxLineWidth();
    static float getHintLineSpacing();
    static float getHintPosY();
    static float getStartPosY();

    RaceUnlockType type;
    int pressedButton = kPressedNone;
    TreasureCountdown* countdown = nullptr;         // a child, like the labels
    AutoLocalizeLabel* titleLabel = nullptr;
    AutoLocalizeLabel* hintLabel = nullptr;
    AutoLocalizeLabel* startLabel = nullptr;
};
