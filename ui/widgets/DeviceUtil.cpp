#include "ui/widgets/DeviceUtil.h"

#include <algorithm>
#include <initializer_list>

#include "engine/scene/Director.h"
#include "framework/resolution/Px.h"

using namespace engine;
using namespace lumaro2d;

namespace {
struct Step {
    float below;
    float scale;
};

// The scale of the first step that is above the value; 1 if there is none.
float choose(float value, std::initializer_list<Step> steps) {
    const auto found = std::find_if(steps.begin(), steps.end(), [value](Step step) { return value < step.below; });
    return found == steps.end() ? 1 : found->scale;
}

float getWidth() { return Director::getWindowSize().width; }

float getWidthByHeight() {
    const Size window = Director::getWindowSize();
    return window.width / window.height;
}

float getPortraitScreenRatio() { return LMResolutionManager::sharedInstance()->getPortraitScreenRatio(); }

constexpr float kPhoneRatio = 0.5625f;                  // 9:16
constexpr float kNarrowWindow = 67.0f / 48, kMediumWindow = 73.0f / 48;
}  // namespace

bool DeviceUtil::isScaleForPad() { return getWidth() < 670; }

float DeviceUtil::getMainButtonScaleForPad() { return choose(getWidth(), {{670, 0.8f}}); }
float DeviceUtil::getJewelStoreScaleForPad() { return choose(getWidth(), {{670, 0.82f}, {780, 0.9f}}); }
float DeviceUtil::getDailyBonusScaleForPad() { return choose(getWidth(), {{780, 0.75f}}); }
float DeviceUtil::getAlertScaleForPad() { return choose(getWidth(), {{780, 0.85f}}); }
float DeviceUtil::getRoomSelectAlertScaleForPad() { return choose(getWidth(), {{780, 0.81f}}); }
float DeviceUtil::getLivesStoreScaleForPad() { return choose(getWidth(), {{670, 0.79f}, {840, 0.85f}}); }
float DeviceUtil::getPiggyBankHelpScaleForPad() { return choose(getWidth(), {{780, 0.8f}}); }
float DeviceUtil::getPersonalAdsScale() { return choose(getWidth(), {{670, 0.76f}, {750, 0.85f}, {830, 0.93f}}); }

float DeviceUtil::getScenarioScale() {
    return std::clamp(1 - 1.4933332f * (getPortraitScreenRatio() - kPhoneRatio), 0.72f, 1.0f);
}

float DeviceUtil::getBuildRoomLayerScale() {
    return getPortraitScreenRatio() > kPhoneRatio ? getWidth() / px(2880) : 1;
}

float DeviceUtil::getGameLayerScale() {
    return choose(getWidthByHeight(), {{kNarrowWindow, 0.8f}, {kMediumWindow, 0.88f}});
}

float DeviceUtil::getGameLayerUIScale() {
    return choose(getWidthByHeight(), {{kNarrowWindow, 0.75f}, {kMediumWindow, 0.83f}});
}

float DeviceUtil::getScrewGameLayerScale() { return getGameLayerUIScale(); }
