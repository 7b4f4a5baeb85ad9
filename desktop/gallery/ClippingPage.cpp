#include "desktop/gallery/Pages.h"
#include "desktop/gallery/Pieces.h"
#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/sprites/ClippingNode.h"
#include "engine/sprites/Sprite.h"

using namespace engine;

namespace {
// Stripes that move, so that a wrong edge is seen.
Node* createStripes() {
    Node* stripes = Node::create();
    for (int i = -14; i < 14; ++i) {
        auto* stripe = ColorLayer::create(i % 2 ? Color4{255, 120, 80, 255} : Color4{255, 220, 120, 255}, {12, 120});
        stripe->setPosition({i * 12.0f, -60});
        stripes->addChild(stripe);
    }
    stripes->run(Forever::create(Sequence::create({MoveBy::create(1, {24, 0}), MoveBy::create(1, {-24, 0})})));
    return stripes;
}

ClippingNode* createClipped(float threshold, bool inverted) {
    Sprite* heart = createPicture("TopInfoNode/heart.png");
    heart->setScale(1.5f);
    ClippingNode* clipping = ClippingNode::create(heart);
    clipping->setAlphaThreshold(threshold);
    clipping->setInverted(inverted);
    clipping->addChild(createStripes());
    return clipping;
}
}  // namespace

void showClipping(Node* page) {
    addNamed(page, createClipped(1, false), {110, 340}, "rectangle of the stencil");
    addNamed(page, createClipped(0.5f, false), {310, 340}, "shape of the stencil");

    Node* parent = Node::create();
    parent->setScale(0.6f);
    parent->setRotation(20);
    parent->addChild(createClipped(0.5f, false));
    addNamed(page, parent, {510, 340}, "inside a scaled, turned parent");

    Sprite* frame = createPicture("AlertBase/btn_blue.png");
    ClippingNode* outer = ClippingNode::create(frame);
    outer->setAlphaThreshold(0.5f);
    outer->addChild(createClipped(0.5f, true));
    addNamed(page, outer, {310, 160}, "everything but a heart, inside a button");
}
