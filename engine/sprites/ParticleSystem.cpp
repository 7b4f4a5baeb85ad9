#include "engine/sprites/ParticleSystem.h"

#include <algorithm>
#include <random>

#include <glm/trigonometric.hpp>

#include "engine/base/Random.h"
#include "engine/render/TextureCache.h"

namespace engine {

namespace {

constexpr int kMaxParticles = 10000;
constexpr int kAdditive = 1;                        // GL_ONE, which particle editors write into the file

float readNumber(const Value::Map& definition, const std::string& key, float missing = 0) {
    const auto found = definition.find(key);
    return found == definition.end() ? missing : found->second.asFloat();
}

Color4 toColor(const Vec4& color) {
    const Vec4 bytes = glm::clamp(color, 0.0f, 1.0f) * 255.0f + 0.5f;
    return {static_cast<uint8_t>(bytes.r), static_cast<uint8_t>(bytes.g), static_cast<uint8_t>(bytes.b),
            static_cast<uint8_t>(bytes.a)};
}

}  // namespace

float ParticleSystem::RandomRange::pick() const {
    if (variance == 0) return middle;
    return middle + variance * std::uniform_real_distribution<float>(-1, 1)(Random::getGenerator());
}

ParticleSystem* ParticleSystem::create(const Value::Map& definition) {
    if (definition.empty()) return nullptr;
    auto* system = new ParticleSystem();
    return finishCreate(system, system->initWithDefinition(definition));
}

bool ParticleSystem::initWithDefinition(const Value::Map& definition) {
    if (!Node::init()) return false;
    const auto range = [&](const std::string& key) {
        return RandomRange{readNumber(definition, key), readNumber(definition, key + "Variance")};
    };
    lifespan = range("particleLifespan");
    speed = range("speed");
    angle = range("angle");
    startSize = range("startParticleSize");
    finishSize = range("finishParticleSize");

    const char* const channels[] = {"Red", "Green", "Blue", "Alpha"};
    for (int i = 0; i < 4; ++i) {
        const std::string channel = channels[i];
        startColor[i] = {readNumber(definition, "startColor" + channel),
                         readNumber(definition, "startColorVariance" + channel)};
        finishColor[i] = {readNumber(definition, "finishColor" + channel),
                          readNumber(definition, "finishColorVariance" + channel)};
    }
    gravity = {readNumber(definition, "gravityx"), readNumber(definition, "gravityy")};
    sourceVariance = {readNumber(definition, "sourcePositionVariancex"),
                      readNumber(definition, "sourcePositionVariancey")};
    maxParticles = static_cast<int>(std::clamp(readNumber(definition, "maxParticles"), 0.0f, float(kMaxParticles)));
    duration = readNumber(definition, "duration", -1);
    if (readNumber(definition, "blendFuncDestination") == kAdditive) setBlend(Blend::Additive);

    const auto picture = definition.find("textureFileName");
    if (picture != definition.end()) texture = TextureCache::load(picture->second.asString());
    return true;
}

// Switches updates on here, since cleanup ends them: a dialog that is shown again has its particles again.
void ParticleSystem::onEnter() {
    Node::onEnter();
    setUpdateEnabled(true);
}

void ParticleSystem::update(float dt) {
    for (Particle& particle : particles) {
        particle.age += dt;
        particle.velocity += gravity * dt;
        particle.position += particle.velocity * dt;
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.lifespan; });

    const bool emitting = duration < 0 || elapsed < duration;
    elapsed += dt;
    if (emitting) {
        emit(dt);
    } else if (particles.empty()) {
        removeFromParent();
    }
}

// Emits so many a second that the system is full when the first particle ends.
void ParticleSystem::emit(float dt) {
    const float space = static_cast<float>(maxParticles) - static_cast<float>(particles.size());
    dueParticles += lifespan.middle > 0 ? static_cast<float>(maxParticles) / lifespan.middle * dt : 0;
    dueParticles = std::min(dueParticles, space);
    for (; dueParticles >= 1; --dueParticles) particles.push_back(createParticle());
}

ParticleSystem::Particle ParticleSystem::createParticle() const {
    const float direction = glm::radians(angle.pick());         // counter-clockwise from the right
    const auto color = [](const RandomRange (&channels)[4]) {
        return Vec4(channels[0].pick(), channels[1].pick(), channels[2].pick(), channels[3].pick());
    };
    Particle particle;
    particle.position = {RandomRange{0, sourceVariance.x}.pick(), RandomRange{0, sourceVariance.y}.pick()};
    particle.velocity = Vec2(glm::cos(direction), glm::sin(direction)) * speed.pick();
    particle.age = 0;
    particle.lifespan = std::max(0.001f, lifespan.pick());
    particle.startSize = std::max(0.0f, startSize.pick());
    particle.finishSize = std::max(0.0f, finishSize.pick());
    particle.startColor = color(startColor);
    particle.finishColor = color(finishColor);
    return particle;
}

void ParticleSystem::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    if (!texture) return;
    mesh.clear();
    for (const Particle& particle : particles) {
        const float t = particle.age / particle.lifespan;
        const float half = glm::mix(particle.startSize, particle.finishSize, t) / 2;
        const Color4 color = toColor(glm::mix(particle.startColor, particle.finishColor, t));
        const auto corner = [&](float x, float y) {
            return Vertex{particle.position + Vec2(x, y) * half, {(1 + x) / 2, (1 - y) / 2}, color};
        };
        mesh.add({{corner(-1, -1), corner(1, -1), corner(-1, 1), corner(1, 1)}});
    }
    mesh.draw(this, renderer, texture, transform);
}

}  // namespace engine
