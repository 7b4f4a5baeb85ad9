#include "race/screen/RaceChallengeHelpLayer.h"

#include "engine/scene/Director.h"
#include "framework/resolution/Px.h"
#include "race/RaceChallenge.h"
#include "race/RaceTypes.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

RaceChallengeHelpLayer* RaceChallengeHelpLayer::create() { return createRef<RaceChallengeHelpLayer>(); }

void RaceChallengeHelpLayer::build() {
    addTitle("RouletteAlert.How", 120, px(196));
    if (DataManager::currentUser()->getRaceChallenge()->getRaceChallengeType() == kRaceAirship) {
        addFigure(UISpineFileID::AirshipHelpAni, "AirshipHelpAni", px(0, -90));
    } else {
        addFigure(UISpineFileID::MotorHelpAni, "MotorHelpAni", px(0, -90));
    }
    Node* badge = addLevelBadge(px(-2, 116));
    badge->setRotation(0);
    addEntrance([=, this] {
        popUp(badge, 0.5f);                         // together with its card
        badge->setScaleY(1);                        // it unfolds sideways
    });

    const TextSizes sizes{60, {{{Russian, Portuguese, Spanish, Italian}, 55}, {{German, French}, 50},
                               {{Japanese, Korean, Turkish}, 58}, {Vietnamese, 49}}};
    addCaption("RaceChallengeText.Competing", sizes, px(-844.5f, -300), 0.233f, px(670));
    addCaption("RaceChallengeText.Progress", sizes, px(0, -300), 0.566f, px(670));
    addCaption("RaceChallengeText.Reach", sizes, px(846, -300), 0.9f, px(670));

    const TextLook look{{255, 222, 68}, {201, 91, 11}, 4};
    auto* finish = ScreenUtil::addText(containerNode, "RaceChallengeText.Finish", 60, look, px(0, -615),
                                       Director::getWindowSize().width * 0.8f);
    addEntrance([finish] { Entrance::fadeIn(finish, 0.8f); });
    addTapHint(65, px(73));
}
