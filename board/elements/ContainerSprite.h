#pragma once

#include <vector>

#include "board/sprites/ClearableSprite.h"
#include "engine/base/Map.h"
#include "level/model/elements/ElementTypes.h"

// A container of two by two cells that loses its contents piece by piece. Every hit waits for its moment; when no more
// come, the container is ready again, or it goes.
class ContainerSprite : public ClearableSprite {
public:
    bool init(ElementData* data) override;                  // makes the content as large as its cells
    using ClearableSprite::additionalClear;
    // A further hit while the first ones still show. `kElementColorNone` takes a piece of any colour.
    virtual void additionalClear(float delay, ElementColor color) = 0;
    void updateForClear(float dt);

protected:
    struct Hit {
        float delay;
        int piece = 0;                                      // its number, as the kind counts them
        ElementColor color = kElementColorNone;
        bool isCollected = false;
    };

    void addHit(const Hit& hit);
    bool takesHits() const { return stage != Stage::Idle; }
    ElementColor getColorOfHit() const;                     // colour of the piece that hits it; unset for special ones

    virtual void showHit(const Hit&) {}
    virtual float beginEnd() = 0;                           // called after the last hit; returns the seconds to wait
    virtual void end() { didClear(); }
    void hideSoon();                                        // hides it behind the burst of its end

    // Shakes the whole container, and its pieces up to the first one that is gone.
    void shake(const engine::Map<int, engine::Sprite*>& pieces);
    bool isShaking = false;

private:
    enum class Stage { Hits, Pause, End, Idle };

    Stage stage = Stage::Idle;
    float timer = 0;
    std::vector<Hit> hits;
};
