#pragma once

#include <string>

#include "engine/scene/Layer.h"

namespace engine {

class Label;
class TextFieldDelegate;

// One line of text that the player can edit. It is centred, and scaled down when it is too long. A tap starts the
// editing; Return, a touch elsewhere or leaving the scene ends it.
class TextField : public Layer {
public:
    static TextField* create(const Size& size);

    void setFont(const std::string& fontFile, int size);
    void setTextColor(const Color4& color);
    void setMaxLength(int characters);              // further characters are ignored; 0, the default: no limit
    void setString(const std::string& newText);
    const std::string& getString() const { return text; }

    // The field doesn't own its delegate. Set null before the delegate is destroyed.
    void setDelegate(TextFieldDelegate* newDelegate) { delegate = newDelegate; }

    void open();                                    // starts editing, as a tap on the field does
    void close();

    bool onTouchBegan(Touch* touch, Event* event) override;
    void onTouchEnded(Touch* touch, Event* event) override;
    void onKeyPressed(KeyCode key, Event* event) override;
    void onTextTyped(const std::string& typed, Event* event) override;
    void beforeTouch(Touch* touch) override;
    void onExit() override;

private:
    bool initWithSize(const Size& size);
    void endEditing(int action);

    Label* label = nullptr;                         // a child
    std::string text;
    int maxLength = 0;                              // 0: no limit
    TextFieldDelegate* delegate = nullptr;
    bool editing = false;
};

}  // namespace engine
