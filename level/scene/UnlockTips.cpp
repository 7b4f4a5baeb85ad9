#include "level/scene/UnlockTips.h"

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/config/DataConfig.h"
#include "services/config/PropCfg.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

UnlockTips* UnlockTips::create(BoostID booster) { return createRef<UnlockTips>(booster); }

bool UnlockTips::init(BoostID booster) {
    const PropCfg* cfg = DataConfig::shareInstance()->getPropCfg(booster);
    if (!cfg || !Node::init()) return false;
    // The bubble stands over boosters that are chosen before the level, and beside those that are used in it.
    const bool isChosenBefore = booster <= kBoostDoubleButterfly;
    const char* frame = isChosenBefore ? "PropMenuItem/Alert/bg_tips.png" : "PropMenuItem/Game/bg_tips.png";
    Sprite* bubble = SpriteUtil::createWithSpriteFrameName(frame);
    const Size size = bubble->getContentSize();
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    bubble->setPosition(size.getMiddle());
    addChild(bubble);
    const Vec2 place = isChosenBefore ? Vec2(size.width / 2, px(117)) : Vec2(px(313), size.height / 2 + px(2));
    const TextSizes sizes = isChosenBefore ? TextSizes(56, {{French, 45}, {Spanish, 48}, {Turkish, 44}, {Portuguese, 54}})
                                           : TextSizes(50, {{French, 40}, {Spanish, 43}, {Turkish, 39}, {Portuguese, 48}});
    const std::string words = ScreenUtil::getText("Common.Unlock", {std::to_string(cfg->getUnlockLevel())});
    ScreenUtil::addLiteralText(bubble, words, sizes, TextEffect::Brown, place,
                               {size.width * 0.85f, size.height * 0.6f});
    return true;
}

void UnlockTips::show() {
    setScale(0);
    setOpacity(0);
    run(FadeTo::create(0.2f, 255));
    run(Sequence::create({Ease::create(ScaleTo::create(0.2f, 1), Easing::backOut), Delay::create(3),
                          Call::create([this] { hide(); })}));
}

void UnlockTips::hide() {
    if (isLeaving) return;
    isLeaving = true;
    stopActions();
    setScale(1);
    setOpacity(255);
    run(Sequence::create({Together::create({ScaleTo::create(0.1f, 0.3f), FadeTo::create(0.1f, 0)}), RemoveSelf::create()}));
}
