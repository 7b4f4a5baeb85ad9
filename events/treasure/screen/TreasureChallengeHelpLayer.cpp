#include "events/treasure/screen/TreasureChallengeHelpLayer.h"

#include "engine/scene/Director.h"
#include "framework/resolution/Px.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

TreasureChallengeHelpLayer* TreasureChallengeHelpLayer::create() { return createRef<TreasureChallengeHelpLayer>(); }

void TreasureChallengeHelpLayer::build() {
    addTitle("TreasureChallengeText.Magic", {134, {{{SimpleChinese, TraditionalChinese, Japanese, Korean, Vietnamese, German}, 130}}},
             px(146));
    auto* subtitle = ScreenUtil::addText(containerNode, "CupChallengeText.Upgrade", {59, {{{Russian, German, Japanese}, 54}}},
                                         TextLook{{255, 255, 255}}, px(0, 450), Director::getWindowSize().width * 0.8f);
    addEntrance([subtitle] { Entrance::fadeIn(subtitle, 0.3f, 0.16f); });
    addFigure(UISpineFileID::DungeonQuestHelpAni, "Show", {0, 0});
    addLevelBadge(px(-882, -48));

    const TextSizes sizes{68, {{{Russian, Portuguese, Spanish}, 63}, {Turkish, 62}, {German, 58},
                               {{Korean, Vietnamese}, 57}, {French, 51}, {Japanese, 50}}};
    addCaption("CupChallengeText.Beat", sizes, px(-894, -355), 0.233f, px(800));
    addCaption("CupChallengeText.Collect", sizes, px(2, -355), 0.566f, px(800));
    addCaption("CupChallengeText.Claim", sizes, px(906, -355), 0.9f, px(800));
}
