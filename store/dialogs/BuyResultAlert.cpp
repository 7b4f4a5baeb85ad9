#include "store/dialogs/BuyResultAlert.h"

#include "engine/sprites/NineSliceSprite.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/date/LMTimerUtil.h"
#include "framework/resolution/Px.h"
#include "services/sound/SoundManager.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/topbar/MainLivesItem.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/RewardFlight.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

static const TextLook kProductLook{{181, 62, 15}};

static IAPProductCfg* getCfg(IAPProduct* product) { return product ? product->getProductCfg() : nullptr; }

static std::vector<std::string> getSheets(IAPProduct* product) {
    std::vector<std::string> sheets{"AlertLayer/Store/BuyCoinAlert", "AlertLayer/Store/PackIcon"};
    const IAPProductCfg* cfg = getCfg(product);
    if (cfg && cfg->isPiggyBank()) sheets.emplace_back("AlertLayer/Pig/PiggyBankAlert");
    return sheets;
}

BuyResultAlert* BuyResultAlert::create(bool success, IAPProduct* product, int quantity) {
    return createAlert<BuyResultAlert>(success, product, quantity);
}

BuyResultAlert::BuyResultAlert(bool success, IAPProduct* product, int quantity)
    : BoughtAlertBase("AlertBG/BeginLevelAlertBG1.webp", getSheets(product)), success(success), product(product),
      quantity(quantity) {
    const IAPProductCfg* cfg = getCfg(product);
    if (!success || !cfg) return;
    showJewelItem = !cfg->isLivesStoreUnlimited();
    showLivesItem = cfg->containsRewardLives();
    holdRewards(cfg->getRewards(), quantity);
}

BuyResultAlert::~BuyResultAlert() = default;

// Content

void BuyResultAlert::build() {
    const float x = middle();
    const TextSizes titleSizes = success ? TextSizes(80, {{Thai, 100}, {Russian, 62}})
                                         : TextSizes(80, {{Thai, 100}, {{Vietnamese, Turkish}, 76}, {Japanese, 66}});
    addTitle(success ? "JewelStore.Success" : "JewelStore.Cancel", titleSizes, {x, px(1152)});
    addCloseButton(px(1560, 1115));

    picture = nullptr;
    if (const IAPProductCfg* cfg = getCfg(product)) addProduct(*cfg);
    addMessage();
    addButton("AlertBase/btn_green.png", "Common.OK", {110}, TextEffect::GreenButton, {x, px(50)}, getCloseCallback());
}

void BuyResultAlert::addProduct(const IAPProductCfg& cfg) {
    const float x = middle();
    const int id = cfg.getID();
    if (success) {
        const char* light = id > 203 ? "Light2" : "Light1";
        addAnimation(UISpineFileID::ProductItemLight, light, true, {x, px(705)});
    }
    if (cfg.isLivesStoreUnlimited()) {
        picture = addPicture("BuyCoinAlert/Result/heart.png", {x, px(765)});
        addCount(LMTimerUtil::localizedHours(0, quantity * cfg.getUnlimitedLife()));
    } else if (cfg.isJewelStoreJewels()) {
        picture = addPicture("BuyCoinAlert/Result/jewel.png", {x, px(765)});
        addCount(std::to_string(quantity * cfg.getRewardJewels()))->useDefaultFont();
    } else if (cfg.isPiggyBank()) {
        const int stage = id == kIAPProductPiggyBank2 ? 2 : id == kIAPProductPiggyBank3 ? 3 : 1;
        picture = addPicture("PiggyBankAlert/pig" + std::to_string(stage) + ".png", {x, px(725)});
    } else {
        addPack(id);
    }
}

// Special offers have the pictures of the packs. There are seven offers but six packs, so offers 6 and 7 share one.
void BuyResultAlert::addPack(int id) {
    const bool isOffer = IAPProductCfg::isSpecialOfferProduct(static_cast<IAPProductID>(id));
    const int number = isOffer ? std::min(id - 500, 6) : id - 199;
    const float y = isOffer || id > 203 ? 765 : id == 203 ? 800 : 840;
    picture = addPicture("PackIcon/result_pack" + std::to_string(number) + ".png", {middle(), px(y)});
    picture->setScale(1.21f);
    addText("JewelStore.Pack" + std::to_string(id - 199), {68}, kProductLook,
            {middle(), px(id > 202 ? 454 : 515)}, px(1200));
}

AutoLocalizeLabel* BuyResultAlert::addCount(const std::string& text) {
    return addLiteralText(text, {68}, kProductLook, {middle(), px(515)});
}

void BuyResultAlert::addMessage() {
    const Vec2 place(middle(), px(300));
    NineSliceSprite* panel = NineSliceSprite::createWithSpriteFrameName("BuyCoinAlert/Result/bg.png");
    if (panel) {
        panel->setContentSize(Size(px(1306), px(179)));
        panel->setPosition(place);
        containerNode->addChild(panel);
    }

    const TextSizes sizes = success ? TextSizes(62, {{Vietnamese, 60}}) : TextSizes(60);
    auto* mark =
        SpriteUtil::createWithSpriteFrameName(success ? "BuyCoinAlert/Result/gou.png" : "BuyCoinAlert/Result/cha.png");
    auto* message = ScreenUtil::createText(success ? "JewelStore.Enjoy" : "JewelStore.Fail", sizes, TextEffect::Brown,
                                           px(896));
    message->setAlign(Label::Align::Left, Label::VerticalAlign::Centre);
    message->setLineSpacing(px(-6));
    Node* row = AutoCenterNode::create({mark, message}, {px(49)});
    row->setAnchor({0.5f, 0.5f});
    row->setPosition(place);
    containerNode->addChild(row);
}

// Closing

void BuyResultAlert::closeAction(Ref*) {
    SoundManager::playButtonEffect();
    setMenuEnabled(false);
    if (!success) {
        IAPManager::sharedInstance()->getFailures().erase(product);
        return leaveWithSeller();
    }
    setOrder(nullptr);                              // the player has seen it
    playCollectAni();
    callAfter(1.35f, [this] { leaveWithSeller(); });
}

void BuyResultAlert::playCollectAni() {
    if (!picture) return;
    const Vec2 from = toLocal(containerNode->toWorld(picture->getPosition()));
    flyJewels(from);
    if (!livesItem) return;
    auto* heart = ScreenUtil::addPicture(this, "TopInfoNode/heart.png", from, 1);
    const Vec2 to = toLocal(livesItem->getWorldLifeIconPosition());
    RewardFlight::fly(this, heart, {.to = to, .seconds = 0.8f, .trail = false, .stars = false}, [this] {
        showHeldRewards(kRewardLife);
        showHeldRewards(kRewardUnlimitedLives);
    });
    RewardFlight::bump(livesItem, 0.85f);
}
