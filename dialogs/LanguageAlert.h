#pragma once

#include <map>

#include "framework/localisation/LMLanguageType.h"
#include "ui/dialogs/AlertBase.h"

namespace lumaro2d {
class LMScrollLayer;
class LMScrollMenu;
}

// All languages of the game, each by its own name. A tap changes the language at once, on everything that is open.
class LanguageAlert : public AlertBase {
public:
    static LanguageAlert* create() { return createAlert<LanguageAlert>(); }
    LanguageAlert();

    void closeAction(engine::Ref* sender) override;     // also rebuilds the settings behind it

protected:
    void build() override;

private:
    void addLanguage(lumaro2d::LMLanguageType language, const engine::Vec2& position);
    void addMark(lumaro2d::LMLanguageType language, const engine::Vec2& position);
    void chooseAction(lumaro2d::LMLanguageType language);
    void showChoice();

    // Every language has a button and a mark. The current language shows its mark, all others show their buttons.
    std::map<lumaro2d::LMLanguageType, ScaleMenuItem*> languageButtons;
    std::map<lumaro2d::LMLanguageType, engine::Sprite*> chosenMarks;

    // Children.
    lumaro2d::LMScrollLayer* list = nullptr;
    lumaro2d::LMScrollMenu* buttons = nullptr;
};
