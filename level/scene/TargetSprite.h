#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {
class ProgressTimer;
}
namespace lumaro2d {
class LMLabelSpriteFrame;
}
class TargetItemData;

// One goal on the panel, with the number of pieces still to collect. The number changes when a piece arrives there.
class TargetSprite : public engine::Node {
public:
    static TargetSprite* create(TargetItemData* goal);      // null without a goal
    TargetSprite();
    ~TargetSprite() override;
    using engine::Node::init;
    bool init(TargetItemData* goal);

    void collect();
    engine::Node* getCheckmarkSprite() const;
    virtual int getShowNum() const { return arrived; }
    virtual void setShowNum(int value) { arrived = value; }

private:
    void showRemaining();

    engine::RefPtr<TargetItemData> targetItem;
    lumaro2d::LMLabelSpriteFrame* numLabel = nullptr;
    engine::ProgressTimer* checkmark = nullptr;
    int arrived = 0;
    bool isFading = false;                                  // the old number fades before the new one shows
};
