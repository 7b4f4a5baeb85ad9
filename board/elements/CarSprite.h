#pragma once

#include <vector>

#include "board/sprites/ClearableSprite.h"
#include "level/model/elements/Direction.h"

class CarData;

enum class CarAniStatus : int {
    Idle = 0,
    Charged = 1,
    Hit = 2,
    Opening = 3,                                            // a garage that takes a car in
    Turning = 4,
};

// A car, or the garage at the end of its road. Hits charge a car, `CandyLayer` then moves it.
class CarSprite : public ClearableSprite {
public:
    static CarSprite* create(CarData* data);
    CarSprite* createAMirrorSprite() override;
    CarData* getCarData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float) override {}
    void update(float dt) override;

    void playActivateAni();
    void playWaitAni();
    void playMoveEndAni() { refreshSprite(); }
    void playTurnAni(Direction from, Direction to, const engine::Vec2& position);      // the car ends at `position`
    void resetClearedNearGroupID() { countedGroups.clear(); }
    bool getIsBlocked() const;
    void setIsBlocked(bool value);

    // For garages only.
    void collectCar(const engine::Vec2& worldPosition, CarSprite* car);
    void playGarageLightAni();
    void garageDisappear();

    virtual bool getIsRolling() const { return isRolling; }             // it is moving to its next cell
    virtual void setIsRolling(bool value) { isRolling = value; }
    virtual bool getIsWaitngForDes() const { return waitsForCell; }     // the piece on its new cell isn't cleared yet
    virtual void setIsWaitngForDes(bool value) { waitsForCell = value; }
    virtual bool getIsWaitngForCause() const { return waitsForHit; }    // the hit that charged it isn't visible yet
    virtual void setIsWaitngForCause(bool value) { waitsForHit = value; }
    virtual bool getIsReachedEdge() const { return isAtEdge; }          // its next cell lies outside the area
    virtual void setIsReachedEdge(bool value) { isAtEdge = value; }
    virtual CarAniStatus getAniStatus() const { return aniStatus; }
    virtual void setAniStatus(CarAniStatus value) { aniStatus = value; }

private:
    std::string withDirection(const char* clip) const;

    float waitTime = 0;
    std::vector<int> countedGroups;                         // ids of the matches that charged it since its last move
    engine::SkeletonAnimation* garageLight = nullptr;
    bool isRolling = false, waitsForCell = false, waitsForHit = false, isAtEdge = false;
    CarAniStatus aniStatus = CarAniStatus::Idle;
};
