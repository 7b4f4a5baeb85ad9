#include "app/tasks/MainTaskDeepLink.h"

#include "app/mainscreen/MainLayerBase.h"

bool MainTaskDeepLink::checkTaskEnable(MainLayerBase*) { return false; }

void MainTaskDeepLink::run() {
    if (layer && (layer->getMainSource() == kSourceStart || layer->getMainSource() == kSourceButton)) {
        layer->checkInAppEventAction(nullptr);
    }
    complete();
}
