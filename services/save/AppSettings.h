#pragma once

#include "framework/archive/LMCoding.h"
#include "framework/localisation/LMLanguageType.h"

// The switches of the settings dialog and the language that the player chose.
class AppSettings : public lumaro2d::LMCoding {
public:
    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;

    bool getIsBackgroundSoundOn() const { return backgroundSoundOn; }
    bool getIsEffectSoundOn() const { return effectSoundOn; }
    bool getIsNotificationOn() const { return notificationOn; }
    void setIsBackgroundSoundOn(bool on);
    void setIsEffectSoundOn(bool on);
    void setIsNotificationOn(bool on);

    // `None` until the player has chosen a language.
    lumaro2d::LMLanguageType getLanguageSetting() const { return language; }
    void setLanguageSetting(lumaro2d::LMLanguageType type);

private:
    bool backgroundSoundOn = true;
    bool effectSoundOn = true;
    bool notificationOn = true;
    lumaro2d::LMLanguageType language = lumaro2d::LMLanguageType::None;
};
