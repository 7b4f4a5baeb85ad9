#pragma once

#include <functional>

#include "engine/scene/Node.h"

namespace lumaro2d {
class LMLabelSpriteFrame;
}
class AutoLocalizeLabel;

// A speech bubble with the jewels in the piggy bank. It counts up to a new number and says when the bank is full.
class PiggyBankJewelBubble : public engine::Node {
public:
    enum PiggyBankJewelBubbleType : int {
        kPiggyBubbleBank = 0,                       // in the piggy bank's dialog
        kPiggyBubbleCollect = 1,                    // after a won level
    };

    static PiggyBankJewelBubble* create(PiggyBankJewelBubbleType type, int count, int capacity);

    using engine::Node::init;
    bool init(PiggyBankJewelBubbleType type, int count, int capacity);

    void startUpdateJewels(int target);             // ignored while it counts, and for a lower number
    void stopUpdateJewels();                        // stops at the number that it shows
    bool isUpdatingJewel() const { return updating; }
    void forceDisplayJewelsWhenFull();              // shows the number instead of the word "Full!"

    std::function<void(int)> countCallback;         // called with every number that the bubble shows

private:
    void count(float dt);
    void setNumber();
    void showJewelNode();
    void showFullLabel();
    void runChangeToFullAction();

    PiggyBankJewelBubbleType type = kPiggyBubbleBank;
    int capacity = 0, target = 0;
    float shown = 0;
    float speed = 0;                                // jewels a second
    bool updating = false;
    bool alwaysNumbers = false;

    // Children, made when first needed.
    engine::Node* jewelNode = nullptr;
    AutoLocalizeLabel* numberLabel = nullptr;       // in `jewelNode`: either this or `digits`
    lumaro2d::LMLabelSpriteFrame* digits = nullptr;
    AutoLocalizeLabel* fullLabel = nullptr;
};
