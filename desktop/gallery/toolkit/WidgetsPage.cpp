#include <cmath>

#include "desktop/gallery/Pieces.h"
#include "desktop/gallery/toolkit/ToolkitPages.h"
#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "ui/widgets/ArcByAction.h"
#include "ui/widgets/ClippingRectangleNodeExt.h"
#include "ui/widgets/DashLine.h"
#include "ui/widgets/FollowNode.h"
#include "ui/widgets/MotionStreakEx.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/RoundEndProgress.h"

using namespace engine;

namespace {
void addBars(Node* page) {
    const Rect insets{px(33, 33), pxSize(260, 0)};
    float y = 400;
    for (const float share : {1.0f, 0.5f, 0.22f, 0.12f, 0.04f}) {
        RoundEndProgress* bar = RoundEndProgress::create("TopInfoNode/Screw/progress.png", insets);
        const Size size = bar->getContentSize();
        bar->getContentProgress()->setContentSize({size.width * share, size.height});
        auto* back = ColorLayer::create({0, 0, 0, 90}, size);
        bar->addChild(back, -1);
        bar->setPosition({100, y});
        page->addChild(bar);
        y -= 30;
    }
    RoundEndProgress* moving = RoundEndProgress::create("TopInfoNode/Screw/progress.png", insets);
    const Size size = moving->getContentSize();
    moving->getContentProgress()->run(Forever::create(Sequence::create(
        {ResizeTo::create(1.5f, {0, size.height}), ResizeTo::create(1.5f, size)})));
    moving->setPosition({100, y});
    page->addChild(moving);
}

void addClipped(Node* page) {
    auto* outer = ClippingRectangleNodeExt::create({{0, 0}, {120, 120}});
    outer->setPosition({300, 300});
    outer->addChild(ColorLayer::create({200, 90, 90, 255}));
    auto* inner = ClippingRectangleNodeExt::create({{0, 0}, {100, 100}});
    inner->setPosition({60, 60});
    inner->addChild(ColorLayer::create({90, 200, 90, 255}));
    outer->addChild(inner);
    page->addChild(outer);
}

void addLines(Node* page) {
    DashLine* line = DashLine::create(3, 14, 10, 60);
    for (const Vec2& point : {Vec2(480, 300), {600, 300}, {600, 420}, {540, 380}, {480, 420}, {480, 300}}) {
        line->addPath(point);
    }
    line->startAnimation();
    page->addChild(line);
}

void addTrail(Node* page) {
    Sprite* coin = createPicture("TopInfoNode/coin.png");
    coin->setScale(0.6f);
    coin->setPosition({140, 110});
    coin->run(Forever::create(ArcByAction::create(1.6f, {200, 110}, 2 * 3.14159265f)));
    auto* trail = MotionStreakEx::create(0.4f, -1, 20, {255, 220, 120}, "Build/coin_tail.webp");
    page->addChild(trail);
    page->addChild(coin);
    trail->setPosition(coin->getPosition());
    page->run(Call::create([trail, coin] { trail->run(FollowNode::create(coin)); }));
}

void addRow(Node* page) {
    Node* row = Node::create();
    for (int i = 0; i < 7; ++i) row->addChild(createPicture("TopInfoNode/heart.png"));
    NodeUtil::alignChildrenHorizontally(row, 4, {0.5f, 0.5f});
    NodeUtil::Arch(row->getChildren(), row->getContentSize().getMiddle(), 300, 1, -1);
    row->setPosition({560, 110});
    page->addChild(row);
    NodeUtil::runShowAction(row, 0.5f);
}
}  // namespace

void showWidgets(Node* page) {
    addBars(page);
    addClipped(page);
    addLines(page);
    addTrail(page);
    addRow(page);
}
