#include <string>

#include "desktop/gallery/Pieces.h"
#include "desktop/gallery/toolkit/ScrollPages.h"
#include "engine/scene/ColorLayer.h"
#include "engine/sprites/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/MenuItem.h"
#include "ui/toolkit/LMScrollMenu.h"
#include "ui/toolkit/LMTableLayer.h"
#include "ui/toolkit/LMTableLayerDataSource.h"
#include "ui/toolkit/LMTableLayerDelegate.h"
#include "ui/widgets/MessageNode.h"

using namespace engine;
using namespace lumaro2d;

namespace {
constexpr Color4 kShade{0, 0, 0, 60};

// Puts a list on a plain ground, so that its edges are seen.
template <class List>
List* place(Node* parent, List* list, const Vec2& position) {
    list->setPosition(position);
    list->addChildToBound(ColorLayer::create(kShade, list->getBoundSize()), -1);
    parent->addChild(list);
    return list;
}

void addText(Node* parent, const std::string& text, const Vec2& position) {
    Label* label = createText(text, 22);
    if (!label) return;
    label->setPosition(position);
    parent->addChild(label);
}

// Buttons in a list: a drag that begins on one scrolls.
void addButtons(Node* page) {
    constexpr int kCount = 12;
    constexpr float kHeight = 90;
    LMScrollLayer* list = place(page, LMScrollLayer::create({200, 360}, {200, kCount * kHeight}), {30, 50});
    list->setDirection(LMScrollLayer::Direction::Vertical);
    list->setContentOffset({0, list->minOffsetY()}, false);
    auto* menu = LMScrollMenu::create();
    list->addChild(menu);
    for (int i = 0; i < kCount; ++i) {
        const std::string name = "Play " + std::to_string(i + 1);
        const Vec2 position(100, (kCount - i - 0.5f) * kHeight);
        menu->addChild(createButton(name, position, [page, name] { MessageNode::show(page, {400, 240}, name); }));
    }
}

// A table that is its own data source and delegate.
class Table : public LMTableLayer, LMTableLayerDataSource, LMTableLayerDelegate {
public:
    static Table* create(const Size& size) { return createRef<Table>(size); }

    bool init(const Size& size) override {
        if (!LMTableLayer::init(size, this)) return false;
        setRowHeight(60);
        setDelegate(this);
        return true;
    }

private:
    uint32_t tableLayerNumberOfRows(LMTableLayer*) override { return 200; }
    float tableLayerHeightForRow(LMTableLayer*, uint32_t) override { return -1; }
    LMTableLayerCell* tableLayerCellForRow(LMTableLayer*, uint32_t row) override {
        LMTableLayerCell* cell = dequeueReusableCellWithIdentifier("row");
        if (!cell) {
            cell = LMTableLayerCell::create("row");
            cell->setSelectedBGNode(ColorLayer::create({255, 220, 120, 120}));
        }
        for (Node* child : Vector<Node*>(cell->getChildren())) if (child != cell->getSelectedBGNode()) child->removeFromParent();
        Sprite* picture = createPicture(row % 2 ? "TopInfoNode/coin.png" : "TopInfoNode/jewel.png");
        picture->setPosition({40, 30});
        cell->addChild(picture);
        addText(cell, "Row " + std::to_string(row + 1), {140, 30});
        return cell;
    }
    void tableLayerDidSelectRow(LMTableLayer*, int row) override {
        MessageNode::show(getParent(), {400, 240}, "Row " + std::to_string(row + 1));
    }
};

// Two lists in a scaled parent. One scrolls horizontally, the other in all directions.
void addScaledLists(Node* page) {
    Node* parent = Node::create();
    parent->setScale(0.75f);
    parent->setPosition({550, 50});
    page->addChild(parent);
    const auto fill = [](LMScrollLayer* list, int columns, int rows) {
        for (int i = 0; i < columns * rows; ++i) {
            Sprite* picture = createPicture(i % 3 ? "TopInfoNode/heart.png" : "AlertBase/btn_close.png");
            picture->setPosition({i % columns * 100 + 50, i / columns * 100 + 50});
            list->addChild(picture);
        }
    };
    fill(place(parent, LMScrollLayer::create({360, 100}, {1000, 100}), {0, 380}), 10, 1);
    fill(place(parent, LMScrollLayer::create({360, 350}, {800, 800}), {0, 0}), 8, 8);
}
}  // namespace

void showScrollLists(Node* page) {
    addButtons(page);
    place(page, Table::create({250, 360}), {265, 50});
    addScaledLists(page);
}
