#include "engine/ui/SpriteMenuItem.h"

namespace engine {

SpriteMenuItem* SpriteMenuItem::create(Node* normal, Node* selected, Node* disabled, const Callback& callback) {
    auto* item = new SpriteMenuItem;
    return finishCreate(item, item->initWithPictures(normal, selected, disabled, callback));
}

bool SpriteMenuItem::initWithPictures(Node* normalPicture, Node* selectedPicture, Node* disabledPicture,
                                      const Callback& callback) {
    if (!MenuItem::init()) return false;
    setCallback(callback);
    setNormalPicture(normalPicture);
    setSelectedPicture(selectedPicture);
    setDisabledPicture(disabledPicture);
    return true;
}

void SpriteMenuItem::setNormalPicture(Node* picture) {
    setPicture(normal, picture);
    if (picture) setContentSize(picture->getContentSize());
}

void SpriteMenuItem::setSelectedPicture(Node* picture) { setPicture(selected, picture); }

void SpriteMenuItem::setDisabledPicture(Node* picture) { setPicture(disabled, picture); }

// The same node may be the picture of several states. It is removed when no state uses it any more.
void SpriteMenuItem::setPicture(RefPtr<Node>& current, Node* picture) {
    if (current == picture) return;
    const RefPtr<Node> old = current;
    current = picture;
    if (old && old != normal && old != selected && old != disabled) old->removeFromParent();
    if (picture && picture->getParent() != this) {
        picture->setAnchor({0, 0});
        picture->setPosition({0, 0});
        addChild(picture);
    }
    showPicture();
}

void SpriteMenuItem::showPicture() {
    Node* shown = normal;
    if (!isEnabled() && disabled) shown = disabled;
    else if (isPressed() && selected) shown = selected;
    for (Node* picture : {normal.get(), selected.get(), disabled.get()}) {
        if (picture) picture->setVisible(picture == shown);
    }
}

void SpriteMenuItem::onPress() {
    MenuItem::onPress();
    showPicture();
}

void SpriteMenuItem::onRelease() {
    MenuItem::onRelease();
    showPicture();
}

void SpriteMenuItem::setEnabled(bool on) {
    MenuItem::setEnabled(on);
    showPicture();
}

}  // namespace engine
