#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "level/model/elements/EffectType.h"

class EffectSprite;
class ElementData;
class ElementsLayerData;
class FireworkSprite;
class GameData;
class GameLayer;
class MissileMission;
class RocketSprite;

// What a rocket looks for. It takes a target with the highest priority that the board offers.
enum MissileSearchPriority : int {
    kSearchAnyCell = 0,
    kSearchCandy = 1,
    kSearchObstacle = 2,
    kSearchCrystal = 3,                     // of a wanted colour
    kSearchPicnic = 4,                      // what a picnic cloth collects
    kSearchNearGoal = 5,                    // in the way of a goal, or candies of a wanted colour
    kSearchGoal = 6,
    kSearchLockedGoal = 7,                  // a lock, barrier or obstacle that holds up a goal
};

// Aims and launches the rockets of missiles and fireworks. "Watered" rockets bring water to the cell that they hit.
class MissileController {
public:
    static MissileController* sharedInstance();
    virtual ~MissileController();
    virtual GameLayer* getCurrentGamelayer() const { return gameLayer; }
    virtual void setCurrentGamelayer(GameLayer* value) { gameLayer = value; }
    virtual GameData* getCurrentGameData() const { return gameData; }
    virtual void setCurrentGameData(GameData* value);

    // Launches the rockets of a missile. `effect` is the special piece that it was combined with: it goes off where the
    // first rocket lands. Two combined missiles (`kEffectMissile`) launch more rockets instead.
    void clearMissile(EffectSprite* missile, EffectType effect);
    void clearFirework(FireworkSprite* firework);
    void missileHitted(RocketSprite* rocket);
    void retargetMissile(RocketSprite* rocket);             // keeps its target when there is no other

    // The missions are autoreleased; null means that there is no target. `…EachPriority` looks for one priority alone.
    MissileMission* searchTargetForMissile(EffectType effect, bool watered) const;
    engine::Vector<MissileMission*> searchTargetForMissileEachPriority(MissileSearchPriority priority, bool watered) const;
    MissileMission* searchTargetForRowMissileEachPriority(MissileSearchPriority priority, bool watered) const;
    MissileMission* searchTargetForColMissileEachPriority(MissileSearchPriority priority, bool watered) const;
    MissileMission* searchTargetForBombMissileEachPriority(MissileSearchPriority priority, bool watered) const;
    MissileMission* checkCanTarget(int row, int col, MissileSearchPriority priority, bool watered) const;
    static void sortResultMissions(engine::Vector<MissileMission*>& missions);      // keeps only the preferred ones
    static bool isBarrierElement(const ElementData* element);

private:
    MissileController();
    ElementsLayerData* getCandies() const;
    MissileMission* searchLine(MissileSearchPriority priority, bool watered, int down, int right) const;
    RocketSprite* launch(int index, RocketSprite* rocket, int row, int col, bool watered);
    engine::Vec2 getMarkerPosition(const MissileMission* mission) const;

    GameLayer* gameLayer = nullptr;                         // borrowed, the running scene
    engine::RefPtr<GameData> gameData;
};
