#include "services/ads/AdBanner.h"

#include <string_view>

#include "framework/values/LMNumber.h"
#include "services/ads/AdManager.h"
#include "services/ads/android/AdManager_Android.h"
#include "services/jni/GlobalConfig.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"

using namespace lumaro2d;

bool AdBanner::m_isInited = false;
bool AdBanner::m_isBannerEnabled = false;
float AdBanner::m_bannerAdHeight = 0;

void AdBanner::init() {
    m_isInited = true;
    m_isBannerEnabled = !DataManager::sharedAppInfo()->isAdRemoved() && !std::string_view(kAdmobBannerID).empty();
}

bool AdBanner::isBannerEnabled() {
    if (!m_isInited || !AdManager::isInited()) init();
    return m_isBannerEnabled;
}

void AdBanner::showBanner() {
    if (DataManager::sharedAppInfo()->isAdRemoved() || !isBannerEnabled() || AdManager::isAdDisabled()) return;
    AdManager::init();
    AdManager_Android::showBanner();
}

void AdBanner::dismissBanner() { AdManager_Android::dismissBanner(); }
bool AdBanner::isBannerDisplaying() { return AdManager_Android::isBannerDisplaying(); }
float AdBanner::getAdHeight() { return isBannerDisplaying() ? m_bannerAdHeight : 0; }

void AdBanner::setAdHeightInternal(float height) {
    if (height > 0 && !LMNumber::isFloatEqual(height, 0)) m_bannerAdHeight = height;
}
