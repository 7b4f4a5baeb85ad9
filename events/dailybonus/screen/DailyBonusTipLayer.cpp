#include "events/dailybonus/screen/DailyBonusTipLayer.h"

#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/resolution/Px.h"
#include "ui/labels/LabelAnimated.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;

DailyBonusTipLayer* DailyBonusTipLayer::create() { return createRef<DailyBonusTipLayer>(); }

bool DailyBonusTipLayer::init() {
    if (!LMLayerBase::init()) return false;
    setCascadesOpacity(true);
    addChild(ColorLayer::create({0, 0, 0, 178}));
    const Size window = Director::getWindowSize();
    Sprite* bubble = ScreenUtil::addPicture(this, "Guide/text_bg.png", window.getMiddle() + px(206, 0), 2);
    bubble->setCascadesOpacity(true);
    const Size size = bubble->getContentSize();
    ScreenUtil::addPicture(this, "Guide/girl.png", {bubble->getPosition().x - size.width / 2 - px(210), window.height / 2}, 2);
    if (auto* label = LabelAnimated::createWithLocalizationTTF(ScreenUtil::getText("DailyBonus.ComeBack"), px(60), px(1100))) {
        label->setLineSpacing(px(LMLanguageManager::currentGameLanguage() == LMLanguageType::SimpleChinese ? 15 : 5));
        label->setNormalTextColor({188, 109, 32});
        label->setRedTextColor({18, 168, 39});
        label->setAnchor({0, 0.5f});
        label->setPosition({px(126), size.height / 2 + px(5)});
        bubble->addChild(label);
    }
    return true;
}

void DailyBonusTipLayer::show() {
    isMoving = true;
    setTouchEnabled(true);
    enableKeyboard();
    setOpacity(0);
    run(Sequence::create({FadeTo::create(0.2f, 255), Call::create([this] { isMoving = false; })}));
}

void DailyBonusTipLayer::dismiss() {
    if (isMoving) return;
    isMoving = true;
    run(Sequence::create({FadeTo::create(0.2f, 0), RemoveSelf::create()}));
}

bool DailyBonusTipLayer::onTouchBegan(Touch*, Event*) { return true; }

void DailyBonusTipLayer::onTouchEnded(Touch*, Event*) { dismiss(); }

bool DailyBonusTipLayer::onKeyBackAction() {
    dismiss();
    return true;
}
