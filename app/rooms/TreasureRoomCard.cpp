#include "app/rooms/TreasureRoomCard.h"

#include "app/buttons/CaptionButton.h"
#include "engine/sprites/Sprite.h"
#include "engine/text/Label.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/labels/TreasureCountdown.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;

TreasureRoomCard* TreasureRoomCard::create(const TapCallback& callback) { return createRef<TreasureRoomCard>(callback); }

bool TreasureRoomCard::init(const TapCallback& callback) {
    if (!RoomCardBase::init(callback)) return false;
    TreasureChallenge* challenge = DataManager::currentUser()->getTreasureChallenge();
    addTitle("TreasureChallengeText.Magic");
    if (challenge->isOpen()) addEnterButton();
    else addTapArea();
    if (challenge->isOpen() || challenge->isChanceToJoin()) addCountdown();
    return true;
}

void TreasureRoomCard::addCountdown() {
    Sprite* plate = ScreenUtil::addPicture(this, "RoomSelectAlert/time_bg.png", {getContentSize().width / 2, px(936)}, 1);
    const double end = DataManager::currentUser()->getTreasureChallenge()->getEndDate();
    auto* countdown = TreasureCountdown::create(end, px(48), px(260), [](Label* text) { text->setTextColor(kPlateText); });
    countdown->setAnchor({0.5f, 0.5f});
    countdown->setPosition(px(239, 57));
    plate->addChild(countdown);
    countdown->startUpdateTime();
}
