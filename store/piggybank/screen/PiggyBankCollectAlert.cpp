#include "store/piggybank/screen/PiggyBankCollectAlert.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "framework/resolution/Px.h"
#include "level/model/data/GameData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "store/piggybank/PiggyBankData.h"
#include "store/piggybank/screen/PiggyBankJewelBubble.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"

using namespace engine;

static PiggyBankData* getPiggy() { return DataManager::currentUser()->getPiggyBankData(); }

PiggyBankCollectAlert* PiggyBankCollectAlert::create(GameData* data) {
    return createAlert<PiggyBankCollectAlert>(data);
}

PiggyBankCollectAlert::PiggyBankCollectAlert(GameData* data)
    : AlertBase("", {"AlertLayer/Pig/PiggyBankCollectAlert"}), before(getPiggy()->getCollectedNum()) {
    fillsWindow = true;
    closeWhenTouchOutside = false;
    showSound = kSoundNone;
    if (!data) return;
    jewels = data->getJewel();
    getPiggy()->collectJewel(jewels);
    getPiggy()->save(true);
}

void PiggyBankCollectAlert::build() {
    const Vec2 centre = containerNode->getContentSize().getMiddle();
    pig = addAnimation(UISpineFileID::WinPigAni, "Collect", false, centre);
    pig->setSkin("Pig" + std::to_string(getPiggy()->getPiggyStage()));

    bubble = PiggyBankJewelBubble::create(PiggyBankJewelBubble::kPiggyBubbleCollect, before,
                                          getPiggy()->getCurrentCollectMaxNum());
    bubble->setAnchor({0.74f, 0.05f});
    bubble->setPosition(centre + px(-326.72f, 303.8f));
    containerNode->addChild(bubble);

    // What the level was worth, even when the bank had no more room.
    const std::string plus = "+" + std::to_string(jewels * getPiggy()->getCurrentPiggyRate());
    plusLabel = lumaro2d::LMLabelSpriteFrame::create(plus, "PiggyBankCollectAlert/Num/");
    plusLabel->setAnchor({0, 0.5f});
    plusLabel->setPosition(centre + px(914, -13.5f));
    plusLabel->setCascadesOpacity(true);
    containerNode->addChild(plusLabel);
}

// Movement

float PiggyBankCollectAlert::playEntrance(Animation) {
    struct Clip {
        const char* name;
        float seconds, bubble;
    };
    const bool wasFull = before >= getPiggy()->getCurrentCollectMaxNum();
    const Clip clip = wasFull ? Clip{"Overmax", 2.33f, 1.13f}
                    : getPiggy()->isFull() ? Clip{"CollectFull", 2.67f, 1.46f} : Clip{"Collect", 2, 0.8f};
    length = clip.seconds;
    fadeShadowIn(0.5f);
    pig->play(clip.name, false);
    movePlusLabel();
    moveBubble(clip.bubble);
    return 1;
}

void PiggyBankCollectAlert::movePlusLabel() {
    const Vec2 place = plusLabel->getPosition();
    const auto move = [&](float seconds, float height) {
        return Ease::create(MoveTo::create(seconds, place + px(0, height)), Easing::sineInOut);
    };
    plusLabel->setOpacity(0);
    plusLabel->run(Sequence::create({move(0.16f, 50), Together::create({move(0.3f, -12), FadeTo::create(0.3f, 255)}),
                                     move(0.27f, 0), Delay::create(0.47f),
                                     Together::create({move(0.4f, 140), FadeTo::create(0.4f, 0)})}));
}

void PiggyBankCollectAlert::moveBubble(float seconds) {
    const Vec2 place = bubble->getPosition();
    const auto grow = [&](float time, const Vec2& end, float scale) {
        return Together::create({Ease::create(MoveTo::create(time, end), Easing::sineInOut),
                                 Ease::create(ScaleTo::create(time, scale), Easing::sineInOut)});
    };
    bubble->setPosition(place + px(81, -18));
    bubble->setScale(0.3f);
    bubble->setOpacity(0);
    bubble->run(Sequence::create(
        {Delay::create(0.4f), Together::create({grow(0.23f, place + px(1.2f, 6), 1.05f), FadeTo::create(0.23f, 255)}),
         grow(0.27f, place, 1), Delay::create(seconds), FadeTo::create(0.33f, 0)}));
}

void PiggyBankCollectAlert::didShow() {
    AlertBase::didShow();
    bubble->startUpdateJewels(getPiggy()->getCollectedNum());
    SoundManager::playEffect(kSoundCoin);
    schedule("jewels", 0.08f, [this](float) { playJewelEffect(); }, 6);
    callAfter(std::max(length - 0.8f, 0.8f), [this] { dismiss(); });
}

void PiggyBankCollectAlert::playJewelEffect() { SoundManager::playEffect(kSoundCoin, true); }

// The pig, the bubble and the label have faded out by now, so only the shadow is left.
float PiggyBankCollectAlert::playExit(Animation) {
    fadeShadowOut(0.1f);
    return 0.1f;
}
