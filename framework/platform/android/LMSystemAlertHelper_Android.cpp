#include "framework/platform/android/LMSystemAlertHelper_Android.h"

#include <string>
#include <vector>

#include "engine/base/Map.h"
#include "engine/platform/GameThread.h"
#include "engine/platform/JavaBridge.h"
#include "framework/platform/LMSystemAlert.h"

using namespace engine;

namespace lumaro2d {

namespace {
int nextId = 0;

// The alerts that wait for an answer, by id. Never destroyed: when the process ends, the objects that their callbacks
// use are gone already.
Map<int, LMSystemAlert*>& shownAlerts() {
    static auto* alerts = new Map<int, LMSystemAlert*>;
    return *alerts;
}
}  // namespace

void LMSystemAlertHelper_Android::showAlert(LMSystemAlert* alert) {
    if (!alert) return;
    const int id = nextId++;
    shownAlerts().set(id, alert);

    std::vector<std::string> titles;
    for (const LMSystemAlertButton* button : alert->getButtons()) titles.push_back(button->getTitle());
    const bool isShown = JavaBridge::tryCall("Lumaro2D/Utility/LMSystemAlertHelper", "showAlert", id,
                                             alert->getTitle(), alert->getMessage(), titles);
    if (!isShown) shownAlerts().remove(id);     // no answer will come
}

void LMSystemAlertHelper_Android::alertCallback(int alertId, int buttonIndex) {
    const RefPtr<LMSystemAlert> alert = shownAlerts().at(alertId);
    if (!alert) return;
    shownAlerts().remove(alertId);
    if (LMSystemAlertButton* button = alert->getButton(buttonIndex)) button->callback(alert, button);
}

}  // namespace lumaro2d

extern "C" JNIEXPORT void JNICALL
Java_Lumaro2D_Utility_LMSystemAlertHelper_jniAlertCallback(JNIEnv*, jclass, jint alertId, jint buttonIndex) {
    GameThread::runOrThrow([&] { lumaro2d::LMSystemAlertHelper_Android::alertCallback(alertId, buttonIndex); });
}
