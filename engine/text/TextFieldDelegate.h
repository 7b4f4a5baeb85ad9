#pragma once

namespace engine {

class TextField;

// Hears what happens to a text field.
class TextFieldDelegate {
public:
    virtual ~TextFieldDelegate() = default;
    virtual void editBoxEditingDidBegin(TextField*) {}
    virtual void editBoxEditingDidEndWithAction(TextField*, int /*action*/) {}     // 0 a touch elsewhere, 1 Return
    virtual void editBoxReturn(TextField* field) = 0;
};

}  // namespace engine
