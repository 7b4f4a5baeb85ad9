#include "dialogs/LevelComingAlert.h"

#include "engine/render/TextureCache.h"
#include "engine/sprites/Sprite.h"
#include "framework/BuildSettings.h"
#include "framework/platform/LMAppHelper.h"
#include "framework/resolution/Px.h"
#include "services/sound/SoundManager.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

static constexpr const char* kPicture = "AlertLayer/Other/level_coming.webp";

LevelComingAlert::LevelComingAlert(bool newVersion)
    : AlertBase("AlertBG/BeginLevelAlertBG1.webp"), newVersion(newVersion) {}

void LevelComingAlert::unloadResources() {
    AlertBase::unloadResources();
    TextureCache::remove(kPicture);
}

void LevelComingAlert::build() {
    const float x = middle();
    addTitle(newVersion ? "ComingSoonText.LevelTitle" : "Common.ComingSoon",
             {90, {{Thai, 100}, {{French, Japanese, Vietnamese}, 86}}}, {x, px(1155)});
    addCloseButton(px(1560, 1115));

    Sprite* picture = SpriteUtil::create(kPicture);
    picture->setPosition({x, px(615)});
    containerNode->addChild(picture);

    const Vec2 textPlace(x, px(318)), buttonPlace(x, px(50));
    const TextBounds bounds(px(1280), px(210));
    if (newVersion) {
        addText("ComingSoonText.LevelUpdate",
                {72, {{{SimpleChinese, TraditionalChinese, French, Korean, Vietnamese, Turkish}, 68},
                      {Thai, 60}, {Russian, 52}, {Japanese, 46}}},
                TextEffect::Golden, textPlace, bounds);
        addButton("AlertBase/btn_green.png", "ComingSoonText.Update",
                  {110, {{{SimpleChinese, TraditionalChinese, Russian, French, Vietnamese, Japanese}, 100},
                         {German, 94}}},
                  TextEffect::GreenButton, buttonPlace, [this](Ref*) { updateAction(); });
    } else {
        addText("ComingSoonText.LevelContent",
                {72, {{{SimpleChinese, TraditionalChinese, Japanese, Vietnamese}, 68}}}, TextEffect::Golden, textPlace,
                bounds);
        addButton("AlertBase/btn_green.png", "Common.Button.Continue",
                  {110, {{{SimpleChinese, TraditionalChinese, German, Vietnamese}, 100}, {Russian, 94}}},
                  TextEffect::GreenButton, buttonPlace, getCloseCallback());
    }
}

void LevelComingAlert::updateAction() {
    SoundManager::playButtonEffect();
    lumaro2d::LMAppHelper::showStore(kAppID, "");
}
