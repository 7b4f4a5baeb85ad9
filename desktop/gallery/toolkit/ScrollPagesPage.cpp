#include <string>

#include "desktop/gallery/Pieces.h"
#include "desktop/gallery/toolkit/ScrollPages.h"
#include "engine/scene/ColorLayer.h"
#include "engine/sprites/Sprite.h"
#include "engine/text/Label.h"
#include "ui/toolkit/LMScrollPageLayer.h"

using namespace engine;
using namespace lumaro2d;

namespace {
constexpr int kCount = 5;

void addText(Node* parent, const std::string& text, float size, const Vec2& position) {
    Label* label = createText(text, size);
    if (!label) return;
    label->setPosition(position);
    parent->addChild(label);
}

Node* createCard(const Size& size, int number) {
    Node* card = ColorLayer::create(number % 2 ? Color4{90, 140, 220, 255} : Color4{220, 130, 90, 255}, size);
    addText(card, std::to_string(number), 60, size.getMiddle());
    return card;
}

// Pages with a gap between their cards.
LMScrollPageLayer* addPages(Node* page, const Rect& window, const Size& pageSize, LMScrollPageLayer::Direction direction) {
    auto* layer = LMScrollPageLayer::create(window.size, pageSize, kCount);
    layer->setDirection(direction);
    layer->setPosition(window.origin);
    layer->addChildToBound(ColorLayer::create({0, 0, 0, 60}, window.size), -1);
    for (int i = 0; i < kCount; ++i) {
        Node* card = createCard({pageSize.width - 20, pageSize.height - 20}, i + 1);
        card->setPosition(layer->positionForPage(0) - layer->positionForPage(i) + Vec2(10, 10));
        layer->addChild(card);
    }
    page->addChild(layer);
    return layer;
}
}  // namespace

void showScrollPages(Node* page) {
    auto* rooms = addPages(page, {{40, 100}, {520, 300}}, {360, 300}, LMScrollPageLayer::Direction::Horizontal);
    addPages(page, {{620, 60}, {200, 340}}, {200, 220}, LMScrollPageLayer::Direction::Vertical);

    Vector<Node*> dots;
    for (int i = 0; i < kCount; ++i) {
        Sprite* dot = createPicture("AlertBase/reddot.png");
        dot->setPosition({300 + (i - kCount / 2) * 40, 70});
        dot->setOpacity(i == 0 ? 255 : 80);
        page->addChild(dot);
        dots.add(dot);
    }
    rooms->willScrollToPageCallback = [dots](LMScrollPageLayer*, int current) {
        for (int i = 0; i < dots.size(); ++i) dots.at(i)->setOpacity(i == current ? 255 : 80);
    };
}
