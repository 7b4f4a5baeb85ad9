#pragma once

#include <optional>

#include "app/mainscreen/MainTaskBase.h"
#include "engine/base/RefPtr.h"
#include "ui/toolkit/LMAlertBase.h"

// A task that opens a dialog and ends when the dialog closes. If the dialog only closes to show another one and return
// after it (`pushAlert`), the task goes on.
class MainTaskDialog : public MainTaskBase {
public:
    using MainTaskBase::MainTaskBase;
    ~MainTaskDialog() override;
    void clear() override;

protected:
    // Shows a dialog, with its own animation if none is given. If it is null or can't be shown now, the task completes,
    // and the answer is false.
    bool open(lumaro2d::LMAlertBase* next,
              std::optional<lumaro2d::LMAlertBase::Animation> animation = std::nullopt);

    virtual void dialogDidDismiss(lumaro2d::LMAlertBase* gone);     // completes the task

    // Clears the dialog's callbacks, so that its end doesn't complete the task any more.
    void releaseDialog();

    engine::RefPtr<lumaro2d::LMAlertBase> dialog;
};
