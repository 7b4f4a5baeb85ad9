#pragma once

namespace engine {

class TextField;

// Told when the player begins and ends editing a text field.
class TextFieldDelegate {
public:
    virtual ~TextFieldDelegate() = default;
    virtual void editBoxEditingDidBegin(TextField*) {}
    virtual void editBoxEditingDidEndWithAction(TextField*, int /*action*/) {}     // 1: ended by Return, 0: by anything else
    virtual void editBoxReturn(TextField* field) = 0;
};

}  // namespace engine
