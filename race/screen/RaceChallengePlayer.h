#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {
class Sprite;
}
class AutoLocalizeLabel;
class RacePlayer;
class UISpineAnimation;
enum RaceChallengeType : int;

// A racer on its lane: an airship or a scooter in its colour, with a badge that counts the levels while it moves. It
// also keeps where its present move begins and ends, for the dialog that moves it.
class RaceChallengePlayer : public engine::Node {
public:
    static RaceChallengePlayer* create(RacePlayer* player);                 // null without a racer

    RaceChallengePlayer();
    ~RaceChallengePlayer() override;
    using engine::Node::init;
    virtual bool init(RacePlayer* player);

    void setRacePlayer(RacePlayer* player);
    RacePlayer* getRacePlayer() const { return player; }

    // The present move, in levels. "Failback" is the level at which a motor racer falls, to go on from the start; 0: it
    // doesn't fall.
    int getLevelsFailbackAlert() const { return fallPoint; }
    void setLevelsFailbackAlert(int level) { fallPoint = level; }
    int getMoveFromLevels() const { return moveFrom; }
    void setMoveFromLevels(int level) { moveFrom = level; }
    int getMoveToLevels() const { return moveTo; }
    void setMoveToLevels(int level) { moveTo = level; }
    int getMoveLevels() const;                      // the length of the move, with the part after a fall

    // These play a clip and return its length in seconds; 0 when the animation's files are missing.
    void playIdleAnim();
    float playMoveAnim();
    float playFallDownAnim();
    float playRebornAnim();

    // The number on the badge. `updateScore` sets it to the levels that the record has marked as shown.
    // `startUpdateScore` counts up to them within `duration` seconds, or up to the level of a fall. After the fall
    // `restartScore` sets it to 0.
    void updateScore();
    void startUpdateScore(float duration);
    void restartScore();
    void updatingScore(float dt);
    void stopUpdateScore();
    static engine::Vec2 getBubblePosition(RaceChallengeType type);

private:
    bool isMotor() const;
    float play(const char* clip, bool loop);
    void createVehicle();
    void createBadge();
    void showScore();

    engine::RefPtr<RacePlayer> player;
    int fallPoint = 0, moveFrom = 0, moveTo = 0;
    float shownLevels = 0, levelsPerSecond = 0;
    int countTarget = 0;

    // Children. `vehicle` is null when its files are missing.
    UISpineAnimation* vehicle = nullptr;
    engine::Sprite* badge = nullptr;
    AutoLocalizeLabel* badgeLabel = nullptr;
};
