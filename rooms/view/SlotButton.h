#pragma once

#include "ui/widgets/ScaleMenuItem.h"

// The button of a place for furniture. Hidden ones stay in their menu until they are needed again.
class SlotButton : public ScaleMenuItem {
public:
    static SlotButton* create(engine::Node* normal, engine::Node* selected, const Callback& callback);

    virtual bool getIsShow() const { return shown; }        // true at first
    void show(bool animated);
    void hide(bool animated);

private:
    bool shown = true;
};
