#include "services/save/AppSettings.h"

#include "framework/archive/LMCoder.h"
#include "services/save/ChangeField.h"

using namespace lumaro2d;

void AppSettings::encodeWithCoder(LMCoder* coder) {
    if (!backgroundSoundOn) coder->encodeBoolForKey(false, "a");
    if (!effectSoundOn) coder->encodeBoolForKey(false, "b");
    if (!notificationOn) coder->encodeBoolForKey(false, "c");
    if (language != LMLanguageType::None) coder->encodeIntForKey(int(language), "d");
}

void AppSettings::initWithCoder(LMCoder* coder) {
    backgroundSoundOn = coder->decodeBoolForKey("a", true);
    effectSoundOn = coder->decodeBoolForKey("b", true);
    notificationOn = coder->decodeBoolForKey("c", true);
    language = LMLanguageType(coder->decodeIntForKey("d"));
}

void AppSettings::setIsBackgroundSoundOn(bool on) { changeField(this, backgroundSoundOn, on); }
void AppSettings::setIsEffectSoundOn(bool on) { changeField(this, effectSoundOn, on); }
void AppSettings::setIsNotificationOn(bool on) { changeField(this, notificationOn, on); }
void AppSettings::setLanguageSetting(LMLanguageType type) { changeField(this, language, type); }
