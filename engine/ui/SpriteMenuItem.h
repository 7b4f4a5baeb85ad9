#pragma once

#include "engine/ui/MenuItem.h"

namespace engine {

// A menu item with a picture for each state. Pictures are any nodes, labels too; each may be null.
class SpriteMenuItem : public MenuItem {
public:
    static SpriteMenuItem* create(Node* normal, Node* selected, Node* disabled, const Callback& callback);
    bool initWithPictures(Node* normal, Node* selected, Node* disabled, const Callback& callback);

    void setNormalPicture(Node* picture);           // the item takes the picture's size
    void setSelectedPicture(Node* picture);         // without one the normal picture is shown
    void setDisabledPicture(Node* picture);         // without one the normal picture is shown
    Node* getNormalPicture() const { return normal; }

    void onPress() override;
    void onRelease() override;
    void setEnabled(bool on) override;

private:
    void setPicture(RefPtr<Node>& current, Node* picture);
    void showPicture();

    RefPtr<Node> normal, selected, disabled;
};

}  // namespace engine
