#include "level/scene/dialogs/BeginLevelAlert.h"

#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/resolution/Px.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/LevelData.h"
#include "level/model/config/TargetCfg.h"
#include "level/model/config/TargetItemCfg.h"
#include "level/model/data/GameData.h"
#include "level/scene/PropMenuItem.h"
#include "level/scene/UnlockTips.h"
#include "race/RaceChallenge.h"
#include "race/RaceTypes.h"
#include "race/screen/RaceRankingNode.h"
#include "services/ads/AdManager.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

static RaceChallenge* getRace() { return DataManager::currentUser()->getRaceChallenge(); }

static bool isRaceOn() { return getRace()->isOpen() && !getRace()->isExpired(); }

static std::vector<std::string> getSheets() {
    std::vector<std::string> sheets{"AlertLayer/LevelBegin/BeginLevelAlert", "Guide/GuideLayer", "AlertLayer/LevelBegin/PropMenuItem"};
    if (getRace()->isOpen()) {
        sheets.insert(sheets.end(), {"AlertLayer/RaceChallenge/RaceChallengeAlert", "AlertLayer/Other/EditProfileAlert",
                                     "AlertLayer/RaceChallenge/RaceRankingNode"});
    }
    return sheets;
}

BeginLevelAlert* BeginLevelAlert::create(LevelData* level, bool isRetry) {
    return level ? createAlert<BeginLevelAlert>(level, isRetry) : nullptr;
}

BeginLevelAlert::BeginLevelAlert(LevelData* level, bool isRetry)
    : LevelAlertBase(level, "AlertBG/BeginLevelAlertBG", getSheets()), isRetry(isRetry) {
    listenVideoAds = true;
    closeWhenTouchOutside = !isRetry;
}

BeginLevelAlert::~BeginLevelAlert() = default;

// The race beside the dialog has to fit into the window, too.
float BeginLevelAlert::alertContainerScale() {
    const float usual = DeviceUtil::getAlertScaleForPad();
    if (!isRaceOn() || (isRetry && !getRace()->isInRaceRound())) return usual;
    const float width = px(1140 + (getRace()->isInRaceRound() ? 623 : 322) / 2.0f);
    const float room = Director::getWindowSize().width / 2 * 0.95f;
    return width > room ? room / width : usual;
}

// Content

void BeginLevelAlert::build() {
    addLevelTitle();
    addLevelCloseButton(px(1560, 1115));
    std::map<TargetCollectType, int> goals;
    if (LevelCfg* cfg = getLevel()->getLevelCfg()) {
        for (const auto& [type, item] : cfg->getTargetCfg()->getAllTargetItemCfg()) goals[type] = item->getCollectTargetNum();
    }
    addGoals(goals, "BeginLevelAlert/target_bg", px(880), 1.1f);
    addMessage("LevelBegin.Message", {68, {{French, 60}}}, px(660));
    addBooster(kBoostSpiralCandy, middle() - px(430));
    addBooster(kBoostRainbowCandy, middle());
    addBooster(kBoostDoubleButterfly, middle() + px(430));
    // Another dialog may have given the player boosters.
    listen(kEventAlertWillShow, [this](lumaro2d::LMEvent*) { reloadBoosters(); });
    addPlayButtons();
    if (getColorScheme() > 1) addDifficultyPanel();
    if (isRetry) addPicture("BeginLevelAlert/heart.png", px(342, 796), 9999)->setAnchor({1, 0});
    containerNode->setZOrder(1);
    shadowLayer->setZOrder(-1);
    addRace();
}

void BeginLevelAlert::addLevelTitle() {
    const auto add = [this](const std::string& words, float size, float y) {
        addLiteralText(words, size, getTitleEffect(), {middle(), px(y)})
            ->setPerfectWidth(containerNode->getContentSize().width * 0.6f);
    };
    if (isTreasureLevel()) {
        const int round = DataManager::currentUser()->getTreasureChallenge()->getRound();
        return add(ScreenUtil::getText("LevelBegin.Round", {std::to_string(round)}), 100, 1152);
    }
    const std::string title = ScreenUtil::getText("LevelBegin.Title", {std::to_string(getLevel()->getLevelID())});
    if (getColorScheme() == 1) return add(title, 100, 1152);
    add(title, 72, 1180);
    add(ScreenUtil::getText(getColorScheme() == 2 ? "LevelBegin.Title.Hard" : "LevelBegin.Title.SuperHard"), 48, 1115);
}

void BeginLevelAlert::addBooster(BoostID id, float x) {
    PropMenuItem* button = PropMenuItem::create(id, getLevel()->getLevelID());
    button->chooseCallback = [this](BoostID) { whenPropSelected(); };
    button->buyCallback = [this](BoostID wanted) { showBuyItem(wanted); };
    button->lockedCallback = [this](BoostID locked) { showUnlockTips(locked); };
    button->setPosition({x, px(400)});
    button->setTag(id);
    menu->addChild(button);
    boosters.set(id, button);
}

void BeginLevelAlert::addPlayButtons() {
    const auto isNarrow = {SimpleChinese, TraditionalChinese, French, Italian, German, Spanish, Russian,
                           Korean, Japanese, Portuguese, Turkish, Vietnamese};
    const bool offersVideo = AdManager::isAdVideoCached(true)
        && DataManager::currentUser()->getVideoData()->canWatchVideoForPreBooster(getLevel()->getLevelScene(), getLevel()->getLevelID());
    const auto play = [this](Ref*) { beginAction(); };
    if (!offersVideo) {
        addButton("AlertBase/btn_green.png", "Common.Button.Play", {110, {{isNarrow, 100}}}, TextEffect::GreenButton, {middle(), px(50)}, play);
        return;
    }
    const TextSizes sizes(100, {{isNarrow, 90}});
    addButton("AlertBase/btn_green_small.png", "Common.Button.Play", sizes, TextEffect::GreenButton, {middle() - px(363), px(50)}, play);
    addWatchButton(sizes);
}

// The button starts the level with a special piece on the board, chosen at random after the video.
void BeginLevelAlert::addWatchButton(const TextSizes& sizes) {
    ScaleMenuItem* button = addButton("AlertBase/btn_blue_small.png", nullptr, {middle() + px(363), px(50)},
                                      [this](Ref*) { watchAction(); });
    ScreenUtil::addPicture(button, "BeginLevelAlert/ad.png", px(134, 127));
    ScreenUtil::addText(button, "Common.Button.Play", sizes, TextEffect::BlueButton, button->getContentSize().getMiddle() + px(20, 20))
        ->setPerfectWidth(px(320));
    videoBoosterFrame = ScreenUtil::addPicture(button, "BeginLevelAlert/item_bg.png", px(638, 200));
    videoBoosterIcon = ScreenUtil::addPicture(videoBoosterFrame, "BeginLevelAlert/1.png",
                                              videoBoosterFrame->getContentSize().getMiddle());
    videoBoosterFrame->schedule("changeVideoProp", 1.1f, [this](float) { changeVideoProp(); });
}

void BeginLevelAlert::changeVideoProp() {
    videoBoosterShown = videoBoosterShown % kEffectSameColor + 1;
    videoBoosterIcon->setSpriteFrame("BeginLevelAlert/" + std::to_string(videoBoosterShown) + ".png");
    videoBoosterIcon->run(Sequence::create(
        {ScaleTo::create(0.1f, 1.3f), ScaleTo::create(0.17f, 0.95f), ScaleTo::create(0.2f, 1.03f), ScaleTo::create(0.2f, 1)}));
}

// A sign that shows what a hard level pays.
void BeginLevelAlert::addDifficultyPanel() {
    difficultyPanel = addPicture("BeginLevelAlert/hard_bg.png", px(17, 805));
    difficultyPanel->setCascadesOpacity(true);
    const TextLook look{{255, 255, 255}, {7, 105, 187}, 5, {11, 92, 161}, 6};
    const float turn = isTreasureLevel() ? 7 : 8;
    const auto place = [&](Node* part, const Vec2& position) {
        part->setPosition(position);
        part->setRotation(turn);
        difficultyPanel->addChild(part);
    };
    place(ScreenUtil::createText("Common.Reward", {48, {{{German, Portuguese, Spanish, Vietnamese, French, Italian}, 38}}}, look),
          isTreasureLevel() ? px(184, 248) : px(180, 241));
    if (isTreasureLevel()) {
        ScreenUtil::addPicture(difficultyPanel, "BeginLevelAlert/magic.png", px(126, 174));
        ScreenUtil::addPicture(difficultyPanel, "BeginLevelAlert/medal.png", px(115, 100));
        place(ScreenUtil::createNumber("x1", 60, look), px(226, 166));
        place(ScreenUtil::createNumber("x1", 60, look), px(217, 92));
        return;
    }
    const int jewels = getColorScheme() == 2 ? GameData::kHardLevelRewardJewel : GameData::kHellLevelRewardJewel;
    ScreenUtil::addPicture(difficultyPanel, "BeginLevelAlert/jewel.png", px(105, 139));
    place(ScreenUtil::createNumber(std::to_string(jewels), 70, look), px(225, 134));
}

// The race card beside the dialog: the ranking, or the button that starts the next round.
void BeginLevelAlert::addRace() {
    if (!isRaceOn() || (isRetry && !getRace()->isInRaceRound())) return;
    const float scale = alertContainerScale();
    racePlace = Director::getWindowSize().getMiddle() + px(-1140, 600) * scale;
    if (!getRace()->isInRaceRound()) return addRaceStartButton(racePlace, scale);

    raceCard = RaceRankingNode::create();
    if (!raceCard) return;
    raceCard->setAnchor({0.5f, 1});
    raceCard->setScale(scale);
    raceCard->setPosition(racePlace);
    addChild(raceCard);
    contentRects.push_back(raceCard->getBounds());
}

void BeginLevelAlert::addRaceStartButton(const Vec2& place, float scale) {
    const bool isAirship = getRace()->getRaceChallengeType() == kRaceAirship;
    auto* button = ScreenUtil::createButton(isAirship ? "RaceRankingNode/btn_airship.png" : "RaceRankingNode/btn_motor.png", nullptr,
                                            [this](Ref*) { startRaceAction(); });
    const Size size = button->getContentSize();
    const auto file = isAirship ? UISpineFileID::AirshipButtonAni : UISpineFileID::MotorButtonAni;
    const RefPtr<UISpineAnimation> racer(addAnimation(file, "Wait", true, size.getMiddle() - px(0, 14)));
    racer->detachFromParent();
    racer->setScale(1.36f);
    button->addChild(racer);
    ScreenUtil::addPicture(button, "RaceRankingNode/text_bg.png", {size.width / 2, px(20)});
    Sprite* plate = ScreenUtil::addPicture(button, "RaceRankingNode/text.png", {size.width / 2, px(20)});
    const Size room = plate->getContentSize();
    ScreenUtil::addText(plate, "Common.Start", {43}, TextLook{{255, 255, 255}, {49, 166, 7}, 4}, {room.width / 2, room.height / 2 + px(4)})
        ->setPerfectWidth(room.width * 0.8f);
    ScreenUtil::addPicture(button, "RaceRankingNode/line.png", {size.width / 2, px(318)}, -1)->setAnchor({0.5f, 0});
    button->setOriginScale(scale);
    button->setScale(scale);
    racePlace = place - Vec2(0, size.height / 2 * scale);
    button->setPosition(racePlace);
    Menu* raceMenu = Menu::create();
    raceMenu->addChild(button);
    addChild(raceMenu);
    raceCard = button;
}

// Entrance and exit

// Where the race card comes from and goes to: partly above the window.
static Vec2 getPlaceAbove(const Node* card) {
    return {card->getPosition().x, Director::getWindowSize().height + card->getBounds().size.height / 3};
}

// The boosters and the panel pop up one after another, and the race drops in from above.
float BeginLevelAlert::playEntrance(Animation from) {
    const auto popUp = [](Node* part, float delay, TimedAction* after) {
        part->setOpacity(0);
        part->setScale(0.0001f);
        auto* show = Together::create({FadeTo::create(0.4f, 255), Ease::create(ScaleTo::create(0.4f, 1), Easing::backOut)});
        part->run(Sequence::create({Delay::create(delay), show, after}));
    };
    if (from == Animation::Pop) {
        float delay = 0.1f;
        for (const auto& entry : boosters) {
            popUp(entry.second, delay, nullptr);
            delay += 0.1f;
        }
        if (difficultyPanel) popUp(difficultyPanel, 0.5f, Call::create([this] { swingPanel(); }));
    }
    if (raceCard) {
        raceCard->stopActions();
        raceCard->setPosition(getPlaceAbove(raceCard));
        raceCard->setOpacity(0);
        raceCard->run(Together::create({Ease::create(MoveTo::create(0.5f, racePlace), Easing::backOut), FadeTo::create(0.3f, 255)}));
    }
    const float seconds = LevelAlertBase::playEntrance(from);
    if (from != Animation::Pop) return seconds;
    constexpr float kSeconds = 0.5f;
    fadeShadowIn(kSeconds);
    return kSeconds;
}

float BeginLevelAlert::playExit(Animation to) {
    if (raceCard) Entrance::slideOut(raceCard, racePlace, getPlaceAbove(raceCard) - racePlace, 0, 0.3f);
    return LevelAlertBase::playExit(to);
}

// The panel swings from its upper edge.
void BeginLevelAlert::swingPanel() {
    const Size size = difficultyPanel->getContentSize();
    difficultyPanel->setAnchor({0.47f, 1});
    difficultyPanel->setPosition(difficultyPanel->getPosition() + Vec2(-0.03f * size.width, 0.5f * size.height));
    difficultyPanel->run(Sequence::create({RotateBy::create(0.2f, 10), RotateBy::create(0.2f, -15), RotateBy::create(0.2f, 5)}));
}

// Locked boosters

void BeginLevelAlert::showUnlockTips(BoostID id) {
    hideUnlockTips();
    unlockTips = UnlockTips::create(id);
    if (!unlockTips) return;
    unlockTips->setPosition(boosters.at(id)->getPosition() + px(0, 222));
    containerNode->addChild(unlockTips, 11);
    unlockTips->show();
}

void BeginLevelAlert::hideUnlockTips() {
    if (unlockTips) unlockTips->hide();
}

bool BeginLevelAlert::onTouchBegan(Touch* touch, Event* event) {
    hideUnlockTips();
    return LevelAlertBase::onTouchBegan(touch, event);
}
