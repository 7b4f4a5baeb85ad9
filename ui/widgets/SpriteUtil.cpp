#include "ui/widgets/SpriteUtil.h"

#include "engine/sprites/Sprite.h"

using namespace engine;

static Sprite* orEmpty(Sprite* sprite) {
    if (!sprite) return Sprite::create();
    sprite->setCascadesOpacity(true);
    return sprite;
}

Sprite* SpriteUtil::create(const std::string& file) { return orEmpty(file.empty() ? nullptr : Sprite::create(file)); }

Sprite* SpriteUtil::createWithSpriteFrameName(const std::string& name) {
    return orEmpty(name.empty() ? nullptr : Sprite::createWithSpriteFrameName(name));
}
