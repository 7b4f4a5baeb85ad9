#pragma once

#include <vector>

#include "engine/base/RefPtr.h"
#include "engine/base/Value.h"
#include "engine/render/Texture.h"
#include "engine/scene/Node.h"
#include "engine/sprites/Mesh.h"

namespace engine {

// A burst or stream of small pictures, described by the file of a particle editor. It starts when it enters a scene
// and removes itself when it has stopped emitting and the last particle is gone.
class ParticleSystem : public Node {
public:
    // Null for an empty definition.
    static ParticleSystem* create(const Value::Map& definition);

    void onEnter() override;
    void update(float dt) override;
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    // A range of random numbers. Each particle picks its own.
    struct RandomRange {
        float middle = 0, variance = 0;
        float pick() const;
    };

    struct Particle {
        Vec2 position, velocity;                    // in the node's own points; velocity in points a second
        float age, lifespan;                        // seconds
        float startSize, finishSize;
        Vec4 startColor, finishColor;
    };

    bool initWithDefinition(const Value::Map& definition);
    void emit(float dt);
    Particle createParticle() const;

    RandomRange lifespan, speed, angle, startSize, finishSize;
    RandomRange startColor[4], finishColor[4];      // red, green, blue, alpha
    Vec2 gravity, sourceVariance;
    int maxParticles = 0;
    float duration = -1;                            // seconds; below 0 it never stops
    RefPtr<Texture> texture;

    std::vector<Particle> particles;
    float elapsed = 0;
    float dueParticles = 0;                         // how many particles are due, with a fraction of the next one
    Mesh mesh;
};

}  // namespace engine
