#pragma once

#include <vector>

#include "board/sprites/ClearableSprite.h"
#include "engine/base/Map.h"
#include "level/model/elements/ElementTypes.h"

// A container of two by two cells that loses its contents piece by piece. Each hit is shown after its own delay. After
// the last one the container can be hit again or, when it is empty, disappears.
class ContainerSprite : public ClearableSprite {
public:
    bool init(ElementData* data) override;                  // makes the content node two by two cells large
    using ClearableSprite::additionalClear;
    // One more hit while others are still being shown. `kElementColorNone` takes a piece of any colour.
    virtual void additionalClear(float delay, ElementColor color) = 0;
    void updateForClear(float dt);

protected:
    struct Hit {
        float delay;
        int piece = 0;                                      // number of the piece that it takes; see the subclass
        ElementColor color = kElementColorNone;
        bool isCollected = false;
    };

    void addHit(const Hit& hit);
    bool takesHits() const { return stage != Stage::Idle; }
    ElementColor getColorOfHit() const;                     // of the piece that hits it; unset for a special piece

    virtual void showHit(const Hit&) {}
    virtual float finishHits() = 0;                         // called after the last hit; returns the seconds to wait
    virtual void end() { didClear(); }
    void hideSoon();                                        // hides it for good, as soon as an effect covers it

    // Shakes the whole container, and its pieces up to the first one that is gone.
    void shake(const engine::Map<int, engine::Sprite*>& pieces);
    bool isShaking = false;

private:
    enum class Stage { Hits, Pause, End, Idle };

    Stage stage = Stage::Idle;
    float timer = 0;
    std::vector<Hit> hits;
};
