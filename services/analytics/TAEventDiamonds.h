#pragma once

#include "engine/base/Ref.h"
#include "services/analytics/TATypes.h"

// One change of the player's jewels: spent on something, or gained from something.
class TAEventDiamonds : public engine::Ref {
public:
    TAEventDiamonds(TADiamondConsume scene, int jewels) : consumed(true), consumeScene(scene), jewels(jewels) {}
    TAEventDiamonds(TADiamondBonus scene, int jewels) : consumed(false), bonusScene(scene), jewels(jewels) {}
    static TAEventDiamonds* create(TADiamondConsume scene, int jewels);
    static TAEventDiamonds* create(TADiamondBonus scene, int jewels);

    virtual bool getIsConsumed() { return consumed; }
    virtual TADiamondConsume getConsumeScene() { return consumeScene; }
    virtual TADiamondBonus getBonusScene() { return bonusScene; }
    virtual int getDiamonds() { return jewels; }
    void addDiamonds(int more) { jewels += more; }

private:
    bool consumed;
    TADiamondConsume consumeScene = kTAConsumeNone;
    TADiamondBonus bonusScene = kTABonusNone;
    int jewels;
};
