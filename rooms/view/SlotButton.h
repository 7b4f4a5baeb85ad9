#pragma once

#include "ui/widgets/ScaleMenuItem.h"

// The button of a slot, which is a place for furniture. A hidden button stays in its menu, to be shown again.
class SlotButton : public ScaleMenuItem {
public:
    static SlotButton* create(engine::Node* normal, engine::Node* selected, const Callback& callback);

    virtual bool getIsShow() const { return shown; }
    void show(bool animated);
    void hide(bool animated);

private:
    bool shown = true;
};
