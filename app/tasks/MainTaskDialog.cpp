#include "app/tasks/MainTaskDialog.h"

#include "app/mainscreen/MainLayerBase.h"
#include "ui/dialogs/AlertBase.h"

using namespace engine;
using namespace lumaro2d;

MainTaskDialog::~MainTaskDialog() { releaseDialog(); }

void MainTaskDialog::clear() { releaseDialog(); }

void MainTaskDialog::releaseDialog() {
    if (!dialog) return;
    dialog->willDismissCallback = nullptr;
    dialog->didShowCallback = nullptr;
    dialog->didDismissCallback = nullptr;
    dialog = nullptr;
}

bool MainTaskDialog::open(LMAlertBase* next, std::optional<LMAlertBase::Animation> animation) {
    releaseDialog();
    if (layer && next) {
        dialog = next;
        dialog->didDismissCallback = [this](LMAlertBase* gone) {
            const auto* alert = dynamic_cast<AlertBase*>(gone);
            if (!alert || !alert->getIsPushBack()) dialogDidDismiss(gone);
        };
        if (animation) next->showInNode(layer, *animation);
        else next->showInNode(layer);
        if (next->getParent()) return true;
    }
    complete();
    return false;
}

void MainTaskDialog::dialogDidDismiss(LMAlertBase*) { complete(); }
