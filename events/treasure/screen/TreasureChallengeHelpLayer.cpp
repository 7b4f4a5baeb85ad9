#include "events/treasure/screen/TreasureChallengeHelpLayer.h"

#include "engine/actions/Actions.h"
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
    addBadge();

    const TextSizes sizes{68, {{{Russian, Portuguese, Spanish}, 63}, {Turkish, 62}, {German, 58},
                               {{Korean, Vietnamese}, 57}, {French, 51}, {Japanese, 50}}};
    addCaption("CupChallengeText.Beat", sizes, px(-894.5f, -355), 0.233f);
    addCaption("CupChallengeText.Collect", sizes, px(2, -355), 0.566f);
    addCaption("CupChallengeText.Claim", sizes, px(906, -355), 0.9f);
    addTapHint(65, px(73));
}

// The badge comes from the left and goes a little too far.
void TreasureChallengeHelpLayer::addBadge() {
    Node* badge = addLevelBadge(px(-882, -48));
    addEntrance([=, this] {
        const auto move = [this](float seconds, const Vec2& end) {
            return Ease::create(MoveTo::create(seconds, end * figureScale), Easing::sineInOut);
        };
        popUp(badge);
        badge->setPosition(px(-992, -48) * figureScale);
        badge->run(Sequence::create({move(0.23f, px(-859, -41)), move(0.37f, px(-886, -51.5f)),
                                     move(0.26f, px(-882, -48))}));
    });
}
