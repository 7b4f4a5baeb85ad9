#include "store/piggybank/screen/PiggyBankAlert.h"

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/ProfileData.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "store/dialogs/DiscountLabel.h"
#include "store/dialogs/PriceTag.h"
#include "store/dialogs/TipBubble.h"
#include "store/iap/IAPProduct.h"
#include "store/piggybank/PiggyBankData.h"
#include "store/piggybank/screen/PiggyBankHelp.h"
#include "store/piggybank/screen/PiggyBankJewelBubble.h"
#include "store/piggybank/screen/PiggyBankOpenAlert.h"
#include "store/piggybank/screen/PiggyBankProgressItem.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

namespace {
constexpr HeadType kLastHead = 9;                   // the profile picture that comes with the last stage
constexpr int kJumpTag = 5201;

PiggyBankData* getPiggy() { return DataManager::currentUser()->getPiggyBankData(); }

std::string getCollectText() {
    return ScreenUtil::getText("PiggyBankText.Collect", {std::to_string(getPiggy()->getCurrentCollectMinNum())});
}
}  // namespace

PiggyBankAlert* PiggyBankAlert::create() { return createAlert<PiggyBankAlert>(); }

PiggyBankAlert::PiggyBankAlert()
    : SellingAlertBase("AlertBG/PiggyBankAlertBG.webp", {"AlertLayer/Pig/PiggyBankAlert"}),
      product(getPiggy()->getCurrentPiggyBankProduct()) {}

PiggyBankAlert::~PiggyBankAlert() = default;

// Content

void PiggyBankAlert::build() {
    setAnimation(Animation::Top);
    const PiggyBankData* piggy = getPiggy();
    const bool canBuy = piggy->canPurchasePiggyBank();
    addDiscount();
    addTitleBand();
    addCloseButton(px(1846, 1251), "PiggyBankAlert/btn_close.png");
    addButton("PiggyBankAlert/btn_help.png", nullptr, {middle() * 2 - px(1846), px(1251)},
              [this](Ref* sender) { helpAction(sender); });
    if (canBuy) {
        const Vec2 behind = piggy->getPiggyStage() == 3 ? px(20, -36.5f) : px(1, -55);
        addAnimation(UISpineFileID::PigLightAni, "Wait", true, containerNode->getContentSize().getMiddle() + behind);
    }
    addPig(piggy);
    addPurchaseButton(canBuy);
    addState(piggy);
    addJewels(piggy);

    auto* words = ScreenUtil::createLiteralText(getCollectText(), {46, {{Thai, 50}}}, TextLook{{188, 109, 32}},
                                                {px(636), px(160)});
    words->setPosition(px(360, 162));
    notEnough = TipBubble::create("PiggyBankAlert/text_bg.png", {0.5f, 0}, words);
    notEnough->setPosition({middle(), containerNode->getContentSize().height / 2 - px(560)});
    containerNode->addChild(notEnough, 11);
}

void PiggyBankAlert::addTitleBand() {
    const Vec2 place(middle(), px(1350));
    for (const float side : {-1.0f, 1.0f}) addPicture("PiggyBankAlert/line.png", place + px(667 * side, 0));
    addPicture("PiggyBankAlert/title_bg.png", place);
    auto* title = AutoLocalizeSprite::createWithSpriteFrameName("PiggyBankAlert/title.png");
    title->setPosition(place);
    containerNode->addChild(title);
}

void PiggyBankAlert::addPig(const PiggyBankData* piggy) {
    const float height = containerNode->getContentSize().height;
    const int stage = piggy->getPiggyStage();
    addPicture("PiggyBankAlert/jewel_back.png", px(942, 583));
    const std::string look = std::to_string(stage) + (piggy->isFull() ? "_full.png" : ".png");
    pig = addPicture("PiggyBankAlert/pig" + look, {middle() - px(10), height / 2 - px(74)});
    if (piggy->isFull()) {
        const bool isLast = stage == 3;
        ScreenUtil::addPicture(pig, isLast ? "PiggyBankAlert/jewel_top2.png" : "PiggyBankAlert/jewel_top.png",
                               px(isLast ? 338 : 281, 568));
    }
}

// The progress bar and the jewels in front of the pig, the profile picture that comes with the purchase, and the
// bubble with the number of jewels.
void PiggyBankAlert::addJewels(const PiggyBankData* piggy) {
    progress = PiggyBankProgressItem::create();
    progress->setPosition({middle(), px(352)});
    containerNode->addChild(progress);
    addPicture("PiggyBankAlert/jewel_front.png", px(1048, 495));

    const int stage = piggy->getPiggyStage();
    const bool hasHead = stage == 3 && DataManager::currentUser()->getProfileData()->isHeadUnlocked(kLastHead);
    if (!hasHead) addPicture("PiggyBankAlert/head_" + std::to_string(stage) + ".png", px(1389, 555));

    bubble = PiggyBankJewelBubble::create(PiggyBankJewelBubble::kPiggyBubbleBank, piggy->getCollectedNumDisplayAlert(),
                                          piggy->getCurrentCollectMaxNum());
    bubble->setPosition({middle() - px(392), containerNode->getContentSize().height / 2 + px(210)});
    bubble->forceDisplayJewelsWhenFull();
    bubble->countCallback = [this](int count) { progress->setDisplayNum(count); };
    containerNode->addChild(bubble);
}

void PiggyBankAlert::addPurchaseButton(bool canBuy) {
    const auto press = [this](Ref* sender) { purchaseAction(sender); };
    buyButton = addButton(canBuy ? "PiggyBankAlert/btn_green.png" : "PiggyBankAlert/btn_dark.png", nullptr,
                          {middle(), px(114)}, press);
    const Size size = buyButton->getContentSize();
    openLabel = ScreenUtil::createText("Common.Open", 95, canBuy ? TextEffect::GreenButton : TextEffect::GreyButton);
    price = PriceTag::create(product, size.width,
                             canBuy ? "BMFont/PiggyStorePriceFont.fnt" : "BMFont/StorePriceGrayFont.fnt");
    price->setScale(1.1f);
    price->didRefreshCallback = [this] { layOutPrice(); };
    priceRow = Node::create();
    priceRow->setAnchor({0.5f, 0.5f});
    priceRow->addChild(openLabel);
    priceRow->addChild(price);
    priceRow->setPosition({size.width / 2, size.height / 2 + px(12)});
    buyButton->addChild(priceRow, 1);
    layOutPrice();
}

void PiggyBankAlert::layOutPrice() {
    const Size words = openLabel->getContentSize();
    const float priceWidth = price->getContentSize().width * price->getScale(), gap = px(28);
    const float width = words.width + gap + priceWidth, widest = buyButton->getContentSize().width * 0.85f;
    priceRow->setContentSize({width, words.height});
    openLabel->setPosition(words.getMiddle());
    price->setPosition({width - priceWidth / 2, words.height / 2 - px(10)});
    priceRow->setScale(width > widest ? widest / width : 1);
}

void PiggyBankAlert::addDiscount() {
    badge = addPicture("PiggyBankAlert/off.png",
                       {middle() + px(507), containerNode->getContentSize().height / 2 + px(530)});
    badge->setAnchor({0.5f, 1});
    const IAPProductCfg* cfg = product ? product->getProductCfg() : nullptr;
    if (!cfg) return;
    auto* discount = DiscountLabel::create(cfg->getDiscount(), {75, -82}, {{72, {{Thai, 68}}}, -157}, {81, -108},
                                           TextLook{{252, 208, 250}, {212, 7, 166}, 4}, px(175));
    discount->setPosition(badge->getContentSize().getMiddle());
    badge->addChild(discount);
}

void PiggyBankAlert::addState(const PiggyBankData* piggy) {
    const char* key = piggy->isFull() ? "PiggyBankText.Hurry" : "PiggyBankText.Open";
    const std::string words = piggy->canPurchasePiggyBank() ? ScreenUtil::getText(key) : getCollectText();
    addLiteralText(words, 56, TextLook{{255, 255, 255}, {134, 15, 164}, 5},
                   {middle(), containerNode->getContentSize().height / 2 + px(380)}, px(1008))
        ->setLineSpacing(px(-10));
}

// Movement

// The badge with the discount swings in.
float PiggyBankAlert::playEntrance(Animation from) {
    const auto turn = [](float seconds, float angle) {
        return Ease::create(RotateTo::create(seconds, angle), Easing::sineInOut);
    };
    const Vec2 place = badge->getPosition();
    badge->stopActions();
    badge->setPosition(place + px(0, 173));
    badge->setRotation(25);
    badge->setOpacity(0);
    badge->run(Together::create({Ease::create(MoveTo::create(0.26f, place), Easing::sineInOut),
                                 Sequence::create({turn(0.36f, -5), turn(0.3f, 3), turn(0.34f, 0)}),
                                 FadeTo::create(0.16f, 255)}));
    return SellingAlertBase::playEntrance(from);
}

void PiggyBankAlert::didShow() {
    PiggyBankData* piggy = getPiggy();
    if (piggy->canPurchasePiggyBank()) {
        playPiggyJumpAnim();
        playBuyItemAnim();
    }
    bubble->startUpdateJewels(piggy->getCollectedNum());
    piggy->synCollectedNumAlert();
    SellingAlertBase::didShow();
}

void PiggyBankAlert::playPiggyJumpAnim() {
    if (pig->findAction(kJumpTag)) return;
    const Vec2 place = pig->getPosition();
    const auto move = [&](float seconds, float x, float y) {
        return Ease::create(MoveTo::create(seconds, place + px(x, y)), Easing::sineInOut);
    };
    const auto sway = [&](float seconds, float x, float y, float angle) {
        return Together::create(
            {move(seconds, x, y), Ease::create(RotateTo::create(seconds, angle), Easing::sineInOut)});
    };
    pig->run(Forever::create(Sequence::create(
        {move(0.13f, 0, 34), sway(0.13f, -3, 6.5f, -2), sway(0.14f, 0, 34, 0), sway(0.13f, 1.6f, -3, 2),
         sway(0.17f, 0, 34, 0), move(0.1f, 0, 0), move(0.1f, 0, 10.7f), move(0.13f, 0, 0), Delay::create(3)})))
        ->setTag(kJumpTag);
}

void PiggyBankAlert::playBuyItemAnim() {
    buyButton->stopActions();
    buyButton->setScale(1);
    buyButton->run(Forever::create(Sequence::create({Ease::create(ScaleTo::create(0.66f, 1.05f), Easing::sineOut),
                                                     Ease::create(ScaleTo::create(0.84f, 1), Easing::sineInOut)})));
}

// Buttons

void PiggyBankAlert::helpAction(Ref*) {
    SoundManager::playButtonEffect();
    if (!help) {
        help = PiggyBankHelp::create();
        if (!help) return;
        addChild(help, 100);
    }
    help->show();
}

void PiggyBankAlert::purchaseAction(Ref*) {
    SoundManager::playButtonEffect();
    if (!getPiggy()->canPurchasePiggyBank()) return notEnough->toggle();
    if (product) purchase(product, kTAPayPiggyBank);
}

// The purchase button takes its own touches, so this touch is anywhere else and hides the bubble.
bool PiggyBankAlert::onTouchBegan(Touch* touch, Event* event) {
    notEnough->hide();
    return SellingAlertBase::onTouchBegan(touch, event);
}

// The purchase

bool PiggyBankAlert::handles(const IAPProductCfg& bought) const { return bought.isPiggyBank(); }

void PiggyBankAlert::showDelivery(AlertBase* dialog) {
    const auto callback = purchaseCallback;
    if (callback) callback(this, dynamic_cast<PiggyBankOpenAlert*>(dialog));
    replaceWith(dialog);
}
