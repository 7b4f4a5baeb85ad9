#include <string>
#include <vector>

#include "desktop/gallery/Pieces.h"
#include "desktop/gallery/toolkit/ScrollPages.h"
#include "engine/text/Label.h"
#include "ui/toolkit/LMMapLayer.h"

using namespace engine;
using namespace lumaro2d;

namespace {
constexpr int kCount = 30;
constexpr float kScale = 0.6f;
constexpr Size kPage{1152 * kScale, 480 * kScale};          // size of GameBG1.webp

void addNumber(LMMapLayer* map, int page) {
    if (map->getChildByTag(page)) return;
    Label* label = createText("Page " + std::to_string(page), 40);
    if (!label) return;
    label->setPosition({kPage.width / 2, kPage.height * (page + 0.5f)});
    map->addChild(label, 1, page);
}
}  // namespace

void showScrollMap(Node* page) {
    const std::vector<std::string> pictures(kCount, "GameLayer/BG/GameBG1.webp");
    LMMapLayer* map = LMMapLayer::create(pictures, kScale, {kPage.width, 400}, kPage, {});
    map->setPosition({80, 10});
    map->willShowPageCallback = addNumber;
    map->didUnloadPageCallback = [](LMMapLayer* from, int number) {
        if (Node* label = from->getChildByTag(number)) label->removeFromParent();
    };
    map->showInNode(page, {0, 1000});
}
