#pragma once

#include <string>

#include "ui/labels/LanguageFitNumber.h"
#include "ui/widgets/ScaleMenuItem.h"

// A button with words on a picture, grey while it is disabled.
class SimpleTextButton : public ScaleMenuItem {
public:
    // The first one takes the key of a text and follows the language, the second one shows the text as it is.
    static SimpleTextButton* createWithLocalizationTTF(const std::string& frameName, const std::string& textKey,
                                                       LanguageFitNumber* fontSize, const Callback& callback,
                                                       bool idle = false);
    static SimpleTextButton* createWithStringTTF(const std::string& frameName, const std::string& text,
                                                 LanguageFitNumber* fontSize, const Callback& callback,
                                                 bool idle = false);

    virtual bool initWithLocalizationTTF(const std::string& frameName, const std::string& textKey,
                                         LanguageFitNumber* fontSize, const Callback& callback, bool idle);
    virtual bool initWithStringTTF(const std::string& frameName, const std::string& text, LanguageFitNumber* fontSize,
                                   const Callback& callback, bool idle);

private:
    template <class CreateLabel>
    bool initWithLabels(const std::string& frameName, const Callback& callback, bool idle, CreateLabel createLabel);
};
