#pragma once

#include <string>

#include "app/startup/AppDelegate.h"
#include "framework/localisation/LMLanguageType.h"

// Shows one screen of the game by itself. The player's records are deleted when the program ends.
class ScreenStage : public AppDelegate {
public:
    // `None` stands for English. At level 0 the player is new.
    ScreenStage(std::string page, lumaro2d::LMLanguageType language, int level);
    ~ScreenStage() override;

    bool onLaunch() override;

    static lumaro2d::LMLanguageType findLanguage(const std::string& name);  // "German"; None for an unknown one
    static std::string getLanguageNames();

protected:
    engine::Scene* createFirstScene() override;

private:
    std::string page;
    lumaro2d::LMLanguageType language;
    int level;
    std::string folder;                             // holds the player's files
};
