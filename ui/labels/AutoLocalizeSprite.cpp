#include "ui/labels/AutoLocalizeSprite.h"

#include "engine/sprites/Sprite.h"
#include "engine/sprites/SpriteFrame.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "framework/events/LMEventCenter.h"
#include "framework/localisation/LMLocalizedFile.h"
#include "ui/labels/LanguageChange.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

static std::string localize(const std::string& name) {
    return LMLocalizedFile::sharedInstance()->getLocalizedFile(name, false);
}

AutoLocalizeSprite* AutoLocalizeSprite::create(const std::string& fileName) {
    return createRef<AutoLocalizeSprite>(fileName);
}

AutoLocalizeSprite* AutoLocalizeSprite::createWithSpriteFrameName(const std::string& frameName) {
    auto* node = new AutoLocalizeSprite;
    return finishCreate(node, node->initWithSpriteFrameName(frameName));
}

bool AutoLocalizeSprite::init(const std::string& name) {
    fileName = name;
    show(SpriteUtil::create(localize(name)));
    return true;
}

bool AutoLocalizeSprite::initWithSpriteFrameName(const std::string& name) {
    frameName = name;
    show(SpriteUtil::createWithSpriteFrameName(localize(name)));
    return true;
}

void AutoLocalizeSprite::show(Sprite* picture) {
    sprite = picture;
    addChild(picture);
    fitToPicture();
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
}

void AutoLocalizeSprite::fitToPicture() {
    const Size size = sprite->getContentSize();
    setContentSize(size);
    sprite->setPosition(size.getMiddle());
}

void AutoLocalizeSprite::onEnter() {
    Node::onEnter();
    refreshUIWhenLanguageChanged(nullptr);
    LMEventCenter::sharedInstance()->addListener(kNotificationChangeLanguage, this,
                                                 [this](LMEvent* event) { refreshUIWhenLanguageChanged(event); });
}

void AutoLocalizeSprite::onExit() {
    Node::onExit();
    LMEventCenter::sharedInstance()->removeListener(this);
}

void AutoLocalizeSprite::refreshUIWhenLanguageChanged(LMEvent*) {
    if (!sprite) return;
    if (!fileName.empty()) sprite->setTexture(localize(fileName));
    if (!frameName.empty()) sprite->setSpriteFrame(SpriteFrameCache::getFrame(localize(frameName)));
    fitToPicture();
}
