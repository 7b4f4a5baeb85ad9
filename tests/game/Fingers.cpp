#include "tests/game/Fingers.h"

#include "board/candylayer/CandyLayer.h"
#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/HintResult.h"
#include "engine/base/RefPtr.h"
#include "engine/platform/InputQueue.h"
#include "engine/text/Label.h"
#include "engine/ui/Menu.h"
#include "engine/ui/MenuItem.h"
#include "level/model/config/TilePos.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/scene/GameLayer.h"

using namespace engine;

void Fingers::wait(double seconds) {
    for (double passed = 0; passed < seconds; passed += kFrame) Director::step(kFrame);
}

void Fingers::tap(const Vec2& point) {
    InputQueue::touch(InputQueue::Phase::Began, 0, point);
    wait(0.05);
    InputQueue::touch(InputQueue::Phase::Ended, 0, point);
    wait(0.1);
}

void Fingers::tap(const Node* node) {
    const Size size = node->getContentSize();
    tap(node->toWorld({size.width / 2, size.height / 2}));
}

void Fingers::drag(const Vec2& from, const Vec2& to) {
    InputQueue::touch(InputQueue::Phase::Began, 0, from);
    wait(0.05);
    for (const Vec2& point : {(from + to) / 2.0f, to}) {
        InputQueue::touch(InputQueue::Phase::Moved, 0, point);
        wait(0.03);
    }
    InputQueue::touch(InputQueue::Phase::Ended, 0, to);
    wait(0.1);
}

void Fingers::pressBack() {
    InputQueue::key(KeyCode::Back, true);
    InputQueue::key(KeyCode::Back, false);
    wait(0.1);
}

// Buttons

static bool says(Node* button, const std::string& words) {
    bool found = false;
    NodeUtil::TraversalNode(button, [&](Node* node) {
        const auto* label = dynamic_cast<Label*>(node);
        found = found || (label && label->getString() == words);
    });
    return found;
}

Node* Fingers::findButton(const std::string& words, int number) {
    Node* found = nullptr;
    NodeUtil::TraversalNode(Director::isInTransition() ? nullptr : Director::getScene(), [&](Node* node) {
        const auto* button = dynamic_cast<MenuItem*>(node);
        const auto* menu = button ? dynamic_cast<Menu*>(node->getParent()) : nullptr;
        const bool canPress = menu && menu->isEnabled() && button->isEnabled() && button->isVisibleInTree();
        if (canPress && says(node, words) && --number == 0) found = node;
    });
    return found;
}

bool Fingers::tapButton(const std::string& words, int number) {
    for (int i = 0; i < 100 && !findButton(words, number); ++i) wait(0.1);
    const Node* button = findButton(words, number);
    if (button) tap(button);
    return button;
}

// The board

bool Fingers::waitForBoard(GameLayer* level) {
    const GameData* game = level->getGameData();
    int restingFrames = 0;
    for (int i = 0; i < 60 * 30 && restingFrames < 20; ++i) {   // pieces that have just landed take no touch
        wait(kFrame);
        const CandyLayer* board = level->getPlayingCandyLayer();
        const bool rests = game->getGameStatus() == kGamePlaying && board && !board->getBusyReason();
        restingFrames = rests ? restingFrames + 1 : 0;
    }
    return restingFrames >= 20;
}

std::vector<Vec2> Fingers::findMove(const GameLayer* level) {
    const CandyLayer* board = level->getPlayingCandyLayer();
    const GameData* game = level->getGameData();
    const RefPtr<HintResult> hint(CandyMatchingUtil::getHintElementDatas(
        board->getElementsLayerData(), game->getCurrentGamePageData()->getTilesLayerData(), kHintAnyMatch));
    std::vector<Vec2> places;
    for (const TilePos* cell : {hint->getStartPos(), hint->getEndPos()}) {
        if (cell) places.push_back(board->toWorld(board->getTilePos(cell->getRow(), cell->getCol())));
    }
    return places;
}

bool Fingers::makeMove(GameLayer* level) {
    if (!waitForBoard(level)) return false;
    const std::vector<Vec2> places = findMove(level);
    const int before = level->getGameData()->getMoves();
    if (places.empty()) return false;
    if (places.size() > 1) drag(places[0], places[1]);
    else tap(places[0]);
    wait(0.4);
    return level->getGameData()->getMoves() < before;
}
