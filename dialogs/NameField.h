#pragma once

#include "engine/scene/Node.h"
#include "engine/text/TextFieldDelegate.h"

namespace engine {
class TextField;
}

// A text field with the player's name. The name is stored as soon as the player has finished typing, without emoji.
class NameField : public engine::Node, private engine::TextFieldDelegate {
public:
    static NameField* create(const engine::Size& size);

    using engine::Node::init;
    bool init(const engine::Size& size);

    void open();                                    // opens the keyboard
    void refresh();                                 // shows the stored name

    // Still true during the tap that ends the typing, so that this tap closes no dialog.
    bool isEditing() const { return nameEditing; }

private:
    void editBoxEditingDidBegin(engine::TextField* field) override;
    void editBoxEditingDidEndWithAction(engine::TextField* field, int action) override;
    void editBoxReturn(engine::TextField* field) override;

    engine::TextField* nameEditBox = nullptr;       // a child
    bool nameEditing = false;
};
