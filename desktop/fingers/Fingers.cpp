#include "desktop/fingers/Fingers.h"

#include <cstdlib>
#include <memory>
#include <typeinfo>

#include <cxxabi.h>

#include "board/candylayer/CandyLayer.h"
#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/HintResult.h"
#include "engine/base/RefPtr.h"
#include "engine/platform/InputQueue.h"
#include "engine/text/TextInterface.h"
#include "engine/ui/Menu.h"
#include "level/model/config/GameKey.h"
#include "level/model/config/TilePos.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GuideLayer.h"
#include "services/config/GuideStepCfg.h"
#include "ui/toolkit/LMLayerBase.h"

using namespace engine;

void Fingers::wait(double seconds) {
    const double frame = Director::getFrameInterval();
    for (int i = 0; i < seconds / frame - 0.01 && !Director::hasEnded(); ++i) {
        Director::step(static_cast<float>(frame));
        if (afterFrame) afterFrame();
    }
}

void Fingers::tap(const Vec2& point) {
    InputQueue::touch(InputQueue::Phase::Began, 0, point);
    wait(0.05);
    InputQueue::touch(InputQueue::Phase::Ended, 0, point);
    wait(pause);
}

void Fingers::tapMiddle() { tap(Director::getWindowSize().getMiddle()); }

void Fingers::drag(const Vec2& from, const Vec2& to, bool isInterrupted) {
    InputQueue::touch(InputQueue::Phase::Began, 0, from);
    wait(0.05);
    for (const float share : {0.2f, 0.6f, 1.0f}) {
        InputQueue::touch(InputQueue::Phase::Moved, 0, from + (to - from) * share);
        wait(0.02);
    }
    InputQueue::touch(isInterrupted ? InputQueue::Phase::Cancelled : InputQueue::Phase::Ended, 0, to);
    wait(pause);
}

void Fingers::pressBack() {
    InputQueue::key(KeyCode::Back, true);
    InputQueue::key(KeyCode::Back, false);
    wait(pause);
}

void Fingers::follow(GuideLayer* guide) {
    GuideStepCfg* step = guide->getCurrentStep();
    if (!step) return tapMiddle();
    const auto ask = [](const auto& place, auto... which) { return place ? place(which...) : Vec2(); };
    const auto getPlace = [&](const TilePos* cell) {
        return ask(guide->cellWorldPos, GameKey::getKey(cell->getRow(), cell->getCol()));
    };
    switch (step->getGuideStepType()) {
        case kGuideSwap: {
            const auto& cells = step->getSwapCandyPos();
            return cells.size() == 2 ? drag(getPlace(cells.at(0)), getPlace(cells.at(1))) : tap(getPlace(cells.at(0)));
        }
        case kGuideChooseBooster: return tap(ask(guide->boosterWorldPos, step->getGuideBoostID()));
        case kGuideUseBooster: return tap(getPlace(step->getAllLightPosArray().at(0).at(0)));
        case kGuideFirstSlot: return tap(ask(guide->firstSlotWorldPos));
        case kGuideCurrentSlot: return tap(ask(guide->currentSlotWorldPos));
        case kGuideChooser: return tap(ask(guide->chooserWorldPos));
        case kGuideSkin: return tap(ask(guide->skinWorldPos, 1));
        case kGuideStartButton: return tap(ask(guide->startButtonWorldPos));
        default: return tapMiddle();
    }
}

// Buttons

std::vector<MenuItem*> Fingers::findButtons(Node* root) {
    const Size window = Director::getWindowSize();
    std::vector<MenuItem*> buttons;
    NodeUtil::TraversalNode(root, [&](Node* node) {
        auto* button = dynamic_cast<MenuItem*>(node);
        const auto* menu = button ? dynamic_cast<Menu*>(button->getParent()) : nullptr;
        if (!menu || !menu->isEnabled() || !button->isEnabled() || !button->isVisibleInTree()) return;
        const Vec2 place = getMiddle(button);
        if (place.x > 0 && place.y > 0 && place.x < window.width && place.y < window.height) buttons.push_back(button);
    });
    return buttons;
}

static bool says(Node* button, const std::string& words) {
    bool found = false;
    NodeUtil::TraversalNode(button, [&](Node* node) {
        const auto* text = dynamic_cast<TextInterface*>(node);
        found = found || (text && text->getString() == words);
    });
    return found;
}

MenuItem* Fingers::findButton(const std::string& words, int number) {
    for (MenuItem* button : findButtons()) {
        if (says(button, words) && --number == 0) return button;
    }
    return nullptr;
}

bool Fingers::tapButton(const std::string& words, int number) {
    for (int i = 0; i < 100 && !findButton(words, number); ++i) wait(0.1);
    const MenuItem* button = findButton(words, number);
    if (button) tap(button);
    return button;
}

// The board

std::vector<Vec2> Fingers::findMove(const GameLayer* level) {
    const CandyLayer* board = level->getPlayingCandyLayer();
    GameData* game = level->getGameData();
    const RefPtr<HintResult> hint(CandyMatchingUtil::getHintElementDatas(
        game, board->getElementsLayerData(), game->getCurrentGamePageData()->getTilesLayerData()));
    std::vector<Vec2> places;
    for (const TilePos* cell : {hint->getStartPos(), hint->getEndPos()}) {
        if (cell) places.push_back(board->toWorld(board->getTilePos(cell->getRow(), cell->getCol())));
    }
    return places;
}

// Screens

std::string Fingers::getClassName(const Node* node) {
    int status = 0;
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(*node).name(), nullptr, nullptr, &status), &std::free);
    return name ? name.get() : "";
}

// Screens are the scene's children or lie on one of them.
std::vector<std::string> Fingers::getScreens() {
    std::vector<std::string> screens;
    const Scene* scene = getScene();
    if (!scene) return screens;
    for (const Node* layer : scene->getChildren()) {
        screens.push_back(getClassName(layer));
        for (const Node* child : layer->getChildren()) {
            if (dynamic_cast<const lumaro2d::LMLayerBase*>(child)) screens.push_back(getClassName(child));
        }
    }
    return screens;
}
