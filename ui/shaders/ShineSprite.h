#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/base/RefPtr.h"
#include "engine/render/ProgramState.h"
#include "engine/sprites/Sprite.h"

// A picture that a band of light crosses again and again.
class ShineSprite : public engine::Sprite {
public:
    static ShineSprite* createWithSpriteFrameName(const std::string& name);     // null when missing; "": no picture

    // The light takes `duration` seconds to cross the picture and then pauses for `interval` seconds. The three
    // colours are at the given positions across the band, from 0 to 1, and blend into one another.
    void startShine(float duration, float interval, const engine::Color4& color1, const engine::Color4& color2,
                    const engine::Color4& color3, const engine::Vec3& positions);
    void stopShine();

    // The program that draws the picture without the light.
    virtual engine::Program* getOldProgram() const { return oldProgram; }
    virtual void setOldProgram(engine::Program* program) { oldProgram = program; }

    virtual const engine::Color4& getColor1() const { return color1; }
    virtual void setColor1(const engine::Color4& color) { color1 = color; }
    virtual const engine::Color4& getColor2() const { return color2; }
    virtual void setColor2(const engine::Color4& color) { color2 = color; }
    virtual const engine::Color4& getColor3() const { return color3; }
    virtual void setColor3(const engine::Color4& color) { color3 = color; }
    virtual const engine::Vec3& getGradientPositions() const { return gradientPositions; }
    virtual void setGradientPositions(const engine::Vec3& positions) { gradientPositions = positions; }

    static engine::Program* getShineProgram();
    static void reloadShineProgram();               // after a lost context

    void onEnter() override;
    void update(float dt) override;
    void draw(engine::Renderer* renderer, const engine::Mat4& transform, uint32_t flags) override;

private:
    void updateForShine();

    bool shining = false;
    float elapsed = 0, duration = 0, interval = 0;  // seconds
    engine::Color4 color1, color2, color3;
    engine::Vec3 gradientPositions;
    engine::RefPtr<engine::Program> oldProgram;
};
