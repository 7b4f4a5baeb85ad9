#include <algorithm>

#include "desktop/gallery/Pages.h"
#include "desktop/gallery/Pieces.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Touch.h"
#include "engine/sprites/ClippingNode.h"
#include "engine/sprites/Sprite.h"
#include "engine/text/Label.h"

using namespace engine;

namespace {
constexpr int kRowCount = 40;
constexpr float kRowHeight = 60, kHeight = 410;     // of a row, and of what shows of all

// A long list that follows the finger and slides on when it is let go.
class List : public Layer {
public:
    static List* create() { return createRef<List>(); }

    bool init() override {
        if (!Layer::init()) return false;
        for (int i = 0; i < kRowCount; ++i) addRow(i);
        setTouchEnabled(true);
        setUpdateEnabled(true);
        return true;
    }

    bool onTouchBegan(Touch* touch, Event*) override {
        held = true;
        speed = moved = 0;
        last = touch->getLocation().y;
        return true;
    }
    void onTouchMoved(Touch* touch, Event*) override {
        moved += touch->getLocation().y - last;
        last = touch->getLocation().y;
    }
    void onTouchEnded(Touch*, Event*) override { held = false; }
    void onTouchCancelled(Touch*, Event*) override { held = false; }

    void update(float dt) override {
        if (dt <= 0) return;
        if (held) speed = moved / dt;
        else speed *= std::max(0.0f, 1 - 3 * dt);
        moved = 0;
        setY(std::clamp(getPosition().y + speed * dt, 0.0f, kRowCount * kRowHeight - kHeight));
    }

private:
    void addRow(int index) {
        const float y = kHeight - (index + 0.5f) * kRowHeight;
        Sprite* picture = createPicture(index % 2 ? "TopInfoNode/coin.png" : "TopInfoNode/jewel.png");
        picture->setPosition({250, y});
        addChild(picture);
        Label* label = createText("Row " + std::to_string(index + 1), 24);
        if (!label) return;
        label->setPosition({360, y});
        addChild(label);
    }

    bool held = false;
    float last = 0, moved = 0, speed = 0;
};
}  // namespace

void showScrolling(Node* page) {
    ClippingNode* frame = ClippingNode::create(ColorLayer::create({}, {page->getContentSize().width, kHeight}));
    frame->addChild(List::create());
    page->addChild(frame);
}
