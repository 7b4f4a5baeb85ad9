#pragma once

#include "ui/dialogs/AlertBase.h"
#include "ui/labels/TextSizes.h"

class AutoLocalizeLabel;
class TreasureCountdown;

// The dialog between the rounds of a race event. It offers the next round, tells whether the round before was won, or
// says that the event is over.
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
    static RaceUnlockType getTypeToShow();          // for the present state of the race

    explicit RaceUnlockAlert(RaceUnlockType type);
    ~RaceUnlockAlert() override;

    int getPressedButton() const { return pressedButton; }
    RaceUnlockType getRaceUnlockType() const { return type; }

    void startAction(engine::Ref* sender);
    void closeAction(engine::Ref* sender) override;

    // Checks once a second whether the event has ended, and then changes the dialog to `kRaceUnlockOver`.
    void startUpdateTime();
    void stopUpdateTime();
    void updateTime(float dt);

protected:
    void build() override;

private:
    void press(PressedButton button);
    void addTime();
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

    // Children.
    TreasureCountdown* countdown = nullptr;
    AutoLocalizeLabel* titleLabel = nullptr;
    AutoLocalizeLabel* hintLabel = nullptr;
    AutoLocalizeLabel* startLabel = nullptr;
};
