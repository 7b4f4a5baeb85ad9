#include "screw/screen/CatStairLayer.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "framework/resolution/Px.h"
#include "screw/CatClimberBoxCfg.h"
#include "screw/screen/CatStairMapLayer.h"
#include "screw/screen/StairItem.h"
#include "services/config/DataConfig.h"
#include "services/config/GameConstants.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"

using namespace engine;
using namespace lumaro2d;

CatStairLayer* CatStairLayer::create(int level) { return createRef<CatStairLayer>(level); }

CatStairLayer::~CatStairLayer() = default;

bool CatStairLayer::init(int level) {
    if (!Layer::init()) return false;
    const UserData* user = DataManager::currentUser();
    if (user->getUnlockingScrewLevel() == user->getUnlockScrewLevel()) walkTarget = user->getUnlockScrewLevel();
    initStairs(std::min(level >= 1 ? level : user->getUnlockScrewLevel(), kGameTotalScrewLevelNum));
    return true;
}

// The map is wider than the window and centred in it.
void CatStairLayer::initStairs(int level) {
    map = CatStairMapLayer::create();
    map->willShowPageCallback = [this](LMMapLayer*, int page) { catStairLayerWillShowPage(page); };
    map->didUnloadPageCallback = [this](LMMapLayer*, int page) { catStairLayerDidUnloadPage(page); };
    map->setPosition({(getContentSize().width - map->getPageSize().width) / 2, px(CatStairMapLayer::kBottom)});
    map->showInNode(this, getStairPos(level));
}

// Stairs

// The stairs of six levels climb from right to left and back. The next six repeat that pattern higher up.
Vec2 CatStairLayer::getStairPos(int level) {
    static constexpr float kRound[6][2] = {{2149, 1497}, {2644, 464}, {2149, 808},
                                           {1656, 984},  {1163, 1003}, {1656, 1363}};
    constexpr float kRoundHeight = 1065;
    if (level == 1) return px(2696, 580 - CatStairMapLayer::kBottom);
    if (level < 0 && level % 6 != 0) return {};
    const auto [x, y] = kRound[level % 6];
    return px(x, kRoundHeight * static_cast<float>((level - 1) / 6) + y - CatStairMapLayer::kBottom);
}

// Returns the stairs that are shown and hidden together with a page. They are those of the page below it, and of a
// margin above and below that one.
std::vector<int> CatStairLayer::getStairsInPage(int page) const {
    const float height = map->getPageSize().height, margin = px(800);
    const int bottom = static_cast<int>(height * static_cast<float>(page - 1));
    const int top = static_cast<int>(height + static_cast<float>(bottom));
    std::vector<int> levels;
    for (int level = 1; level <= kGameTotalScrewLevelNum; ++level) {
        const float y = getStairPos(level).y;
        if (y - margin > static_cast<float>(top)) break;
        if (y + margin >= static_cast<float>(bottom)) levels.push_back(level);
    }
    return levels;
}

void CatStairLayer::catStairLayerWillShowPage(int page) {
    const CatClimberBoxCfg* boxes = DataConfig::shareInstance()->getCatClimberBoxCfg();
    for (const int level : getStairsInPage(page)) {
        if (StairItem* present = getStairItem(level)) {
            present->setVisible(true);
            continue;
        }
        StairItem* stair = StairItem::create(level, boxes->getRewards(level));
        stair->setPosition(getStairPos(level));
        map->addChild(stair, 3);
        stairs.set(level, stair);
    }
}

void CatStairLayer::catStairLayerDidUnloadPage(int page) {
    for (const int level : getStairsInPage(page)) {
        if (StairItem* stair = getStairItem(level)) stair->setVisible(false);
    }
}

// The cat

bool CatStairLayer::shouldGotoUnlock() const {
    return walkTarget == DataManager::currentUser()->getUnlockScrewLevel() && walkTarget >= 2 &&
           walkTarget <= kGameTotalScrewLevelNum;
}

void CatStairLayer::doCatAni() {
    const StairItem* stair = getStairItem(walkTarget);
    if (!cat || !stair || !shouldGotoUnlock()) return;
    walkTarget = 0;
    const auto bob = [this] {
        auto* up = Ease::create(MoveBy::create(0.45f, px(0, 15)), Easing::sineOut);
        auto* down = Ease::create(MoveBy::create(0.45f, px(0, -15)), Easing::sineIn);
        cat->run(Forever::create(Sequence::create({up, down})));
    };
    const Vec2 place = stair->getPosition() + Vec2(0, static_cast<int>(px(92)));
    cat->run(Sequence::create({MoveTo::create(0.6f, place), Call::create(bob)}));
}
