#include "ui/widgets/MotionStreakEx.h"

#include <algorithm>

#include "engine/render/TextureCache.h"
#include "engine/scene/Director.h"
#include "services/config/DataConfig.h"

using namespace engine;

MotionStreakEx* MotionStreakEx::create(float fade, float minSeg, float stroke, const Color3& color,
                                       const std::string& file) {
    return create(fade, minSeg, stroke, color, TextureCache::load(file));
}

MotionStreakEx* MotionStreakEx::create(float fade, float minSeg, float stroke, const Color3& color, Texture* texture) {
    auto* streak = new MotionStreakEx;
    return finishCreate(streak, streak->initWithFadeEx(fade, minSeg, stroke, color, texture));
}

bool MotionStreakEx::initWithFadeEx(float fade, float minSeg, float stroke, const Color3& color,
                                    const std::string& file) {
    return initWithFadeEx(fade, minSeg, stroke, color, TextureCache::load(file));
}

bool MotionStreakEx::initWithFadeEx(float fade, float minSeg, float stroke, const Color3& color, Texture* texture) {
    const double frames = std::max(1 / Director::getFrameInterval(),
                                   static_cast<double>(DataConfig::shareInstance()->getDeviceFPS()));
    return initWithRate(fade, minSeg, stroke, color, texture, static_cast<float>(frames));
}
