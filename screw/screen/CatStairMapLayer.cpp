#include "screw/screen/CatStairMapLayer.h"

#include <cmath>

#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "screw/screen/CatStairLayer.h"
#include "services/config/GameConstants.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

// The pictures exist in one size only, so the 1080p definition enlarges them.
static float getPictureScale() {
    return LMResolutionManager::sharedInstance()->getDefinition() == LMDefinitionType::D1080P ? 1.5f : 1;
}

CatStairMapLayer* CatStairMapLayer::create() { return createRef<CatStairMapLayer>(); }

bool CatStairMapLayer::init() {
    const Size window = Director::getWindowSize();
    const float height = CatStairLayer::getStairPos(kGameTotalScrewLevelNum).y + px(1558);
    if (!LMScrollLayer::init({window.width, window.height - px(kBottom)}, {window.width, height})) return false;
    pageSize = pxSize(3900, 1658);
    setBounce(Bounce::None);
    setDirection(Direction::Vertical);
    setClipToBounds(false);

    const int count = static_cast<int>(std::ceil(height / pageSize.height));
    for (int i = 0; i < count; ++i) {
        const auto page =
            RefPtr<LMMapPage>::adopt(new LMMapPage("Screw/catclimber_bg.webp", i, getPictureScale()));
        page->didLoadCallback = [this](LMMapPage* loaded) { didLoadPageImage(loaded); };
        pages.add(page);
    }
    addEnd("Screw/catclimber_bot.webp", 0, -px(kBottom));
    addEnd("Screw/catclimber_top.webp", 1, height);
    return true;
}

void CatStairMapLayer::addEnd(const char* file, float anchorY, float y) {
    Sprite* end = SpriteUtil::create(file);
    end->setScale(getPictureScale());
    end->setAnchor({0.5f, anchorY});
    end->setPosition({pageSize.width / 2, y});
    addChild(end, 1);
}
