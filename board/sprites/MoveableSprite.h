#pragma once

#include <functional>

#include "board/sprites/ElementSprite.h"
#include "engine/base/Vector.h"

namespace engine {
class TimedAction;
}
class TilePos;

// A piece that can be swapped and that falls. It follows a path of cells with growing speed, passes portals, and
// bounces where it lands. `CandyLayer` gives it the path, updates it each frame and gets its callbacks.
class MoveableSprite : public virtual ElementSprite {
public:
    using Callback = std::function<void(MoveableSprite*)>;
    using PortalCallback = std::function<void(MoveableSprite* sprite, MoveableSprite* mirror)>;

    MoveableSprite();
    ~MoveableSprite() override;
    MoveableSprite* createAMirrorSprite() override = 0;

    Callback exchangeDoneCallback;
    Callback enterFinishCallback;                               // a new piece has reached its first cell
    PortalCallback beginPortalCallback, endPortalCallback;      // `mirror` may be null at the end

    void selected();
    void unselected();

    // Moves one of the two pieces of a swap, there or back. Does nothing when the piece is busy or can't be swapped.
    void runExchangeAction(const engine::Vec2& target, bool isFront);
    void exchangeDone();

    void playGlovePickAni();
    void playGlovePutAni();

    // The path begins with the destination and ends with the piece's present cell. A piece that already falls only
    // accepts a path that continues its own: both have to share the `TilePos` object where they meet.
    void moveAlongPath(const engine::Vector<TilePos*>& path);
    void updateForMoving(float dt);
    void moveToNextTilePos();
    const engine::Vector<TilePos*>& getRepairPath() const { return m_repairPath; }      // steps still to go, the next first

    // Three ways to stop: in the middle of a path, to be resumed; at its end, keeping the speed in case that a new path
    // follows at once; for good.
    void pauseMoving();
    void stopMoveWithoutResetData();
    void stopMoveAndResetMoveData();

    void rebound(const engine::Vec2& direction);                // `direction` is a unit vector to where it came from
    bool getIsBoundingWithCheckAction() const;
    void pushAndBack(float, const engine::Vec2&) {}             // does nothing: pieces don't give way
    void stopPushAndBack();

    void runHintAction();                                       // wobbles in place
    void runHintActionWithMove(Direction direction);
    void runHintLightAction();
    void stopHintAction();
    void stopHintLightAction();

    void setDirection(const engine::Vec2& direction) { m_direction = direction; }

    virtual float getMoveVelocity() const { return moveVelocity; }                      // points a second
    virtual void setMoveVelocity(float value) { moveVelocity = value; }
    virtual float getMoveGravity() const { return moveGravity; }
    virtual void setMoveGravity(float value) { moveGravity = value; }
    virtual bool getIsMovingToEnter() const { return isMovingToEnter; }
    virtual void setIsMovingToEnter(bool value) { isMovingToEnter = value; }
    virtual int getExchangeBackRow() const { return exchangeBackRow; }                  // row to return to if no match
    virtual void setExchangeBackRow(int value) { exchangeBackRow = value; }
    virtual int getExchangeBackCol() const { return exchangeBackCol; }
    virtual void setExchangeBackCol(int value) { exchangeBackCol = value; }
    virtual bool getIsBounding() const { return isBounding; }
    virtual void setIsBounding(bool value) { isBounding = value; }
    virtual bool getIsExchangeFront() const { return isExchangeFront; }
    virtual void setIsExchangeFront(bool value) { isExchangeFront = value; }
    virtual bool getIsMovingPaused() const { return isMovingPaused; }
    virtual void setIsMovingPaused(bool value) { isMovingPaused = value; }

private:
    void beginPortal();
    bool passPortal(engine::Vec2& position, engine::Vec2& target);
    void reachTarget();
    void wobble(engine::TimedAction* movement);
    void addHintFrame();

    engine::Sprite* m_selectedFrame = nullptr;
    engine::Sprite* m_hintLight = nullptr;
    engine::Sprite* m_hintFrame = nullptr;
    engine::SkeletonAnimation* m_gloveTopAnimation = nullptr;
    engine::SkeletonAnimation* m_gloveBottomAnimation = nullptr;

    engine::Vector<TilePos*> m_repairPath;
    engine::RefPtr<TilePos> m_lastTilePos, m_targetTilePos;     // the cell reached last and the next one
    engine::Vec2 m_direction;                                   // of the present step; longer than 1 when diagonal
    engine::Vec2 m_endPosition;                                 // where the piece would be if its path went on
    engine::Vec2 m_positionBeforeHint, m_originPosBeforeBound;
    float m_velocityAtStop = 0;

    float moveVelocity, moveGravity = 0;
    int exchangeBackRow = 0, exchangeBackCol = 0;
    bool isMovingToEnter = false, isBounding = false, isExchangeFront = false, isMovingPaused = false;
};
