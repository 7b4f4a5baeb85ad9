#include <string>
#include <utility>

#include "app/buttons/RaceChallengeButton.h"
#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainLayerBase.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "race/RaceChallenge.h"
#include "race/RacePlayer.h"
#include "race/RaceRound.h"
#include "race/RaceTypes.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "store/piggybank/PiggyBankData.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

static TimedAction* smooth(TimedAction* action) { return Ease::create(action, Easing::sineInOut); }

// The prompt is a bubble near the top edge of the window, which disappears by itself.
void MainLayerBase::showPrompt(PromptType type) {
    const Size window = Director::getWindowSize();
    const float edge = SafeEdgeUtil::getSafeTopEdge();
    const float drop = px(edge > px(160) ? 420 : 460);
    Sprite* bubble = ScreenUtil::addPicture(this, "BuildMainLayer/hint_bg.png",
                                            {window.width / 2, window.height - edge - drop}, 4);
    bubble->setCascadesOpacity(true);
    if (type == kPromptDelivery) {
        const Vec2 middle(bubble->getContentSize().width / 2, px(138));
        ScreenUtil::addText(bubble, "FurnitureDelivery.Get", {75, {{Thai, 90}}}, TextEffect::Brown, middle);
    }
    prompt = nullptr;
    bubble->setOpacity(0);
    bubble->run(Sequence::create({FadeTo::create(0.45f, 255), Call::create([this, bubble] { prompt = bubble; }),
                                  Delay::create(2.5f), Call::create([this] { prompt = nullptr; }),
                                  FadeTo::create(0.45f, 0), RemoveSelf::create()}));
}

void MainLayerBase::hidePrompt() {
    Node* bubble = std::exchange(prompt, nullptr);
    if (!bubble) return;
    bubble->stopActions();
    bubble->run(Sequence::create({FadeTo::create(0.45f, 0), RemoveSelf::create()}));
}

void MainLayerBase::playRewardNumAnim(int number, const Vec2& position) {
    auto* label = LMLabelSpriteFrame::create("+" + std::to_string(number), "BuildMainLayer/PigNum/");
    label->setAnchor({0.5f, 0.5f});
    label->setPosition(position);
    label->setCascadesOpacity(true);
    label->setOpacity(0);
    label->setScale(0);
    addChild(label, 2);
    auto* fade = Sequence::create({FadeTo::create(0.15f, 255), Delay::create(0.55f), FadeTo::create(0.3f, 0)});
    label->run(Sequence::create({Together::create({ScaleTo::create(0.3f, 0.8f), FadeTo::create(0.3f, 180)}),
                                 Together::create({MoveBy::create(1, px(0, 160)), fade}), RemoveSelf::create()}));
}

void MainLayerBase::playPiggyBankJewelCollectAnim() {
    const PiggyBankData* pig = DataManager::currentUser()->getPiggyBankData();
    if (!buttons || pig->isSynedItem()) return;
    const Vec2 offset = px(-450, -20) * DeviceUtil::getMainButtonScaleForPad();
    playRewardNumAnim(pig->getCollectedNum() - pig->getCollectedNumDisplayItem(),
                      toLocal(buttons->getPiggyButtonPosInWorld()) + offset);
}

// The vehicle of the race appears beside the race button and jumps onto it.
void MainLayerBase::playRaceChallengeCollectAnim() {
    RaceChallengeButton* button = buttons ? buttons->getRaceChallengeButton() : nullptr;
    if (!button) return;
    RaceChallenge* race = DataManager::currentUser()->getRaceChallenge();
    const float s = DeviceUtil::getMainButtonScaleForPad();
    const Vec2 target = toLocal(button->getWorldIconPosition());
    const bool airship = race->getRaceChallengeType() == kRaceAirship;
    Sprite* icon = ScreenUtil::addPicture(this, airship ? "BuildMainLayer/airship.png" : "BuildMainLayer/motor.png",
                                          target + px(350, -10) * s, 2);
    icon->setScale(0.8f * s);
    icon->setOpacity(0);

    const auto squash = [s](float seconds, float x, float y) { return ScaleTo::create(seconds, x * s, y * s); };
    auto* land = Sequence::create({Ease::create(squash(0.1f, 1.05f, 0.95f), Easing::sineOut),
                                   Ease::create(squash(0.07f, 0.95f, 1.05f), Easing::sineIn), squash(0.03f, 1, 1)});
    icon->run(Sequence::create({Delay::create(0.15f),
                                Together::create({FadeTo::create(0.1f, 255), smooth(squash(0.1f, 1.1f, 0.9f))}),
                                smooth(squash(0.1f, 0.92f, 1.08f)), smooth(squash(0.13f, 1.03f, 0.97f)),
                                smooth(squash(0.17f, 1, 1)), Delay::create(0.26f),
                                Together::create({JumpTo::create(0.34f, target, px(158), 1), land}), Hide::create(),
                                Call::create([this, icon] { didCollectRaceChallenge(icon); })}));

    const RacePlayer* you = race->getRaceRound() ? race->getRaceRound()->getRacePlayerYou() : nullptr;
    const int gained = you ? you->getLevels() - you->getLevelsDisplayItem() : 0;
    if (gained >= 1) playRewardNumAnim(gained, target + px(500, -10) * s);
}

void MainLayerBase::didCollectRaceChallenge(Node* icon) {
    icon->removeFromParent();
    const RaceRound* round = DataManager::currentUser()->getRaceChallenge()->getRaceRound();
    if (RacePlayer* you = round ? round->getRacePlayerYou() : nullptr) you->synItem();
    if (RaceChallengeButton* button = buttons ? buttons->getRaceChallengeButton() : nullptr) button->playHitAnim();
}
