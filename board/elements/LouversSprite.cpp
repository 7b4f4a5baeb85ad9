#include "board/elements/LouversSprite.h"

#include "board/resources/GameAnimationCache.h"
#include "board/rules/BoardTimes.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/elements/Louvers.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

static constexpr float kRollTime = 0.7333f;

LouversSprite* LouversSprite::create(LouversData* data) { return createElement<LouversSprite>(data); }

LouversSprite* LouversSprite::createAMirrorSprite() { return create(getLouversData()); }

LouversData* LouversSprite::getLouversData() const { return dynamic_cast<LouversData*>(getElementData()); }

LouversClearResult* LouversSprite::clearLouvers() {
    if (!canClearNow()) return nullptr;
    LouversData* data = getLouversData();
    setIsLock(true);
    copyClearGroup();
    isCollected = offerToGoals(data->getClearDelay());      // has to come before `clear`, which uncovers a cell
    LouversClearResult* result = data->clear();
    runHit(data->getClearDelay());
    notifyBeginClear();
    return result;
}

// Drawing

namespace {
enum Side { kNoSide, kAbove, kBelow, kAtLeft, kAtRight };

Side getSide(const TilePos* from, const TilePos* to) {
    if (to->getRow() != from->getRow()) return to->getRow() < from->getRow() ? kAbove : kBelow;
    if (to->getCol() != from->getCol()) return to->getCol() < from->getCol() ? kAtLeft : kAtRight;
    return kNoSide;
}

bool isDiagonal(const TilePos* a, const TilePos* b) {
    return a && b && a->getRow() != b->getRow() && a->getCol() != b->getCol();
}

// The pictures are made for a chain that runs downwards; this turns them for other directions.
void turn(Node* piece, bool turned, bool flipped) {
    piece->setRotation(turned ? 90 : 0);
    piece->setScaleY(flipped ? -1 : 1);
}

void turnEnding(Node* piece, Side next) {
    turn(piece, next == kAtLeft || next == kAtRight, next == kAbove || next == kAtRight);
}

void turnFront(Node* piece, Side previous) {
    turn(piece, previous == kAtLeft || previous == kAtRight, previous == kBelow || previous == kAtLeft);
}
}  // namespace

void LouversSprite::clearPieces() {
    if (m_pictureNode) m_pictureNode->removeFromParent();
    const float tile = ConstantRes::getTileSize();
    const Size size = getContentSize();
    m_pictureNode = Node::create();
    m_pictureNode->setContentSize({tile, tile});
    m_pictureNode->setAnchor({0.5f, 0.5f});
    m_pictureNode->setCascadesOpacity(true);
    m_pictureNode->setPosition({(size.width + tile) / 2, (size.height + tile) / 2});    // origin on the cell's middle
    m_contentNode->addChild(m_pictureNode);
}

SkeletonAnimation* LouversSprite::addPiece(const TilePos* cell, const char* clip, bool loop, int z) {
    SkeletonAnimation* piece = GameAnimationCache::sharedInstance()->createSpineAnimationWithType(kAnimationLouvers);
    if (!piece) return nullptr;
    piece->setPosition(Vec2(cell->getCol() - getCol(), getRow() - cell->getRow()) * ConstantRes::getTileSize());
    m_pictureNode->addChild(piece, z);
    piece->play(clip, loop);
    return piece;
}

void LouversSprite::drawLastCell(const char* ending, const char* front, bool moves) {
    const TilePos* cell = getLouversData()->getCoveredTiles().at(0);
    const TilePos* uncovered = getLouversData()->getLastClearPos();
    if (!uncovered) {
        Sprite* icon = SpriteUtil::createWithSpriteFrameName(getElementData()->getCollectFrameName());
        icon->setPosition(Vec2(cell->getCol() - getCol(), getRow() - cell->getRow()) * ConstantRes::getTileSize());
        return m_pictureNode->addChild(icon, 1);
    }
    const Side side = getSide(cell, uncovered);
    if (Node* piece = addPiece(uncovered, front, !moves, 1)) turnEnding(piece, side);
    if (Node* piece = addPiece(cell, ending, !moves, 1)) turnEnding(piece, side);
}

void LouversSprite::drawChain(const char* ending, const char* front, const char* middle, bool moves) {
    const CellList& chain = getLouversData()->getCoveredTiles();
    const int last = chain.size() - 1;
    for (int i = 0; i <= last; ++i) {
        const TilePos *cell = chain.at(i), *before = chain.at(i - 1), *after = chain.at(i + 1);
        const bool nearBend = isDiagonal(cell, chain.at(i - 2)) || isDiagonal(cell, chain.at(i + 2));
        if (i == 0) {
            Node* piece = addPiece(cell, ending, !moves, 1);
            if (piece && !nearBend) turnEnding(piece, getSide(cell, after));
        } else if (i == last) {
            Node* piece = addPiece(cell, front, !moves, 0);
            if (piece && !nearBend) turnFront(piece, getSide(cell, before));
        } else if (!nearBend && !isDiagonal(before, after)) {
            Node* piece = addPiece(cell, middle, !moves, 0);
            const bool isRow = before->getRow() == after->getRow();
            const bool isForward = isRow ? before->getCol() < after->getCol() : after->getRow() < before->getRow();
            if (piece) turn(piece, isRow, moves && isForward);
        }
    }
}

void LouversSprite::refreshSprite() {
    clearPieces();
    const int cells = getLouversData()->getCoveredTiles().size();
    if (cells == 1) drawLastCell("ending_idle1", "front_idle2", false);
    else drawChain("ending_idle1", "front_idle1", "loop_idle", false);
}

void LouversSprite::willClear() {
    ClearableSprite::willClear();
    const CellList& chain = getLouversData()->getCoveredTiles();
    if (chain.empty() && !isCollected) {
        run(Sequence::create({ScaleTo::create(kLouversTime / 2, 1.05f), ScaleTo::create(kLouversTime / 2, 0), callDidClear()}));
        return;
    }
    clearPieces();
    if (chain.empty()) {
        playEffect(kAnimationLouvers);
        run(Sequence::create({Delay::create(kLouversTime), callDidClear()}));
        return;
    }
    if (chain.size() == 1) {
        drawLastCell("ending_move2", "front_move2", true);
    } else {
        const TilePos* uncovered = getLouversData()->getLastClearPos();
        Node* piece = uncovered ? addPiece(uncovered, "front_move1", false, 1) : nullptr;
        if (piece) turnFront(piece, getSide(uncovered, chain.at(chain.size() - 1)));
        drawChain("ending_move1", "loop_move2", "loop_move1", true);
    }
    run(Sequence::create({Delay::create(kRollTime), callDidClear()}));
}
