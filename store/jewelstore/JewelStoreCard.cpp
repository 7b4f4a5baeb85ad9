#include "store/jewelstore/JewelStoreCard.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "services/ads/AdManager.h"
#include "services/ads/AdVideoCallback.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "services/save/rewards/Reward.h"
#include "store/dialogs/PriceTag.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "store/jewelstore/JewelStoreLabel.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/ClockText.h"
#include "ui/toolkit/LMScrollMenu.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

namespace {
constexpr const char* kStatus = "videoStatus";
constexpr int kLockTag = 5301;
}  // namespace

JewelStoreCard* JewelStoreCard::create(Type type, const Callback& callback) {
    return createRef<JewelStoreCard>(type, callback);
}

JewelStoreCard::~JewelStoreCard() = default;

JewelStoreCard::Type JewelStoreCard::getTypeForProduct(IAPProductID product) {
    if (product >= kIAPProductFirstPack && product <= kIAPProductLastPack) {
        return static_cast<Type>(product - kIAPProductFirstPack + static_cast<int>(Type::FirstPack));
    }
    if (product >= kIAPProductFirstJewels && product <= kIAPProductLastJewels) {
        return static_cast<Type>(product - kIAPProductFirstJewels + static_cast<int>(Type::FirstJewels));
    }
    return Type::Video;
}

IAPProductID JewelStoreCard::getProductForType(Type type) {
    const int number = static_cast<int>(type);
    if (type >= Type::FirstPack && type <= Type::LastPack) return IAPProductID(kIAPProductFirstPack + number - 1);
    const bool isJewels = type >= Type::FirstJewels && type <= Type::LastJewels;
    return isJewels ? IAPProductID(kIAPProductFirstJewels + number - 11) : kIAPProductNone;
}

// Content

bool JewelStoreCard::init(Type kind, const Callback& onPress) {
    if (!Node::init()) return false;
    type = kind;
    callback = onPress;
    const IAPProductID id = getProductForType(type);
    if (id != kIAPProductNone) product = IAPManager::sharedInstance()->getProduct(id);
    setCascadesOpacity(true);
    setAnchor({0.5f, 0.5f});

    Sprite* background =
        ScreenUtil::addPicture(this, isPackCard() ? "BuyCoinAlert/bg_big.png" : "BuyCoinAlert/bg_small.png", {});
    const Size size = background->getContentSize();
    setContentSize(size);
    background->setPosition(size.getMiddle());
    menu = LMScrollMenu::create();
    addChild(menu, 10);

    if (isPackCard()) {
        addPack();
        addPriceButton();
    } else if (type == Type::Video) {
        addVideoJewels();
        addVideoButton();
        updateVideoStatus();
    } else if (type == Type::More) {
        ScreenUtil::addText(this, "Common.More", 80, TextEffect::Amber, at(570))->setPerfectWidth(size.width * 0.8f);
        addButton(ScreenUtil::createButton("BuyCoinAlert/btn_more.png", nullptr,
                                           [this](Ref* sender) { buttonAction(sender); }), 262);
    } else {
        addJewels();
        addPriceButton();
    }
    return true;
}

Vec2 JewelStoreCard::at(float height) const { return {getContentSize().width / 2, px(height)}; }

// The first two packs have long names in some languages.
static TextSizes getNameSizes(JewelStoreCard::Type pack) {
    switch (static_cast<int>(pack)) {
        case 1: return {80, {{Russian, 75}, {Portuguese, 72}}};
        case 2: return {80, {{{Russian, Portuguese}, 62}, {Spanish, 68}, {Vietnamese, 70}, {Turkish, 75}}};
        default: return 80;
    }
}

void JewelStoreCard::addPack() {
    const std::string number = std::to_string(static_cast<int>(type));
    ScreenUtil::addText(this, "JewelStore.Pack" + number, getNameSizes(type),
                        TextLook{{255, 255, 255}, {182, 6, 14}, 5, {193, 14, 14}, 6}, at(925))
        ->setPerfectWidth(getContentSize().width * 0.8f);
    ScreenUtil::addPicture(this, "PackIcon/pack" + number + ".png", at(1188), 1);
    const IAPProductCfg* cfg = product ? product->getProductCfg() : nullptr;
    if (!cfg) return;
    JewelStoreLabel* jewels = JewelStoreLabel::create(cfg->getRewardJewels());
    jewels->setPosition(at(778));
    addChild(jewels, 1);
    addRewards(*cfg);
    addTag(*cfg);
}

void JewelStoreCard::addTag(const IAPProductCfg& cfg) {
    const bool popular = cfg.getIsPopular();
    if (!popular && !cfg.getIsBestValue()) return;
    const Size card = getContentSize();
    Sprite* tag = ScreenUtil::addPicture(this, popular ? "BuyCoinAlert/popular.png" : "BuyCoinAlert/best_value.png",
                                         {card.width / 2 - px(253), card.height / 2 + px(588)}, 2);
    const Size size = tag->getContentSize();
    const TextSizes sizes =
        popular ? TextSizes(42, {{{SimpleChinese, TraditionalChinese, Japanese, Korean}, 50},
                                 {{Italian, Thai, Russian}, 38}, {French, 34}})
                : TextSizes(42, {{{SimpleChinese, TraditionalChinese, Japanese, Korean}, 50}, {Thai, 48},
                                 {{Italian, Russian, German}, 38}, {French, 34}, {Vietnamese, 32}});
    auto* words =
        ScreenUtil::addText(tag, popular ? "JewelStore.Most" : "JewelStore.Best", sizes,
                            TextLook{{255, 255, 255}, popular ? Color4{238, 113, 11} : Color4{175, 23, 232}, 5},
                            {size.width / 2, size.height / 2 + px(6)}, {size.width * 0.8f, px(150)});
    words->setLineSpacing(px(-8));
    words->setRotation(-16);
}

// Rewards stand two in a row; a last one alone stands in the middle.
void JewelStoreCard::addRewards(const IAPProductCfg& cfg) {
    std::vector<const Reward*> rewards(cfg.getRewards().begin(), cfg.getRewards().end());
    const auto jewels = std::find_if(rewards.begin(), rewards.end(),
                                     [](const Reward* reward) { return reward->getID() == kRewardJewels; });
    if (jewels != rewards.end()) rewards.erase(jewels);
    const int count = static_cast<int>(rewards.size()), rows = (count + 1) / 2;
    const float step = 116 + (rows < 4 ? 10 : -6);
    const Vec2 centre = at(482);
    for (int i = 0; i < count; ++i) {
        const bool isAlone = i == count - 1 && count % 2 == 1;
        const float x = isAlone ? -48 : -175 + 258 * static_cast<float>(i % 2);
        const float y = step * (static_cast<float>(rows - 1) / 2 - static_cast<float>(i / 2));
        const std::string picture = rewards[i]->getID() == kRewardUnlimitedLives
            ? "heart" : "item_" + std::to_string(rewards[i]->getID());
        ScreenUtil::addPicture(this, "BuyCoinAlert/" + picture + ".png", centre + px(x, y), 1);
        auto* number = ScreenUtil::createLiteralText(rewards[i]->getNumString(), 60, TextEffect::Amber);
        number->setAnchor({0, 0.5f});
        number->setPerfectWidth(px(128));
        number->setPosition(centre + px(x + 66, y));
        addChild(number, 1);
    }
}

void JewelStoreCard::addJewels() {
    ScreenUtil::addPicture(this, "BuyCoinAlert/line.png", at(505));
    const IAPProductCfg* cfg = product ? product->getProductCfg() : nullptr;
    JewelStoreLabel* jewels = JewelStoreLabel::create(cfg ? cfg->getRewardJewels() : 0);
    jewels->setPosition(at(570));
    addChild(jewels, 1);
    ScreenUtil::addPicture(this, "BuyCoinAlert/jewel_heap.png", at(260))->setAnchor({0.5f, 0});
}

void JewelStoreCard::addVideoJewels() {
    ScreenUtil::addPicture(this, "BuyCoinAlert/line.png", at(505));
    ScreenUtil::addText(this, "Common.FreeOrigin", {80, {{Russian, 70}}}, TextEffect::Golden, at(570))
        ->setPerfectWidth(getContentSize().width * 0.8f);
    ScreenUtil::addPicture(this, "BuyCoinAlert/jewel_heap.png", at(260))->setAnchor({0.5f, 0});
    auto* count = ScreenUtil::createNumber("x" + std::to_string(kRewardCountForVideoJewels), 72,
                                           TextLook{{255, 255, 255}, {202, 96, 17}, 5});
    count->setPosition(at(264));
    addChild(count, 1);
}

// Buttons

void JewelStoreCard::addButton(ScaleMenuItem* item, float height) {
    button = item;
    button->setPosition(at(height));
    menu->addChild(button);
}

void JewelStoreCard::addPriceButton() {
    addButton(ScreenUtil::createButton(isPackCard() ? "BuyCoinAlert/btn_green_big.png" : "BuyCoinAlert/btn_green.png",
                                       nullptr, [this](Ref* sender) { buttonAction(sender); }),
              120);
    const Size size = button->getContentSize();
    PriceTag* price = PriceTag::create(product, size.width * 0.85f);
    price->setLetterGap(px(10));
    price->setPosition({size.width / 2, size.height / 2 + px(6)});
    button->addChild(price, 1);
}

void JewelStoreCard::buttonAction(Ref*) {
    if (type == Type::Video) return watchVideo();
    const Callback copy = callback;
    if (copy) copy(this);
}

// The video

void JewelStoreCard::addVideoButton() {
    const auto picture = [](const char* name) {
        return SpriteUtil::createWithSpriteFrameName(std::string("BuyCoinAlert/") + name);
    };
    auto* watch = ScreenUtil::createText("Common.Button.Watch",
                                         {76, {{{SimpleChinese, TraditionalChinese}, 72}, {French, 62}, {Russian, 50}}},
                                         TextEffect::BlueButton);
    const TextSizes gap(8, {{{SimpleChinese, TraditionalChinese, Japanese, Korean, Vietnamese}, 20}});
    Sprite* ready = ScreenUtil::createPictureWith("BuyCoinAlert/btn_blue.png",
                                                  AutoCenterNode::create({picture("video.png"), watch}, {gap.get()}));

    Sprite* circle = picture("circle.png");
    circle->run(Forever::create(RotateBy::create(4, 360)));
    auto* loading =
        ScreenUtil::createText("Common.Loading",
                               {72,
                                {{{SimpleChinese, TraditionalChinese, Spanish, Russian, Japanese, Korean, Thai}, 64},
                                 {{Portuguese, Turkish}, 56},
                                 {{Italian, French}, 50}}},
                               TextEffect::GreyButton);
    loadingView = AutoCenterNode::create({circle, loading}, {px(10)});
    timeLabel =
        ScreenUtil::createNumber("00:00:00", 70, TextLook{{255, 255, 255}, {110, 110, 110}, 6, {120, 122, 125}, 6});
    countdownView = AutoCenterNode::create({picture("clock.png"), timeLabel}, {px(10)});
    Sprite* waiting = ScreenUtil::createPictureWith("BuyCoinAlert/btn_grey.png", loadingView);
    const Size size = waiting->getContentSize();
    countdownView->setAnchor({0.5f, 0.5f});
    countdownView->setPosition({size.width / 2, size.height * 0.55f});
    countdownView->setScale(std::min(1.0f, size.width * 0.86f / countdownView->getContentSize().width));
    waiting->addChild(countdownView);

    addButton(ScaleMenuItem::create(ready, nullptr, waiting, [this](Ref* sender) { buttonAction(sender); }), 120);
    if (!AdManager::isAdVideoCached(true)) AdManager::prepareAdVideo();
}

void JewelStoreCard::updateVideoStatus() {
    if (type != Type::Video) return;
    VideoData* videos = DataManager::currentUser()->getVideoData();
    const int left = videos->getTodayWatchVideoForJewelsRemainTimes();
    const int wait = std::max(0, static_cast<int>(videos->getWatchVideoForJewelsCoolTime()));
    const bool isAllowed = left > 0 && wait <= 0, isReady = isAllowed && AdManager::isAdVideoCached(true);
    if (button->isEnabled() != isReady) button->setEnabled(isReady);
    loadingView->setVisible(isAllowed);
    countdownView->setVisible(!isAllowed);
    timeLabel->setString(getShortClockText(wait));
    countdownView->arrange();
    if (isReady) showVideoReminder(left);
    else if (reminder) reminder->setVisible(false);
}

void JewelStoreCard::showVideoReminder(int videosLeft) {
    if (!reminder) {
        reminder = ScreenUtil::createAnimation(UISpineFileID::ReddotAni, "Num", true);
        reminder->setPosition(px(412, 138));
        reminder->setScale(1 / DeviceUtil::getJewelStoreScaleForPad());
        button->addChild(reminder, 2);
    }
    reminder->setVisible(true);
    reminder->setSkin(std::to_string(videosLeft));
}

void JewelStoreCard::watchVideo() {
    constexpr float kLongestLock = 5;               // seconds, in case no event tells that the video has ended
    if (!showVideo || !showVideo()) return updateVideoStatus();
    isWatching = true;
    menu->setEnabled(false);
    stopAction(kLockTag);
    run(Sequence::create({Delay::create(kLongestLock), Call::create([this] { menu->setEnabled(true); })}))
        ->setTag(kLockTag);
}

// Unlocks the buttons `delay` seconds after the event. If the video was `watched` and this card had started it, the
// card also reports that, and the store pays. The menu runs the action, since the card's own actions are stopped when
// the store closes.
void JewelStoreCard::listenForVideo(const char* name, float delay, bool watched) {
    LMEventCenter::sharedInstance()->addListener(name, this, [=, this](LMEvent*) {
        const bool isOwn = isWatching && watched;
        if (watched) isWatching = false;
        menu->run(Sequence::create({Delay::create(delay), Call::create([this, isOwn] {
            const RefPtr<JewelStoreCard> kept(this);
            const Callback completed = videoCompletedCallback;
            if (isOwn && completed) completed(this);
            menu->setEnabled(true);
            updateVideoStatus();
        })}));
    });
}

void JewelStoreCard::onEnter() {
    Node::onEnter();
    if (type != Type::Video) return;
    listenForVideo(kAdVideoCallbackEventDidCache, 0.1f, false);
    listenForVideo(kAdVideoCallbackEventDidShowFailed, 0.1f, false);
    listenForVideo(kAdVideoCallbackEventDidDismiss, 0.1f, false);
    listenForVideo(kAdVideoCallbackEventCompleted, 0.2f, true);
    schedule(kStatus, 1, [this](float) { updateVideoStatus(); });
    updateVideoStatus();
}

void JewelStoreCard::onExit() {
    Node::onExit();
    LMEventCenter::sharedInstance()->removeListener(this);
}
