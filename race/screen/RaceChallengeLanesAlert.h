#pragma once

#include "race/screen/RaceAlertLayout.h"
#include "race/screen/RaceChallengeAlertBase.h"

namespace engine {
class TimedAction;
}
class RacePlayer;

// Builds a race dialog from its `RaceAlertLayout`. The subclasses for the two variants add this layout and the entrance
// of the signs at both ends of the lanes.
class RaceChallengeLanesAlert : public RaceChallengeAlertBase {
public:
    ~RaceChallengeLanesAlert() override;

    float alertContainerScale() override;
    void unloadResources() override;
    float getBoxPositionY(int track) override;
    float runCompetingStartAction() override;

protected:
    RaceChallengeLanesAlert(std::string background, RaceRound* round, const RaceAlertLayout& layout);

    void build() override;

    // Starts the entrance of a sign. Returns the seconds until it is over, with the `delay` before it.
    virtual float runMarkerStartAction(engine::Node* marker, float delay) = 0;
    virtual void didAddMarker(engine::Node*) {}
    static engine::TimedAction* hideAndRise(engine::Node* marker, float seconds);     // both variants begin with this

private:
    struct Words;
    Words getWords() const;
    float getRowY(int lane) const;                  // `lane` is 0 to 4
    void addTime();
    void addWords();
    engine::Node* addMarker(const engine::Vec2& place, int levels);
    void addRacers();
    void addBoxes();
    void addDecorations();

    const RaceAlertLayout& layout;                  // lives as long as the process
};
