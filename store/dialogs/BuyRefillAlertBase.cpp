#include "store/dialogs/BuyRefillAlertBase.h"

#include <utility>

#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/RefillData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "services/sound/SoundManager.h"
#include "store/dialogs/PriceTag.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/dialogs/VideoButton.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/ClockText.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/topbar/HeldReward.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

namespace {
constexpr float kFullPlace = 672, kCountingPlace = 764;     // y of the picture without and with the video button
const TextSizes kButtonSizes(106, {{Russian, 96}});
const TextSizes kInfoSizes = 72;

bool areVideosOffered() { return DataManager::currentUser()->getVideoData()->ifShowVideoAD(); }

IAPProduct* getUnlimited() { return IAPManager::sharedInstance()->getProduct(kIAPProductUnlimited); }
}  // namespace

BuyRefillAlertBase::BuyRefillAlertBase(const std::string& source, Variant variant)
    : SellingAlertBase("AlertBG/BuyLivesAlertBG.webp", {"AlertLayer/Store/BuyLivesAlert"}), source(source),
      variant(std::move(variant)) {
    showJewelItem = true;
    listenVideoAds = true;
}

BuyRefillAlertBase::~BuyRefillAlertBase() = default;

float BuyRefillAlertBase::alertContainerScale() { return DeviceUtil::getLivesStoreScaleForPad(); }

// Content

void BuyRefillAlertBase::build() {
    const float x = middle();
    light = addAnimation(UISpineFileID::ProductItemLight, "Light1", true, {x, px(kFullPlace)});
    addTitle("LivesStore.Title", {106, {{Vietnamese, 100}}}, {x, px(1155)});
    addCloseButton(px(1380, 1115));

    picture = addPicture("BuyLivesAlert/" + variant.picture + ".png", {x, px(kFullPlace)});
    number = LMLabelSpriteFrame::create("0", "BuyLivesAlert/" + variant.digits + "/");
    number->setAnchor({0.5f, 0.5f});
    containerNode->addChild(number, 1);
    unlimitedSign = addPicture("BuyLivesAlert/unlimited.png", {}, 1);

    addRefillButton();
    playButton = addButton("AlertBase/btn_green.png", "Common.Button.Play", kButtonSizes, TextEffect::GreenButton,
                           {x, px(63)}, [this](Ref* sender) { playAction(sender); });
    addUnlimitedCard();
    addVideoButton();
    addTexts();
    schedule("refresh", 1, [this](float) { refresh(); });
    refresh();
}

void BuyRefillAlertBase::addRefillButton() {
    const TextLook priceLook{{255, 255, 255}, {32, 153, 0}, 5, {48, 128, 4}, 6};
    Node* row =
        AutoCenterNode::create({ScreenUtil::createText("LivesStore.Refill", kButtonSizes, TextEffect::GreenButton),
                                SpriteUtil::createWithSpriteFrameName("BuyLivesAlert/jewel.png"),
                                ScreenUtil::createNumber(std::to_string(variant.price), 106, priceLook)},
                               {px(22), px(22)});
    refillButton = addButton("AlertBase/btn_green_big.png", row, {middle(), px(73)},
                             [this](Ref* sender) { refillAction(sender); });
}

void BuyRefillAlertBase::addUnlimitedCard() {
    const Vec2 centre = px(1790, 614);
    const float width = px(435);
    const auto onCard = [&](float height) { return centre + Vec2(0, px(height)); };
    addContentRect(addPicture("BuyLivesAlert/" + variant.card, centre));
    addText("LivesStore.Card.Title", {66, {{{Russian, German, Vietnamese}, 56}}}, TextEffect::RedButton,
            onCard(variant.cardTitle))->setPerfectWidth(width);
    addText("LivesStore.Card.Info", {60, {{Vietnamese, 50}}}, TextLook{{255, 255, 255}, variant.cardOutline, 5},
            onCard(variant.cardInfo), width)->setLineSpacing(px(-20));

    ScaleMenuItem* button = addButton("BuyLivesAlert/btn_unlimited.png", nullptr, onCard(-variant.cardButton),
                                      [this](Ref* sender) { buyAction(sender); });
    const Size size = button->getContentSize();
    PriceTag* price = PriceTag::create(getUnlimited(), size.width * 0.85f, kStorePriceFont, "$ 1.99");
    price->setPosition({size.width / 2, size.height / 2 + px(12)});
    button->addChild(price, 1);
}

Node* BuyRefillAlertBase::createVideoIcon() {
    return SpriteUtil::createWithSpriteFrameName("BuyLivesAlert/" + variant.picture + "_icon.png");
}

void BuyRefillAlertBase::addVideoButton() {
    videoButton = nullptr;
    if (!areVideosOffered()) return;
    const auto createRow = [](Node* icon, Node* words, const char* camera) {
        return AutoCenterNode::create({icon, words, SpriteUtil::createWithSpriteFrameName(camera)}, {px(23), px(23)});
    };
    auto* watch =
        ScreenUtil::createText("Common.Button.Watch", {106, {{French, 86}, {Russian, 70}}}, TextEffect::BlueButton);
    auto* loading = ScreenUtil::createText(
        "Common.Loading", {86, {{Turkish, 80}, {Portuguese, 75}, {{Italian, French}, 70}}}, TextEffect::GreyButton);
    Node* greyIcon = SpriteUtil::createWithSpriteFrameName("BuyLivesAlert/" + variant.picture + "_icon_dark.png");
    videoButton = AlertBase::addVideoButton(createRow(createVideoIcon(), watch, "BuyLivesAlert/video.png"),
                                            createRow(greyIcon, loading, "BuyLivesAlert/video_dark.png"), false,
                                            {middle(), px(342)});
    videoButton->setWaitingTime([this] { return getVideosLeft() > 0 ? 0 : getVideoWait(); });
}

void BuyRefillAlertBase::addTexts() {
    const Vec2 low(middle(), px(310));
    fullLabel = addText("LivesStore.Info.Full", kInfoSizes, TextEffect::Brown, low, px(1200));
    unlimitedLabel = addLiteralText("", kInfoSizes, TextEffect::Brown, low, px(1300));

    timeLabel = ScreenUtil::createLiteralText("00:00", kInfoSizes, TextEffect::Brown);
    nextRow = AutoCenterNode::create({ScreenUtil::createText("LivesStore.Info.Next", kInfoSizes, TextEffect::Brown),
                                      timeLabel}, {px(10)});
    nextRow->setAnchor({0.5f, 0.5f});
    nextRow->setPosition({middle(), px(areVideosOffered() ? 526 : 310)});
    containerNode->addChild(nextRow);
}

// Refreshing

void BuyRefillAlertBase::refreshAfterVideo() { refresh(); }

void BuyRefillAlertBase::refresh() {
    updateRecord();
    const bool unlimited = getRecord()->isDisplayInUnlimited(), full = !unlimited && getRecord()->isDisplayFull();
    const bool counting = !unlimited && !full;
    const Vec2 place(middle(), px(counting && areVideosOffered() ? kCountingPlace : kFullPlace));
    picture->setPosition(place);
    light->setPosition(place);
    playButton->setVisible(!counting);
    refillButton->setVisible(counting);
    if (videoButton) {
        videoButton->setVisible(counting);
        if (counting) videoButton->setVideosLeft(getVideosLeft());
    }
    refreshNumber(unlimited);
    refreshTexts(unlimited, full);
}

void BuyRefillAlertBase::refreshNumber(bool unlimited) {
    unlimitedSign->setVisible(unlimited);
    unlimitedSign->setPosition(picture->getPosition() + px(variant.unlimited.x, variant.unlimited.y));
    number->setVisible(!unlimited);
    number->setPosition(picture->getPosition() + px(variant.number.x, variant.number.y));
    number->setString(std::to_string(getRecord()->getDispalyNum()));

    // Three digits don't fit on a heart.
    const float widest = picture->getContentSize().width * 0.8f, width = number->getContentSize().width;
    number->setScale(width > widest && widest > 0 ? widest / width : 1);
}

void BuyRefillAlertBase::refreshTexts(bool unlimited, bool full) {
    fullLabel->setVisible(full);
    unlimitedLabel->setVisible(unlimited);
    nextRow->setVisible(!unlimited && !full);
    if (unlimited) {
        unlimitedLabel->setString(ScreenUtil::getText("LivesStore.Info.Unlimited") + " " +
                                  getShortClockText(getRecord()->getDisplayUnlimitedTime()));
    } else if (!full) {
        const std::string clock = getShortClockText(getSecondsToNext());
        timeLabel->setString(clock);
        timeLabel->setScale(clock.size() > 5 ? 0.8f : 1);
    }
}

void BuyRefillAlertBase::holdReward(Reward* reward) {
    const RefPtr<HeldReward> held(HeldReward::create(reward));
    callAfter(0.1f, [this, held] {
        held->arrive();
        refresh();
    });
}

// Buttons

bool BuyRefillAlertBase::isFromMainScreen() const {
    return source == "BuildMainLayer" || source == "TreasureChallengeLayer";
}

JewelStoreAlert::Source BuyRefillAlertBase::getStoreSource() const {
    using enum JewelStoreAlert::Source;
    return isFromMainScreen() ? RefillOnMainScreen : Refill;
}

void BuyRefillAlertBase::refillAction(Ref*) {
    SoundManager::playButtonEffect();
    RefillData* record = getRecord();
    const bool canPay = DataManager::currentUser()->getJewelData()->getJewelsReal() >= variant.price;
    if (record->isInUnlimitedReal() || (canPay && record->isFullReal())) return;
    const auto createStore = [this] {
        JewelStoreAlert* store = JewelStoreAlert::create(getStoreSource());
        if (store) store->setGameData(getGameData());
        return store;
    };
    if (payWithJewels(variant.price, variant.payment, [record] { record->refill(true); }, createStore)) closeSilently();
}

void BuyRefillAlertBase::buyAction(Ref*) {
    SoundManager::playButtonEffect();
    purchase(getUnlimited(), static_cast<TAPayScene>(getStoreSource()));
}

void BuyRefillAlertBase::playAction(Ref*) { SoundManager::playButtonEffect(); }
