#pragma once

#include <functional>
#include <string>

#include "board/effects/GameAnimation.h"
#include "engine/base/RefPtr.h"
#include "engine/scene/Layer.h"
#include "level/model/elements/Direction.h"
#include "level/model/elements/ElementTypes.h"

namespace engine {
class Armature;
class SkeletonAnimation;
class Sprite;
class TimedAction;
}
class CandyLayer;
class CandySprite;
class ChampagneBoxSprite;
class ChampagneSprite;
class CrystalSprite;
class ElementSprite;
class GameData;
class GameLayer;
class PerfumeData;
class PicnicSprite;
class RocketSprite;
class TargetItemData;
class TargetSprite;

// Effects over the board, which remove themselves when they end: bursts, beams, rockets, pictures that fly to a goal.
// Points are in world coordinates, delays in seconds.
class AnimationLayer : public engine::Layer {
public:
    static AnimationLayer* create(GameData* data);
    ~AnimationLayer() override;
    using engine::Layer::init;
    bool init(GameData* data);

    CandyLayer* getPlayingCandyLayer() const;               // null outside a level

    // Plays an effect. The clip of some effects depends on the state of `sprite`. Null when there is nothing to show.
    engine::SkeletonAnimation* playSpineAnimation(GameAnimation animation, const engine::Vec2& point,
                                                  ElementSprite* sprite);
    engine::Armature* playAnimation(GameAnimation animation, const engine::Vec2& point, ElementSprite* sprite);

    // Beams from the point in both directions of its row or column. `before` and `after` are their lengths in cells;
    // below 1 means to the end of the board.
    void playClearRowColAnimation(bool row, const engine::Vec2& point, int before, int after, float delay);
    void playClearRowColAnimation(bool row, const engine::Vec2& point, int before, int after);

    // Rockets fly in a curve, explode at their target and disappear. `replayMissileAni` sends one to a new target.
    void playMissileAni(RocketSprite* rocket);
    void playFireworkAni(RocketSprite* rocket);
    void replayMissileAni(RocketSprite* rocket);
    static engine::TimedAction* getMissileFlyTrack(const engine::Vec2& start, engine::Vec2 target);
    static engine::TimedAction* getFireworkFlyTrack(const engine::Vec2& start, engine::Vec2 target);

    // Pictures on their way to the goal panel, which counts them when they arrive.
    void playCollectAni(const std::string& frame, const engine::Vec2& point, TargetItemData* item, float delay);
    void playCollectPerfumeAni(PerfumeData* perfume, const engine::Vec2& point, TargetItemData* item, float delay);
    void playCollectBirdAni(const engine::Vec2& point, TargetItemData* item, float delay);
    void playCollectJewelAni(const engine::Vec2& point, float delay);

    // Flights into a box or picnic basket. They return the length of the flight in seconds, without `delay`; 0 when
    // there is no flight.
    float playChampagneCollectAni(ChampagneSprite* bottle, ChampagneBoxSprite* box, float delay);
    float playPicnicCollectAni(ElementSprite* piece, PicnicSprite* cloth, float delay);

    // Candies that fly out of a crystal or pinata to a cell. `CandyLayer` is called when they land.
    void playElementFromCrystalAni(CrystalSprite* crystal, CandySprite* candy);
    void playElementFromPinataAni(const engine::Vec2& from, ElementSprite* candy, ElementSprite* replaced);

    // An arrow from the counter of moves to a cell. Returns the seconds from now until it arrives; 0 without a counter.
    float playLeftStepArrowAnimation(const engine::Vec2& point, float delay);

    void playSameArrowAni(const engine::Vec2& from, const engine::Vec2& to, ElementColor color);
    engine::SkeletonAnimation* playSameActiveAni(const engine::Vec2& point, float delay);
    void playJackBoxHitAnimation(Direction direction, const engine::Vec2& point);

private:
    GameLayer* getScene() const;                            // null outside a level
    engine::SkeletonAnimation* addFigure(GameAnimation animation, const engine::Vec2& place, int z);

    // Rockets
    engine::Vec2 getCellPosition(int row, int col) const;
    engine::Vec2 getTargetPosition(RocketSprite* rocket) const;
    void flyMissile(RocketSprite* rocket, const engine::Vec2& from);
    engine::Node* addTail(RocketSprite* rocket, const engine::Vec2& anchor, float fade, float width, const char* file,
                          float seconds);

    // Flights
    TargetSprite* findGoal(TargetItemData* item) const;     // the goal's picture on the goal panel
    void collectAtEnd(engine::Sprite* sprite, const engine::Vec2& point, TargetSprite* goal, float delay, float size, int z);
    float flyIntoPiece(engine::Sprite* sprite, const engine::Vec2& from, const engine::Vec2& to, float delay, float endScale);
    void beginFlight(engine::Sprite* sprite);               // the level waits until `callEndFlight`
    engine::TimedAction* callEndFlight(engine::Sprite* sprite);

    engine::RefPtr<GameData> gameData;
};
