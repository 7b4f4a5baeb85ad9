#include "level/scene/dialogs/CollectBubbleNode.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/render/TextureCache.h"
#include "engine/sprites/Sprite.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/resolution/Px.h"
#include "level/model/data/GameData.h"
#include "race/LiveEventData.h"
#include "race/RaceChallenge.h"
#include "race/RaceRound.h"
#include "race/RaceTypes.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/labels/LabelAnimated.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

static bool isRacing(GameData* data) {
    const RaceRound* round = data->getLiveEventData()->getRaceRound();
    return DataManager::currentUser()->getRaceChallenge()->isOpen() && round && !round->isFinished();
}

static constexpr const char* kRolePicture = "Scenario/Role1/6.webp";

CollectBubbleNode* CollectBubbleNode::create(GameData* data) { return createRef<CollectBubbleNode>(data); }

CollectBubbleNode::~CollectBubbleNode() { TextureCache::remove(kRolePicture); }

bool CollectBubbleNode::init(GameData* data) {
    if (!isRacing(data) || !Node::init()) return false;
    cloudSprite = SpriteUtil::createWithSpriteFrameName("OutOfMovesAlert/RaceChallenge/cloud.png");
    const Size size = cloudSprite->getContentSize();
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    cloudSprite->setPosition(size.getMiddle());
    addChild(cloudSprite);
    roleSprite = SpriteUtil::create(kRolePicture);
    roleSprite->setPosition(px(-217, -267));
    roleSprite->setScale(1.18f);
    roleSprite->setFlippedX(true);
    addChild(roleSprite);
    return true;
}

// The figure stands beside the dialog, smaller when the window is narrow. Its picture ends at the waist, so it must not
// end above the window's lower edge.
void CollectBubbleNode::enter() {
    const Rect bounds = roleSprite->getBounds();
    const Vec2 corner = toWorld(bounds.origin) / NodeUtil::getRealScale(this);
    const float outside = std::max(0.0f, -corner.x), below = std::max(0.0f, corner.y);
    const Vec2 place = bounds.origin + Vec2(bounds.size.width, -below);
    roleSprite->setAnchor({1, 0});
    roleSprite->setScale(roleSprite->getScale() * (1 - outside / bounds.size.width));
    cloudSprite->setOpacity(0);
    cloudSprite->run(FadeTo::create(0.3f, 255));
    roleSprite->setPosition(place - px(100, 0));
    roleSprite->setOpacity(0);
    roleSprite->run(FadeTo::create(0.3f, 255));
    roleSprite->run(Ease::create(MoveTo::create(0.5f, place), Easing::backOut));
}

bool CollectBubbleNode::showContent() {
    if (isShowingContent) return true;
    if (isShown) return false;
    isShown = isShowingContent = true;
    showRaceChallenge();
    run(Sequence::create({Delay::create(0.5f), Call::create([this] { isShowingContent = false; })}));
    return true;
}

void CollectBubbleNode::showRaceChallenge() {
    const bool isMotor = DataManager::currentUser()->getRaceChallenge()->getRaceChallengeType() == kRaceMotor;
    const float x = cloudSprite->getContentSize().width / 2 + px(71);
    const std::string words = ScreenUtil::getText(isMotor ? "RaceChallengeText.PlayOnMotor" : "RaceChallengeText.PlayOnAirship");
    if (auto* label = LabelAnimated::createWithLocalizationTTF(words, px(72), px(1142), Label::Align::Centre)) {
        if (LMLanguageManager::currentGameLanguage() == LMLanguageType::SimpleChinese) label->setLineSpacing(px(15));
        label->setNormalTextColor({188, 109, 32});
        label->setRedTextColor({18, 168, 39});
        label->setAnchor({0.5f, 0.5f});
        label->setPosition({x, px(502)});
        cloudSprite->addChild(label);
    }
    const char* vehicle = isMotor ? "OutOfMovesAlert/RaceChallenge/motor.png" : "OutOfMovesAlert/RaceChallenge/airship.png";
    ScreenUtil::addPicture(cloudSprite, vehicle, {x, px(235)});
}
