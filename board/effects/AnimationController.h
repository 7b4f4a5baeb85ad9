#pragma once

#include <string>

#include "board/effects/GameAnimation.h"
#include "engine/base/Geometry.h"
#include "level/model/elements/Direction.h"
#include "level/model/elements/ElementTypes.h"

namespace engine {
class Ref;
}
class AnimationLayer;
class CandySprite;
class ChampagneBoxSprite;
class ChampagneSprite;
class CrystalSprite;
class ElementSprite;
class PerfumeData;
class PicnicSprite;
class RocketSprite;
class TargetItemData;

// Pieces and layers play effects over the board through this class. It passes the calls on to the level's
// `AnimationLayer`, whose header explains them. Between levels the calls do nothing. Points are in world coordinates,
// delays in seconds.
class AnimationController {
public:
    static AnimationController* sharedInstance();
    virtual ~AnimationController() = default;
    virtual AnimationLayer* getCurrentAnimationLayer() const { return layer; }
    virtual void setCurrentAnimationLayer(AnimationLayer* value) { layer = value; }

    void playAnimation(GameAnimation animation, const engine::Vec2& point, ElementSprite* sprite);
    void playAnimationWithRef(engine::Ref* request);        // an array: the animation's number, then the point
    void playSpineAnimation(GameAnimation animation, const engine::Vec2& point, ElementSprite* sprite);
    void playPortalAnimation(int row, int col);             // at the portal of a cell and at its exit

    void playClearRowColAnimation(bool row, const engine::Vec2& point, int before, int after, float delay);
    void playSameArrowAnimation(const engine::Vec2& from, const engine::Vec2& to, ElementColor color);
    void playSameActiveAni(const engine::Vec2& point, float delay);
    void playJackBoxHitAnimation(Direction direction, const engine::Vec2& point);

    void playMissileAni(RocketSprite* rocket);
    void playFireworkAni(RocketSprite* rocket);
    void replayMissileAni(RocketSprite* rocket);

    void playCollectAni(const std::string& frame, const engine::Vec2& point, TargetItemData* item, float delay);
    void playCollectJewelAni(const engine::Vec2& point, float delay);
    void playCollectPerfumeAni(PerfumeData* perfume, const engine::Vec2& point, TargetItemData* item, float delay);
    void playCollectBirdAni(const engine::Vec2& point, TargetItemData* item, float delay);
    void playElementFromPinataAni(const engine::Vec2& from, ElementSprite* candy, ElementSprite* replaced);

    // These return the seconds until the arrival; 0 between levels. Only the first one includes `delay`.
    float playLeftStepArrowAnimation(const engine::Vec2& point, float delay);
    float playChampagneCollectAni(ChampagneSprite* bottle, ChampagneBoxSprite* box, float delay);
    float playPicnicCollectAni(ElementSprite* piece, PicnicSprite* cloth, float delay);
    bool playElementFromCrystalAni(CrystalSprite* crystal, CandySprite* candy);     // false between levels

private:
    AnimationController() = default;

    AnimationLayer* layer = nullptr;                        // borrowed, of the running level
};
