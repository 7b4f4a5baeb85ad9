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
    const Size window = Director::getWindowSize();
    const float scale = getContainerScale();        // the title and the last line are divided by it to stay unscaled
    addTitle("RouletteAlert.How", 120 / scale, Vec2(0, window.height / 2 - px(196)) / scale);
    if (DataManager::currentUser()->getRaceChallenge()->getRaceChallengeType() == kRaceAirship) {
        addFigure(UISpineFileID::AirshipHelpAni, "AirshipHelpAni", px(0, -90));
    } else {
        addFigure(UISpineFileID::MotorHelpAni, "MotorHelpAni", px(0, -90));
    }
    addLevelBadge(px(-2, 116), 0.5f);               // appears together with its card in the animation

    const TextSizes sizes{60, {{{Russian, Portuguese, Spanish, Italian}, 55}, {{German, French}, 50},
                               {{Japanese, Korean, Turkish}, 58}, {Vietnamese, 49}}};
    addCaption("RaceChallengeText.Competing", sizes, px(-844.5f, -300), 0.233f, px(670));
    addCaption("RaceChallengeText.Progress", sizes, px(0, -300), 0.566f, px(670));
    addCaption("RaceChallengeText.Reach", sizes, px(846, -300), 0.9f, px(670));

    const TextLook look{{255, 222, 68}, {201, 91, 11}, 4};
    auto* finish = ScreenUtil::addText(containerNode, "RaceChallengeText.Finish", 60 / scale, look, px(0, -615) / scale,
                                       window.width * 0.8f / scale);
    addEntrance([finish] { Entrance::fadeIn(finish, 0.8f); });
}
