#pragma once

#include <functional>
#include <string>
#include <utility>

#include "engine/base/Vector.h"

namespace lumaro2d {

class LMSystemAlert;

// A button of an alert, with the function that it calls.
class LMSystemAlertButton : public engine::Ref {
public:
    using Callback = std::function<void(LMSystemAlert*, LMSystemAlertButton*)>;

    static LMSystemAlertButton* create(const std::string& title, Callback callback) {
        return engine::finishCreate(new LMSystemAlertButton(title, std::move(callback)), true);
    }

    LMSystemAlertButton(const std::string& title, Callback callback) : title(title), function(std::move(callback)) {}

    const std::string& getTitle() const { return title; }
    void callback(LMSystemAlert* alert, LMSystemAlertButton* button) { if (function) function(alert, button); }

private:
    std::string title;
    Callback function;
};

// An alert box of the platform, with buttons. It is kept alive from `show` until the player has answered.
class LMSystemAlert : public engine::Ref {
public:
    static LMSystemAlert* create(const std::string& title, const std::string& message) {
        return engine::finishCreate(new LMSystemAlert(title, message), true);
    }

    LMSystemAlert(const std::string& title, const std::string& message) : title(title), message(message) {}

    void addButton(const std::string& title, LMSystemAlertButton::Callback callback) {
        addButton(LMSystemAlertButton::create(title, std::move(callback)));
    }
    void addButton(LMSystemAlertButton* button) { if (button) buttons.add(button); }
    void show();

    const std::string& getTitle() const { return title; }
    const std::string& getMessage() const { return message; }
    const engine::Vector<LMSystemAlertButton*>& getButtons() const { return buttons; }
    LMSystemAlertButton* getButton(int index) const { return buttons.at(index); }   // null when there is none

private:
    std::string title, message;
    engine::Vector<LMSystemAlertButton*> buttons;
};

}  // namespace lumaro2d
