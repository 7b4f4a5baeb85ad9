#include "race/screen/RaceChallengeLanesAlert.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/resolution/Px.h"
#include "race/RaceChallenge.h"
#include "race/RacePlayer.h"
#include "race/RaceRound.h"
#include "race/screen/RaceChallengePlayer.h"
#include "race/screen/RacerPortrait.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/TreasureCountdown.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

static TimedAction* smooth(TimedAction* action) { return Ease::create(action, Easing::sineInOut); }

RaceChallengeLanesAlert::RaceChallengeLanesAlert(std::string background, RaceRound* round, const RaceAlertLayout& layout)
    : RaceChallengeAlertBase(std::move(background), round), layout(layout) {}

RaceChallengeLanesAlert::~RaceChallengeLanesAlert() { RaceChallengeLanesAlert::unloadResources(); }

void RaceChallengeLanesAlert::unloadResources() {
    RaceChallengeAlertBase::unloadResources();
    TextureCache::remove(layout.frontBackdrop);
    TextureCache::remove(layout.backBackdrop);
}

float RaceChallengeLanesAlert::alertContainerScale() {
    const float room = Director::getWindowSize().width * 0.5f * 0.95f, width = px(layout.neededHalfWidth);
    return width > room ? room / width : RaceChallengeAlertBase::alertContainerScale();
}

float RaceChallengeLanesAlert::getRowY(int lane) const {
    return px(layout.rows.at(lane)) + (layout.rowsFromMiddle ? containerNode->getContentSize().height / 2 : 0);
}

float RaceChallengeLanesAlert::getBoxPositionY(int track) { return getRowY(std::clamp(track, 1, 5) - 1); }

// Content

void RaceChallengeLanesAlert::build() {
    const float x = middle();
    startLineX = x + px(layout.startFromMiddle);
    finishLineX = x + px(layout.finishFromMiddle);
    finishedX = x + px(layout.finishedFromMiddle);

    addCloseButton(px(layout.closeButton.x, layout.closeButton.y), layout.folder + "btn_close.png");
    addTitle(layout.titleKey + std::to_string(raceRound->getRoundID() + 1), layout.titleSizes, {x, px(layout.titleY)},
             layout.titleLook);
    addButton(layout.folder + "btn_help.png", nullptr, px(layout.helpButton.x, layout.helpButton.y),
              [this](Ref*) { helpAction(); });
    addTime();
    addWords();
    startMarker = addMarker(layout.startMarker, 0);
    finishMarker = addMarker(layout.finishMarker, raceRound->getLevels());
    addRacers();
    addBoxes();
    addDecorations();
}

void RaceChallengeLanesAlert::addTime() {
    addPicture(layout.folder + "clock.png", px(layout.clock.x, layout.clock.y));
    const double end = DataManager::currentUser()->getRaceChallenge()->getEndDate();
    countdown = TreasureCountdown::create(end, px(39), px(170), layout.timeLook);
    countdown->setAnchor({0.5f, 0.5f});
    countdown->setPosition(px(layout.time.x, layout.time.y));
    countdown->startUpdateTime();
    containerNode->addChild(countdown);
    updateTime(0);
}

struct RaceChallengeLanesAlert::Words {
    std::string hint;
    TextSizes hintSizes;
    const char* buttonKey;
    TextSizes buttonSizes;
};

RaceChallengeLanesAlert::Words RaceChallengeLanesAlert::getWords() const {
    if (!raceRound->isFinished()) {
        return {ScreenUtil::getText(layout.racingKey, {std::to_string(raceRound->getLevels())}), layout.racingSizes,
                "Common.Button.Play",
                {100, {{{SimpleChinese, TraditionalChinese, French, German, Vietnamese, Italian, Portuguese, Spanish,
                         Russian, Japanese, Korean, Turkish}, 90}}}};
    }
    if (raceRound->hasRewardToClaim()) {
        return {ScreenUtil::getText("RaceChallengeText.Claim"),
                {54, {{{Russian, Italian, German, French}, 45}, {{Portuguese, Spanish}, 40}, {Vietnamese, 36},
                      {Japanese, 48}, {Thai, 60}}},
                "Common.Button.Claim",
                {94.9f, {{{SimpleChinese, TraditionalChinese, Korean}, 80.3f}, {{Japanese, Vietnamese, Turkish}, 87.6f},
                         {Thai, 102.2f}}}};
    }
    if (raceRound->isWin()) {
        return {ScreenUtil::getText("RaceChallengeText.Over"),
                {53, {{Russian, 49}, {{Vietnamese, German}, 42}, {Portuguese, 47}, {{Spanish, French}, 38},
                      {Italian, 40}, {Japanese, 45}, {{Korean, Turkish}, 52}, {Thai, 60}}},
                "Common.Button.Continue", {95, {{Russian, 78}}}};
    }
    return {ScreenUtil::getText("RaceChallengeText.Close"),
            {53, {{{Russian, German}, 42}, {{Portuguese, Spanish}, 40}, {French, 44}, {Vietnamese, 35}, {Thai, 60}}},
            "RaceChallengeText.Restart",
            {89, {{Russian, 67}, {Portuguese, 60}, {Spanish, 62}, {{German, French}, 75}, {Turkish, 76}, {Thai, 98},
                  {{SimpleChinese, TraditionalChinese, Japanese, Korean, Vietnamese}, 86}}}};
}

void RaceChallengeLanesAlert::addWords() {
    const Words words = getWords();
    const TextLook look{{255, 255, 255}, {10, 101, 190}, 4};
    auto* hint = ScreenUtil::createLiteralText(words.hint, words.hintSizes, look, {px(layout.hintWidth), px(110)});
    if (layout.hintSpacing != 0) hint->setLineSpacing(px(layout.hintSpacing));
    hint->setPosition({middle(), px(layout.hintY)});
    containerNode->addChild(hint);

    auto* label = ScreenUtil::createLiteralText(ScreenUtil::getText(words.buttonKey), words.buttonSizes,
                                                TextEffect::GreenButton);
    addButton("RaceChallengeAlert/btn_green.png", label, {middle(), px(35)}, [this](Ref*) { playAction(); });
    label->setY(label->getParent()->getContentSize().height / 2 + px(layout.buttonTextRise));
}

Node* RaceChallengeLanesAlert::addMarker(const Vec2& place, int levels) {
    Sprite* marker = addPicture(layout.marker, px(place.x, place.y));
    marker->setCascadesOpacity(true);
    auto* number = ScreenUtil::createNumber(std::to_string(levels), layout.markerTextSize, layout.markerLook);
    const float x = layout.markerText.x > 0 ? px(layout.markerText.x) : marker->getContentSize().width / 2;
    number->setPosition({x, px(layout.markerText.y)});
    marker->addChild(number);
    didAddMarker(marker);
    return marker;
}

void RaceChallengeLanesAlert::addRacers() {
    racers.clear();
    racerFrames.clear();
    for (int lane = 0; lane < 5; ++lane) {
        RacePlayer* record = raceRound->getRacePlayer(lane + 1);
        if (!record) continue;
        if (RaceChallengePlayer* racer = RaceChallengePlayer::create(record)) {
            racer->setAnchor({0.5f, 0.5f});
            racer->setPosition({getPlayerPositionX(record->getLevelsDisplayAlert()), getRowY(lane)});
            containerNode->addChild(racer, 2 * lane);
            racers.add(racer);
        }
        Sprite* frame = RacerPortrait::create(record);
        frame->setPosition({middle() + px(layout.frameFromMiddle), getRowY(lane)});
        const bool isOwn = record->getPlayerType() == RacePlayer::kPlayerYou;
        containerNode->addChild(frame, isOwn ? 1 : 0);      // "You" hangs over the frame of the next lane
        racerFrames.add(frame);
    }
}

// Chests that are about to change lanes begin where the dialog last showed them. A racer who was already shown at the
// finish has no chest any more. A chest is drawn over the racer of its lane and under the racer of the next lane.
void RaceChallengeLanesAlert::addBoxes() {
    boxes.clear();
    boxMenus.clear();
    const bool asShown = !raceRound->hasNewPlayerFinishedAlert() && raceRound->isRankingBoxDisplayChanged();
    for (int place = 1; place <= static_cast<int>(layout.boxes.size()); ++place) {
        const RacePlayer* holder = asShown ? raceRound->getRacePlayerRankingDisplayAlert(place)
                                           : raceRound->getRacePlayerRanking(place);
        if (!holder || (holder->isFinished() && holder->isSynedAlert())) continue;
        const int track = holder->getRaceTrackID();
        Menu* holding = Menu::create();
        containerNode->addChild(holding, 2 * track - 1);
        boxMenus.set(place, holding);

        auto* box = RaceChallengeBox::create([this](Ref* sender) { boxAction(dynamic_cast<RaceChallengeBox*>(sender)); },
                                             layout.boxes[place - 1]);
        box->setPosition({middle() + px(layout.boxFromMiddle), getBoxPositionY(track)});
        holding->addChild(box);
        boxes.set(place, box);
    }
}

void RaceChallengeLanesAlert::addDecorations() {
    leftDecoration = addPicture(layout.folder + "girl.png", px(layout.girl.x, layout.girl.y), 99);
    rightDecoration = addPicture(layout.folder + "machine.png", px(layout.machine.x, layout.machine.y), 99);

    const auto addBackdrop = [this](const std::string& file, int z) -> Node* {
        if (file.empty()) return nullptr;
        Sprite* backdrop = SpriteUtil::create(file);
        backdrop->setAnchor({0.5f, 0});
        backdrop->setPosition({Director::getWindowSize().width / 2, px(layout.backdropY)});
        addChild(backdrop, z);
        return backdrop;
    };
    frontBackdrop = addBackdrop(layout.frontBackdrop, -1);
    backBackdrop = addBackdrop(layout.backBackdrop, -3);
    shadowLayer->setZOrder(-2);
}

// The start of a round

TimedAction* RaceChallengeLanesAlert::hideAndRise(Node* marker, float seconds) {
    marker->stopActions();
    marker->setScale(0.5f);
    marker->setPosition(marker->getPosition() - px(0, 15));
    marker->setOpacity(0);
    const auto easeOut = [](TimedAction* action) { return Ease::create(action, Easing::sineOut); };
    return Together::create({easeOut(ScaleTo::create(seconds, 1)), easeOut(MoveBy::create(seconds, px(0, 22))),
                             easeOut(FadeTo::create(seconds, 255))});
}

float RaceChallengeLanesAlert::runCompetingStartAction() {
    float longest = 0;
    const auto start = [&longest](Node* node, Sequence* entrance) {
        node->run(entrance);
        longest = std::max(longest, entrance->getDuration());
    };
    float delay = 0;
    for (Sprite* frame : racerFrames) {             // each drops in and is squeezed a little
        frame->stopActions();
        frame->setScale(0.2f);
        frame->setPosition(frame->getPosition() + px(0, 69));
        frame->setOpacity(0);
        auto* drop = Together::create({smooth(ScaleTo::create(0.13f, 1)), smooth(MoveBy::create(0.13f, px(0, -40))),
                                       smooth(FadeTo::create(0.13f, 255))});
        auto* land = Together::create({smooth(ScaleTo::create(0.13f, 1.05f, 0.95f)),
                                       smooth(MoveBy::create(0.13f, px(0, -29)))});
        start(frame, Sequence::create({Delay::create(delay), drop, land, smooth(ScaleTo::create(0.17f, 0.97f, 1.03f)),
                                       smooth(ScaleTo::create(0.17f, 1))}));
        delay += 0.1f;
    }
    delay = 0.33f;
    for (RaceChallengePlayer* racer : racers) {
        racer->stopActions();
        racer->setVisible(false);
        start(racer, Sequence::create({Delay::create(delay), Show::create(),
                                       Call::create([this, racer] { playPlayerBornAnimation(racer); })}));
        delay += 0.1f;
    }
    if (startMarker) longest = std::max(longest, runMarkerStartAction(startMarker, 0.4f));
    if (finishMarker) longest = std::max(longest, runMarkerStartAction(finishMarker, 0.67f));
    for (const auto& [place, box] : boxes) {
        box->stopActions();
        box->setVisible(false);
        start(box, Sequence::create({Delay::create(0.83f + 0.1f * static_cast<float>(place - 1)), Show::create(),
                                     Call::create([this, box = box] { playBoxShowAnimation(box); })}));
    }
    return longest;
}
