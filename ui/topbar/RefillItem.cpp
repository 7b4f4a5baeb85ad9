#include "ui/topbar/RefillItem.h"

#include <algorithm>
#include <cstdint>
#include <cstdio>

#include "engine/actions/Actions.h"
#include "framework/events/LMEventCenter.h"
#include "services/ads/AdManager.h"
#include "services/ads/AdVideoCallback.h"
#include "services/save/DataManager.h"
#include "services/save/RefillData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "ui/labels/LanguageChange.h"

using namespace engine;
using namespace lumaro2d;

static constexpr const char* kCountDown = "countDown";

void RefillItem::startUpdating() {
    if (!isScheduled(kCountDown)) schedule(kCountDown, 1, [this](float dt) { updateCoolTime(dt); });
}

void RefillItem::stopUpdating() { unschedule(kCountDown); }

void RefillItem::updateCoolTime(float) { refresh(); }

std::string RefillItem::getTimeText(double seconds) {
    const int whole = static_cast<int>(std::clamp(seconds, 0.0, 1e9)), minutes = whole / 60;
    char text[32];
    if (minutes >= 60) std::snprintf(text, sizeof text, "%dm%02dm%02d", minutes / 60, minutes % 60, whole % 60);
    else std::snprintf(text, sizeof text, "%02dm%02d", minutes, whole % 60);
    return text;
}

void RefillItem::onEnter() {
    CounterItem::onEnter();
    auto* events = LMEventCenter::sharedInstance();
    events->addListener(kAdVideoCallbackEventDidCache, this, [this](LMEvent* event) { videoDidCache(event); });
    events->addListener(kNotificationChangeLanguage, this, [this](LMEvent* event) { languageChanged(event); });
}

void RefillItem::languageChanged(LMEvent*) { refresh(); }

bool RefillItem::shouldRemindOfVideo() {
    RefillData* record = getRecord();
    return DataManager::currentUser()->getVideoData()->ifShowVideoAD() && !record->isDisplayFull()
        && !record->isDisplayInUnlimited() && getRemainingVideos() > 0 && AdManager::isAdVideoCached(true);
}

// When a video has been loaded, it is offered to players who have nothing left, even by counters without a plus badge.
void RefillItem::videoDidCache(LMEvent*) {
    run(Sequence::create({Delay::create(0.1f), Call::create([this] {
        if (getRecord()->isEmptyReal() && getRemainingVideos() > 0) showVideoReminder();
    })}));
}
