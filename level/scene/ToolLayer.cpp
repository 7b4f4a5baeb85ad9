#include "level/scene/ToolLayer.h"

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/resolution/Px.h"
#include "level/model/data/GameData.h"
#include "level/scene/GoalLayer.h"
#include "level/scene/UnlockTips.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

ToolLayer* ToolLayer::create(GameData* data, const BoosterCallback& use, const BoosterCallback& buy) {
    return createRef<ToolLayer>(data, use, buy);
}

ToolLayer::ToolLayer() = default;

ToolLayer::~ToolLayer() = default;

bool ToolLayer::init(GameData* data, const BoosterCallback& use, const BoosterCallback& buy) {
    if (!Node::init()) return false;
    gameData = data;
    const int scheme = GoalLayer::getColorScheme(data->getLevelData());
    Sprite* background = SpriteUtil::createWithSpriteFrameName("GameLayerUI/ToolBG" + std::to_string(scheme) + ".png");
    const Size size = background->getContentSize();
    setContentSize(size);
    background->setPosition(size.getMiddle());
    addChild(background);
    menu = Menu::create();
    addChild(menu);
    static constexpr struct { BoostID id; float y; } kPlaces[] = {{kBoostHammer, 777}, {kBoostCrossHammer, 492}, {kBoostGlove, 207}};
    for (const auto& [id, y] : kPlaces) {
        PropMenuItem* item = PropMenuItem::create(id, data->getLevelID());
        item->chooseCallback = use;
        item->buyCallback = buy;
        item->lockedCallback = [this](BoostID locked) { showUnlockTips(locked); };
        item->setPosition({size.width / 2, px(y)});
        item->setTag(id);
        menu->addChild(item);
        items.set(id, item);
    }
    return true;
}

PropMenuItem* ToolLayer::getPropMenuItem(BoostID id) const { return items.at(id); }

void ToolLayer::reloadItemMenu() {
    for (const auto& entry : items) entry.second->reload();
}

void ToolLayer::resetPropMenuItemZOrder(PropMenuItem* item) {
    if (!item || item->getParent() == menu) return;
    const RefPtr<PropMenuItem> kept(item);
    item->setPosition(menu->toLocal(NodeUtil::getWorldMiddle(item)));
    item->detachFromParent();
    item->setZOrder(0);
    menu->addChild(item);
}

// The bubble at a locked booster

void ToolLayer::showUnlockTips(BoostID id) {
    hideUnlockTips();
    const bool isDecided = gameData->getWillWin() || gameData->getWillFail() || gameData->getWillMoveTile();
    if (gameData->getGameStatus() != kGamePlaying || isDecided || gameData->getMoves() < 1 || !items.contains(id)) return;
    unlockTips = UnlockTips::create(id);
    if (!unlockTips) return;
    unlockTips->setPosition(items.at(id)->getPosition() - px(420, 0));
    addChild(unlockTips, 11);
    unlockTips->show();
}

void ToolLayer::hideUnlockTips() {
    if (unlockTips) unlockTips->hide();
}
