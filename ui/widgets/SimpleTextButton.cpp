#include "ui/widgets/SimpleTextButton.h"

#include "engine/render/ProgramCache.h"
#include "engine/sprites/Sprite.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

// The words stand a little above the middle, since the picture's lower edge is thicker.
static Sprite* createPicture(const std::string& frameName, AutoLocalizeLabel* label) {
    Sprite* picture = SpriteUtil::createWithSpriteFrameName(frameName);
    picture->setCascadesOpacity(true);
    const Size size = picture->getContentSize();
    if (!label) return picture;
    label->setPosition({size.width * 0.5f, size.height * 0.538f});
    picture->addChild(label);
    return picture;
}

SimpleTextButton* SimpleTextButton::createWithLocalizationTTF(const std::string& frameName, const std::string& textKey,
                                                              LanguageFitNumber* fontSize, const Callback& callback,
                                                              bool idle) {
    auto* button = new SimpleTextButton;
    return finishCreate(button, button->initWithLocalizationTTF(frameName, textKey, fontSize, callback, idle));
}

SimpleTextButton* SimpleTextButton::createWithStringTTF(const std::string& frameName, const std::string& text,
                                                        LanguageFitNumber* fontSize, const Callback& callback,
                                                        bool idle) {
    auto* button = new SimpleTextButton;
    return finishCreate(button, button->initWithStringTTF(frameName, text, fontSize, callback, idle));
}

bool SimpleTextButton::initWithLocalizationTTF(const std::string& frameName, const std::string& textKey,
                                               LanguageFitNumber* fontSize, const Callback& callback, bool idle) {
    return initWithLabels(frameName, callback, idle, [&] {
        return AutoLocalizeLabel::createWithLocalizationTTF(textKey, fontSize, TextEffect::GreenButton);
    });
}

bool SimpleTextButton::initWithStringTTF(const std::string& frameName, const std::string& text,
                                         LanguageFitNumber* fontSize, const Callback& callback, bool idle) {
    return initWithLabels(frameName, callback, idle, [&] {
        return AutoLocalizeLabel::createWithStringTTF(text, fontSize, TextEffect::GreenButton);
    });
}

template <class CreateLabel>
bool SimpleTextButton::initWithLabels(const std::string& frameName, const Callback& callback, bool idle,
                                      CreateLabel createLabel) {
    AutoLocalizeLabel* greyLabel = createLabel();
    Sprite* disabled = createPicture(frameName, greyLabel);
    for (Node* grey : {static_cast<Node*>(disabled), static_cast<Node*>(greyLabel)}) {
        if (grey) grey->setProgram(ProgramCache::get(ProgramCache::kSpriteGrey));
    }
    return init(createPicture(frameName, createLabel()), createPicture(frameName, createLabel()), disabled, callback,
                idle);
}
