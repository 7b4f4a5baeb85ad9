#pragma once

#include "ui/dialogs/AlertBase.h"

class GameData;
class PiggyBankJewelBubble;

// Shows after a won level how its jewels fall into the piggy bank. They are saved as soon as this dialog is created.
// The animation closes the dialog when it ends.
class PiggyBankCollectAlert : public AlertBase {
public:
    static PiggyBankCollectAlert* create(GameData* data);
    explicit PiggyBankCollectAlert(GameData* data);

    void playJewelEffect();
    void didShow() override;
    void closeAction(engine::Ref*) override {}      // no tap ends it

protected:
    void build() override;
    float playEntrance(Animation from) override;
    float playExit(Animation to) override;

private:
    void movePlusLabel();
    void moveBubble(float seconds);                 // `seconds`: how long it stays

    int jewels = 0;                                 // earned in the level
    int before = 0;                                 // what was in the bank before
    float length = 2;                               // seconds that the pig's clip lasts

    // Children.
    UISpineAnimation* pig = nullptr;
    engine::Node* plusLabel = nullptr;
    PiggyBankJewelBubble* bubble = nullptr;
};
