#include <algorithm>

#include "engine/base/Random.h"
#include "tests/ui/ScrollStage.h"
#include "ui/toolkit/LMScrollLayer.h"
#include "ui/toolkit/LMScrollMenu.h"
#include "ui/toolkit/LMScrollPageLayer.h"
#include "ui/toolkit/LMTableLayer.h"
#include "ui/toolkit/LMTableLayerDataSource.h"

using namespace engine;
using namespace lumaro2d;

namespace {
struct Rows : LMTableLayerDataSource {
    uint32_t tableLayerNumberOfRows(LMTableLayer*) override { return Random::between(0, 30); }
    float tableLayerHeightForRow(LMTableLayer*, uint32_t) override { return 40; }
    LMTableLayerCell* tableLayerCellForRow(LMTableLayer* table, uint32_t row) override {
        const std::string kind = std::to_string(row % 2);
        LMTableLayerCell* cell = table->dequeueReusableCellWithIdentifier(kind);
        return cell ? cell : LMTableLayerCell::create(kind);
    }
};

// A list, a table and pages in one scene, and three fingers that touch and move at random.
class ScrollStorm : public ScrollStage {
protected:
    ScrollStorm() {
        list->setPosition({10, 50});
        table->setPosition({300, 50});
        pages->setPosition({550, 50});
        auto* menu = LMScrollMenu::create();
        MenuItem* item = MenuItem::create([this](Ref*) { list->setContentOffset({0, 0}, true); });
        item->setContentSize({300, 500});
        item->setPosition({150, 250});
        menu->addChild(item);
        list->addChild(menu);
        for (Node* layer : getLayers()) scene->addChild(layer);
    }

    Vector<Node*> getLayers() const {
        Vector<Node*> layers;
        for (Node* layer : {static_cast<Node*>(list), static_cast<Node*>(table), static_cast<Node*>(pages)}) layers.add(layer);
        return layers;
    }

    static Vec2 anywhere() { return {Random::between(0, 853), Random::between(0, 480)}; }

    void moveFingers() {
        const int id = Random::between(0, 2);
        if (!isDown[id]) places[id] = anywhere();
        else places[id] += Vec2(Random::between(-60, 60), Random::between(-60, 60));
        Phase phase = Phase::Began;
        if (isDown[id]) phase = Random::between(0, 7) ? Phase::Moved : Random::between(0, 9) ? Phase::Ended : Phase::Cancelled;
        if (phase != Phase::Moved) isDown[id] = phase == Phase::Began;
        InputQueue::touch(phase, id, places[id]);
    }

    // Does something random to a layer, as a screen may do while fingers are down.
    void interfere() {
        const float size = Random::between(100, 900);
        switch (Random::between(0, 11)) {
            case 0: return list->setScrollSize({size, size});
            case 1: return list->setContentOffset(-anywhere(), Random::between(0, 1));
            case 2: return list->setBounce(LMScrollLayer::Bounce(Random::between(0, 2)));
            case 3: return list->setDirection(LMScrollLayer::Direction(Random::between(0, 3)));
            case 4: return list->setContentSize({size / 3, size / 3});
            case 5: return table->reloadData();
            case 6: return table->scorollToRow(Random::between(0, 30));
            case 7: return pages->scrollToPage(Random::between(0, 4), Random::between(0, 1));
            case 8: return pages->setNumberOfPage(Random::between(0, 5));
            case 9: return pages->setPageSize({size / 3, 300});
            default: break;
        }
        const RefPtr<Node> layer(getLayers().at(Random::between(0, 2)));
        if (Random::between(0, 1)) layer->removeFromParent();
        else layer->detachFromParent();
        if (Random::between(0, 1)) Director::step(kFrame);
        scene->addChild(layer);
    }

    static bool isInside(const LMScrollLayer* layer) {
        const Vec2 offset = layer->getContentOffset(), low = glm::min(Vec2(layer->minOffsetX(), layer->minOffsetY()), Vec2());
        return glm::all(glm::greaterThanEqual(offset, low - 0.001f)) && glm::all(glm::lessThanEqual(offset, Vec2(0.001f)));
    }

    void expectOrder() {
        EXPECT_TRUE(isInside(list)) << list->getContentOffset().x << " " << list->getContentOffset().y;
        EXPECT_TRUE(isInside(table)) << table->getContentOffset().y;
        const Vec2 place = pages->getChildren().at(0)->toWorld({0, 0}) - Vec2(550, 50);
        EXPECT_NEAR(place.x, pages->positionForPage(pages->getCurrentPage()).x, 0.01f);
    }

    Rows rows;
    RefPtr<LMScrollLayer> list = LMScrollLayer::create({250, 400}, {400, 900});
    RefPtr<LMTableLayer> table = LMTableLayer::create({200, 400}, &rows);
    RefPtr<LMScrollPageLayer> pages = LMScrollPageLayer::create({300, 400}, {200, 300}, 4);

    bool isDown[3] = {};
    Vec2 places[3];
};
}  // namespace

TEST_F(ScrollStorm, LeavesNothingBeyondAnEdgeOrStuck) {
    pages->addChild(Node::create());
    for (int round = 0; round < 500; ++round) {
        SCOPED_TRACE(round);
        Random::seed(round);
        for (int i = 0; i < 60; ++i) {
            moveFingers();
            if (Random::between(0, 14) == 0) interfere();
            Director::step(Random::between(0, 40) / 1000.0f);
        }
        for (int id = 0; id < 3; ++id) {
            finger(Phase::Ended, anywhere(), id);
            isDown[id] = false;
        }
        wait(4);
        expectOrder();
        if (HasFailure()) return;
    }

    // They still follow a finger.
    list->setContentSize({250, 400});
    list->setScrollSize({250, 900});
    list->setDirection(LMScrollLayer::Direction::Vertical);
    list->setContentOffset({0, -200}, false);
    pages->setPageSize({200, 300});
    pages->setNumberOfPage(4);
    pages->setCurrentPage(0);
    swipe({50, 200}, {50, 230}, 0.5f);
    EXPECT_GT(list->getContentOffset().y, -175);
    swipe({700, 200}, {600, 200}, 0.1f);
    EXPECT_EQ(pages->getCurrentPage(), 1);
}
