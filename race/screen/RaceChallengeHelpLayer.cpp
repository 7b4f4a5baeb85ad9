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
    addLevelBadge(px(-2, 116), 0.5f)->setPerfectDimension(pxSize(450, 260));    // appears together with its card

    const TextSizes sizes{60, {{{Russian, Portuguese, Spanish, Italian}, 55}, {{German, French}, 50},
                               {{Japanese, Korean, Turkish}, 58}, {Vietnamese, 49}}};
    addCaption("RaceChallengeText.Competing", sizes, px(-844.5f, -300), 0.233f, px(670));
    addCaption("RaceChallengeText.Progress", sizes, px(0, -300), 0.566f, px(670));
    addCaption("RaceChallengeText.Reach", sizes, px(846, -300), 0.9f, px(670));

    const TextLook look{{255, 222, 68}, {201, 91, 11}, 4};
    const float scale = getContainerScale();        // what is divided by it stays unscaled
    auto* finish = ScreenUtil::addText(containerNode, "RaceChallengeText.Finish", 60 / scale, look, px(0, -615) / scale,
                                       Director::getWindowSize().width * 0.8f / scale);
    addEntrance([finish] { Entrance::fadeIn(finish, 0.8f); });
}
