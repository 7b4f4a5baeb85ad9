#pragma once

#include <optional>

#include "app/mainscreen/MainTaskBase.h"
#include "engine/base/RefPtr.h"
#include "ui/toolkit/LMAlertBase.h"

// A task that opens a dialog and ends when it has gone. A dialog that only makes way for one that it has pushed comes
// back, so that is no end.
class MainTaskDialog : public MainTaskBase {
public:
    using MainTaskBase::MainTaskBase;
    ~MainTaskDialog() override;
    void clear() override;

protected:
    // Null, or a dialog that could not come: the task completes. False then. Without an animation: the dialog's own.
    bool open(lumaro2d::LMAlertBase* next,
              std::optional<lumaro2d::LMAlertBase::Animation> animation = std::nullopt);

    virtual void dialogDidDismiss(lumaro2d::LMAlertBase* gone);     // completes

    // Nobody hears of its end any more.
    void letGo();

    engine::RefPtr<lumaro2d::LMAlertBase> dialog;
};
