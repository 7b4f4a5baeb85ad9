#include "framework/resolution/LMResolutionManager.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/platform/Window.h"
#include "engine/scene/Director.h"
#include "framework/platform/LMDeviceHelper.h"
#include "framework/values/LMNumber.h"

using namespace engine;

namespace lumaro2d {

namespace {
constexpr float kShortSide = 480;               // the design size's short side, on every device
constexpr LMResolutionType kFallbackType = 4;   // for unknown types, and when no screen is supported
constexpr float kSameRatio = 0.002f;

float shortSide(const Size& size) { return std::min(size.width, size.height); }
float longSide(const Size& size) { return std::max(size.width, size.height); }

// The width in landscape, the height in portrait.
float& longSideInOrientation(Size& size) {
    return LMResolutionManager::isLandscapeOrientation() ? size.width : size.height;
}

float ratioInOrientation(const Size& size) {
    return LMResolutionManager::isLandscapeOrientation() ? size.height / size.width : size.width / size.height;
}

bool isSameSize(const Size& a, const Size& b) {
    return LMNumber::isFloatEqual(a.width, b.width) && LMNumber::isFloatEqual(a.height, b.height);
}

float portraitRatio(LMResolutionType type) {
    return LMResolution::getPortraitWidth(type) / LMResolution::getPortraitHeight(type);
}

// Whether `candidate` suits a frame of this width better than `choice`: of two larger widths the smaller one does, of
// two smaller ones the larger, otherwise the nearer.
bool isBetterWidth(float candidate, float choice, float width) {
    if (width < std::min(candidate, choice)) return candidate < choice;
    if (width > std::max(candidate, choice)) return candidate > choice;
    return std::abs(candidate - width) < std::abs(choice - width);
}
}  // namespace

LMResolutionManager* LMResolutionManager::sharedInstance() {
    static auto* shared = new LMResolutionManager;
    return shared;
}

LMResolutionManager::LMResolutionManager() {
    addSupportResolutionType(104);
    addSupportResolutionType(204);
    fitResolution();
}

bool LMResolutionManager::isLandscapeOrientation() {
    const Window* window = Window::getCurrent();
    return window && window->getFrameSize().width > window->getFrameSize().height;
}

LMResolutionType LMResolutionManager::getFitResolutionType(LMResolutionType type) {
    return LMResolution::getDefinition(type) == LMDefinitionType::None ? kFallbackType : type % 100;
}

float LMResolutionManager::getFitContentScale(LMResolutionType type) {
    return LMResolution::getPortraitWidth(type) / kShortSide;
}

float LMResolutionManager::getFitContentScale(LMDefinitionType definition) {
    return LMResolution::getPortraitWidth(definition) / kShortSide;
}

Rect LMResolutionManager::getSafeWinRect() { return LMDeviceHelper::getAnroidSafeAreaRect(); }

float LMResolutionManager::getSafeLeftEdge() { return getSafeWinRect().origin.x; }

float LMResolutionManager::getSafeBottomEdge() { return getSafeWinRect().origin.y; }

float LMResolutionManager::getSafeTopEdge() {
    const Rect safe = getSafeWinRect();
    return std::max(Director::getWindowSize().height - safe.origin.y - safe.size.height, 0.0f);
}

float LMResolutionManager::getSafeRightEdge() {
    const Rect safe = getSafeWinRect();
    return std::max(Director::getWindowSize().width - safe.origin.x - safe.size.width, 0.0f);
}

Size LMResolutionManager::getDesignResolutionSize() const {
    Size size = LMResolution::getSize(fitResolutionType, false);
    if (continuous) {
        const Size frame = getSystemFrameSize();
        longSideInOrientation(size) =
            std::clamp(longSide(frame) * kShortSide / shortSide(frame), getMinLongSide(), getMaxLongSide());
    }
    return size;
}

float LMResolutionManager::getPortraitScreenRatio() const {
    const Size size = getDesignResolutionSize();
    return shortSide(size) / longSide(size);
}

bool LMResolutionManager::isAspectAsNear(LMResolutionType aspect, LMResolutionType other) const {
    const float height = LMResolution::getPortraitHeight(fitResolutionType);
    return std::abs(LMResolution::getPortraitHeight(aspect) - height)
        <= std::abs(LMResolution::getPortraitHeight(other) - height);
}

void LMResolutionManager::setSupportResolutions(const Vector<LMResolution*>& resolutions) {
    supported = resolutions;
    fitResolution();
}

void LMResolutionManager::addSupportResolution(LMResolution* resolution) {
    if (resolution && !isSupportResolution(resolution)) supported.add(resolution);
}

void LMResolutionManager::addSupportResolutionType(LMResolutionType type) {
    addSupportResolution(RefPtr<LMResolution>::adopt(new LMResolution(type)));
}

bool LMResolutionManager::isSupportResolution(const LMResolution* resolution) const {
    return resolution && isSupportResolutionType(resolution->getResolutionType());
}

bool LMResolutionManager::isSupportResolutionType(LMResolutionType type) const {
    return std::any_of(supported.begin(), supported.end(), [type](LMResolution* each) { return *each == type; });
}

void LMResolutionManager::enableContinuousLayout(LMResolutionType min, LMResolutionType max, bool refit) {
    min = getFitResolutionType(min);
    max = getFitResolutionType(max);
    const bool changed = !continuous || min != minAspect || max != maxAspect;
    continuous = true;
    minAspect = min;
    maxAspect = max;
    if (refit && changed) continuousFitResolution();
}

void LMResolutionManager::disableContinuousLayout(bool refit) {
    if (!continuous) return;
    continuous = false;
    if (refit) sparseFitResolution();
}

void LMResolutionManager::enableTestFrameSize(const Size& size) {
    testFrameSize = size;
    fitResolution();
}

Size LMResolutionManager::getSystemFrameSize() const {
    const Window* window = Window::getCurrent();
    Size frame = testFrameSize;
    if (isSameSize(frame, {}) && window) frame = window->getFrameSize();
    return shortSide(frame) > 0 ? frame : LMResolution::getSize(kFallbackType, false);     // no window to fit to
}

Size LMResolutionManager::getContinuousFrameSize() const {
    Size frame = getSystemFrameSize();
    if (!continuous) return frame;

    const float scale = kShortSide / shortSide(frame);
    const float points = longSide(frame) * scale;
    const float allowed = std::clamp(points, getMinLongSide(), getMaxLongSide());
    if (allowed != points) longSideInOrientation(frame) = allowed / scale;
    return frame;
}

float LMResolutionManager::getMinLongSide() const {
    return std::min(LMResolution::getPortraitHeight(minAspect), LMResolution::getPortraitHeight(maxAspect));
}

float LMResolutionManager::getMaxLongSide() const {
    return std::max(LMResolution::getPortraitHeight(minAspect), LMResolution::getPortraitHeight(maxAspect));
}

void LMResolutionManager::fitResolution() {
    if (continuous) continuousFitResolution();
    else sparseFitResolution();
}

void LMResolutionManager::continuousFitResolution() {
    const Size frame = getContinuousFrameSize();
    fitResolution(findClosestAspect(findClosestWidth(shortSide(frame)), shortSide(frame) / longSide(frame)));
}

// The supported screen of the nearest width; of equally near ones the first.
LMResolutionType LMResolutionManager::findClosestWidth(float width) const {
    const auto closest = std::min_element(supported.begin(), supported.end(), [width](auto* a, auto* b) {
        const auto distance = [width](const LMResolution* each) {
            return std::abs(LMResolution::getPortraitWidth(each->getResolutionType()) - width);
        };
        return distance(a) < distance(b);
    });
    return closest == supported.end() ? kFallbackType : (*closest)->getResolutionType();
}

// The screen size with the nearest aspect ratio among those as wide as `start`. `start` wins over equally near ones.
LMResolutionType LMResolutionManager::findClosestAspect(LMResolutionType start, float ratio) const {
    LMResolutionType closest = start;
    for (LMResolutionType type : LMResolution::getResolutions(LMResolution::getDefinition(start))) {
        const float height = LMResolution::getPortraitHeight(getFitResolutionType(type));
        const bool allowed = height >= getMinLongSide() && height <= getMaxLongSide();
        if (allowed && std::abs(portraitRatio(type) - ratio) < std::abs(portraitRatio(closest) - ratio)) closest = type;
    }
    return closest;
}

void LMResolutionManager::sparseFitResolution() {
    Log::write("Warning: We recommend use recommended continuousFitResolution instead of sparseFitResolution!");
    Log::write("Warning: Call enableContinuousLayout to enable continuousFitResolution!");

    const Size frame = getSystemFrameSize();
    std::vector<LMResolution*> candidates;                  // the supported screens whose aspect is nearest
    float best = 0;
    for (LMResolution* resolution : supported) {
        const Size size = resolution->getResolutionSize();
        if (isSameSize(size, frame)) {
            fitResolution(resolution->getResolutionType());
            return;
        }
        const float distance = std::abs(ratioInOrientation(frame) - ratioInOrientation(size));
        if (!candidates.empty() && std::abs(distance - best) <= kSameRatio) {
            candidates.push_back(resolution);
        } else if (candidates.empty() || distance < best) {
            candidates.assign(1, resolution);
            best = distance;
        }
    }
    if (candidates.empty()) {
        Log::write("Warning: Fit Resolution Failed! No Resolution Available!");
        return;
    }

    LMResolution* choice = candidates.front();
    for (LMResolution* candidate : candidates) {
        const float width = candidate->getResolutionWidth();
        if (isBetterWidth(width, choice->getResolutionWidth(), frame.width)) choice = candidate;
    }
    fitResolution(choice->getResolutionType());
}

float LMResolutionManager::fitResolution(LMResolutionType type) {
    resolutionType = type;
    fitResolutionType = getFitResolutionType(type);
    fitContentScale = getFitContentScale(type);
    return fitContentScale;
}

}  // namespace lumaro2d
