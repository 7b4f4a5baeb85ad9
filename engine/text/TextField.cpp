#include "engine/text/TextField.h"

#include "engine/base/Utf8.h"
#include "engine/platform/Window.h"
#include "engine/scene/Event.h"
#include "engine/scene/Touch.h"
#include "engine/text/Label.h"
#include "engine/text/TextFieldDelegate.h"

namespace engine {

namespace {
// How the editing ended: the `action` that the delegate gets.
constexpr int kTouchedElsewhere = 0, kReturned = 1;

std::u32string decode(const std::string& text) {
    std::u32string characters;
    Utf8::decode(text, characters);
    return characters;
}

void showKeyboard(bool on) {
    if (Window* window = Window::getCurrent()) window->setKeyboardVisible(on);
}
}  // namespace

TextField* TextField::create(const Size& size) {
    auto* field = new TextField;
    return finishCreate(field, field->initWithSize(size));
}

bool TextField::initWithSize(const Size& size) {
    if (!Layer::init()) return false;
    setPositionedByAnchor(true);
    setContentSize(size);
    setCascadesOpacity(true);
    setTouchEnabled(true);

    label = new Label(Label::Align::Centre);
    addChild(finishCreate(label, label->init()));
    label->setAnchor({0.5f, 0.5f});
    label->setPosition(size.getMiddle());
    return true;
}

void TextField::setFont(const std::string& fontFile, int size) {
    label->setFontConfig({fontFile, static_cast<float>(size)});
}

void TextField::setTextColor(const Color4& color) { label->setTextColor(color); }

void TextField::setMaxLength(int characters) { maxLength = characters; }

void TextField::setString(const std::string& newText) {
    text = newText;
    label->setString(text);
    const float width = label->getContentSize().width, room = getContentSize().width;
    label->setScale(width > room ? room / width : 1);
}

void TextField::open() {
    if (editing) return;
    editing = true;
    setKeyboardEnabled(true);
    showKeyboard(true);
    if (delegate) delegate->editBoxEditingDidBegin(this);
}

void TextField::close() { endEditing(kTouchedElsewhere); }

void TextField::endEditing(int action) {
    if (!editing) return;
    editing = false;
    setKeyboardEnabled(false);
    showKeyboard(false);
    if (delegate) delegate->editBoxEditingDidEndWithAction(this, action);
}

bool TextField::onTouchBegan(Touch* touch, Event*) {
    return isVisibleInTree() && containsWorldPoint(touch->getLocation());
}

void TextField::onTouchEnded(Touch* touch, Event*) {
    if (containsWorldPoint(touch->getLocation())) open();
}

void TextField::beforeTouch(Touch* touch) {
    if (!containsWorldPoint(touch->getLocation())) endEditing(kTouchedElsewhere);
}

void TextField::onTextTyped(const std::string& typed, Event* event) {
    event->stop();
    std::u32string characters = decode(text);
    for (const char32_t character : decode(typed)) {
        const bool hasRoom = maxLength <= 0 || static_cast<int>(characters.size()) < maxLength;
        if (hasRoom && character >= U' ') characters += character;      // one line, so no breaks
    }
    setString(Utf8::encode(characters));
}

void TextField::onKeyPressed(KeyCode key, Event* event) {
    if (key == KeyCode::Backspace) {
        event->stop();
        std::u32string characters = decode(text);
        if (!characters.empty()) characters.pop_back();
        setString(Utf8::encode(characters));
    } else if (key == KeyCode::Return) {
        event->stop();
        endEditing(kReturned);
        if (delegate) delegate->editBoxReturn(this);
    }
}

void TextField::onExit() {
    Layer::onExit();
    endEditing(kTouchedElsewhere);
}

}  // namespace engine
