#include "dialogs/MoreGameTableCell.h"

#include "engine/sprites/Sprite.h"
#include "framework/platform/LMAppHelper.h"
#include "framework/resolution/Px.h"
#include "services/promotion/PromoteManager.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/toolkit/LMScrollMenu.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

MoreGameTableCell* MoreGameTableCell::createWithIndex(int index) {
    auto* cell = new MoreGameTableCell;
    return finishCreate(cell, cell->initWithIndex(index));
}

bool MoreGameTableCell::initWithIndex(int index) {
    if (!init(std::to_string(index))) return false;
    gameIndex = index;
    const Size size = pxSize(1510, 520);
    setContentSize(size);
    setCascadesOpacity(true);
    createGameBg();

    auto* menu = LMScrollMenu::create();
    menu->setCascadesOpacity(true);
    addChild(menu, 1);
    auto* words = ScreenUtil::createText(
        "Common.Button.PlayNow", {66, {{{French, Spanish}, 45}, {{German, Portuguese}, 62}, {Russian, 55}}},
        TextEffect::GreenButton);
    auto* playNowButton = ScreenUtil::createButton("SettingAlert/More/btn_moregame.png", words,
                                                   [this](Ref*) { playNowMenuItemAction(); });
    playNowButton->setPosition({size.width / 2, px(108)});
    menu->addChild(playNowButton);
    return true;
}

void MoreGameTableCell::reload(int index) {
    if (index < 0) return;
    gameIndex = index;
    createGameBg();
}

const PromoteItem* MoreGameTableCell::getGame() const {
    return PromoteManager::sharedInstance()->getItems().at(gameIndex);
}

void MoreGameTableCell::createGameBg() {
    if (gameBg) gameBg->removeFromParent();
    gameBg = nullptr;
    const PromoteItem* game = getGame();
    if (!game) return;
    gameBg = SpriteUtil::create("PromoteBG/" + game->getImage() + ".webp");
    gameBg->setPosition(getContentSize().getMiddle());
    addChild(gameBg);
    ScreenUtil::addPicture(gameBg, "SettingAlert/More/new_bg.png", px(87, 413));
    AutoLocalizeSprite* words = AutoLocalizeSprite::createWithSpriteFrameName("SettingAlert/More/new.png");
    words->setPosition(px(58, 440));
    gameBg->addChild(words);
}

void MoreGameTableCell::playNowMenuItemAction() {
    SoundManager::playButtonEffect();
    const PromoteItem* game = getGame();
    if (!game) return;
    if (LMAppHelper::isInstalledApp(game->getUrlScheme())) LMAppHelper::openInstalledApp(game->getUrlScheme());
    else LMAppHelper::showStore(game->getAppID(), game->getMarketID());
}
