// What a finished step of the room brings: bonus boxes, scenes of the story, and the next room.

#include <algorithm>
#include <utility>

#include "app/mainscreen/MainButtonLayer.h"
#include "dialogs/RoomComingAlert.h"
#include "engine/actions/Actions.h"
#include "engine/platform/Files.h"
#include "engine/render/ProgramCache.h"
#include "engine/render/ProgramState.h"
#include "engine/scene/Director.h"
#include "engine/sprites/RenderTexture.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/screen/DesignAlert.h"
#include "rooms/screen/NewRoomAlert.h"
#include "rooms/story/ScenarioCfg.h"
#include "rooms/story/screen/ScenarioLayer.h"
#include "rooms/view/BuildRoomLayer.h"
#include "rooms/view/RoomMenu.h"
#include "rooms/view/ShowBoxBonusLayer.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"

using namespace engine;
using namespace lumaro2d;

static constexpr float kRewardsSeconds = 1.35f;     // until the contents of a box have reached their counters

// Bonus boxes

void BuildMainLayer::showBonusBoxAni() {
    const auto& boxes = room->getRoomCfg()->getAllRewards();
    const int threshold = room->getCurrentBonusSlot();
    const auto box = boxes.find(threshold);
    if (box == boxes.end()) return;
    bonusLayer = ShowBoxBonusLayer::create(box->second, threshold == room->getRoomCfg()->getNoConstantSlotCount());
    if (!bonusLayer) return;
    bonusLayer->closedCallback = [this] { claimBuildBonus(); };
    addChild(bonusLayer, 4);
    setButtonEnabled(false);
}

void BuildMainLayer::claimBuildBonus() {
    if (!bonusLayer) return;
    const Vector<Reward*> rewards = bonusLayer->getShownRewards();
    const auto icons = bonusLayer->getRewardIcons();
    bonusLayer = nullptr;
    setButtonEnabled(true);
    const bool isLast = room->getCurrentBonusSlot() == room->getRoomCfg()->getNoConstantSlotCount();
    room->claimCurrentBonus();
    buttons->refreshRoomButtons(room, false);
    for (Reward* reward : rewards) playCollectAni(icons.at(reward), reward);

    const ScenarioID scene = std::exchange(scenarioAfterBonus, kScenarioNone);
    if (scene != kScenarioNone) {
        finishRoomAfterScenario = isLast;
        setButtonEnabled(false);
        callAfter(kRewardsSeconds, [this, scene] { showScenario(scene); });
    } else if (isLast) {
        callAfter(kRewardsSeconds, [this] {
            if (!queueRunning) showRoomFinish();
        });
    }
}

// Scenes

// A scene that isn't configured counts as none.
ScenarioID BuildMainLayer::findScenario() const {
    const RoomCfg* cfg = room->getRoomCfg();
    const int bought = room->getCurrentBuyedSlot(false), all = cfg->getNoConstantSlotCount();
    const auto roundUp = [all](int thirds) { return (thirds * all + 2) / 3; };
    ScenarioID id = kScenarioNone;
    if (room->isRoomFinished()) id = cfg->getEndScenarioID();
    else if (bought == (all + 1) / 2) id = cfg->getMidScenarioID();
    else if (bought == roundUp(1)) id = cfg->getScenarioID33();
    else if (bought == roundUp(2)) id = cfg->getScenarioID66();
    return DataConfig::shareInstance()->getScenarioCfg(id) ? id : kScenarioNone;
}

void BuildMainLayer::showScenario(ScenarioID id) {
    if (scenarioLayer) scenarioLayer->removeFromParent();
    scenarioLayer = ScenarioLayer::create(DataConfig::shareInstance()->getScenarioCfg(id));
    if (!scenarioLayer) {
        callAfter(0, [this, id] {
            if (const auto ended = scenarioDidEndCallback) ended(id);
        });
        return;
    }
    scenarioLayer->scenarioEndCallback = [this](ScenarioID ended) { endScenario(ended); };
    addChild(scenarioLayer, 4);
    scenarioLayer->show(0.3f);
    hideAllButton();
    roomLayer->hideAllSlots(true);
    setButtonEnabled(false);
}

void BuildMainLayer::endScenario(ScenarioID id) {
    scenarioLayer = nullptr;                        // the layer removes itself
    setButtonEnabled(true);
    showButtonsAndSlots();
    if (const auto ended = scenarioDidEndCallback) ended(id);
    if (std::exchange(finishRoomAfterScenario, false)) showRoomFinish();
}

// The next room

void BuildMainLayer::showRoomFinish() {
    if (isAlertDisplay()) return;
    DesignAlert* design = DesignAlert::create(room, true);
    if (!design) return;
    design->didDismissCallback = [this](LMAlertBase*) {
        if (room->getBuildingType() != kStoryBuildingMain) return;
        callAfter(0.01f, [this] {
            const bool isLast = DataManager::currentUser()->getStoryData()->getUnlockedMainRoomID() == room->getID();
            if (isLast) showDialog(RoomComingAlert::create(FirebaseConfig::isNewVersionAvailable(true)));
            else showDialog(NewRoomAlert::create());
        });
    };
    showDialog(design);
}

// A blurred picture of the room as it is now, without its buttons.
void BuildMainLayer::updateRoomBlurLayer() {
    constexpr const char* kBlur = "Blur";
    if (blurLayer) blurLayer->removeFromParent();
    const Size window = Director::getWindowSize();
    RenderTexture* sharp = RenderTexture::create(window);
    blurLayer = RenderTexture::create(window);
    if (!sharp || !blurLayer) return;
    roomLayer->getRoomMenu()->setVisible(false);
    sharp->drawNode(roomLayer);
    roomLayer->getRoomMenu()->setVisible(true);

    if (!ProgramCache::get(kBlur)) {
        ProgramCache::add(
            Program::create(ProgramCache::kWorldVertexSource, Files::readText("Shader/example_Blur.fsh")), kBlur);
    }
    if (ProgramState* state = ProgramState::create(ProgramCache::get(kBlur))) {
        const float scale = Texture::getContentScale();
        state->set("resolution", Vec2(window.width, window.height) * scale);
        state->set("blurRadius", 3.0f);
        state->set("sampleNum", 1.5f);
        sharp->getSprite()->setProgramState(state);
    }
    blurLayer->drawNode(sharp->getSprite());
    addChild(blurLayer, 0);
}
