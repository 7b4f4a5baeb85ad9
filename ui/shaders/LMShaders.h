#pragma once

#include "engine/base/Color.h"
#include "engine/base/Map.h"
#include "engine/base/Ref.h"

namespace engine {
class Program;
class ProgramState;
}

// The game's own shader programs, by id. After the GL context was lost, `reloadShader` compiles them again.
class LMShaders : public engine::Ref {
public:
    static constexpr int kShine = 0;                // a band of light across a picture
    static constexpr int kVerticalGradient = 1;     // texts, each line shaded from top to bottom
    static constexpr int kBrush = 2;                // uncovers a picture from one side, with a soft edge
    static constexpr int kBlur = 3;                 // for pictures that stand still: it is slow

    static LMShaders* getInstance();
    bool init();
    void loadDefaultShaders();

    // Makes the program if it doesn't exist yet. Null for an unknown id.
    engine::Program* createProgram(int id);
    engine::ProgramState* createShader(int id);     // the program with its own set of uniform values

    engine::Program* getShader(int id) const;       // null when missing
    void addShader(engine::Program* program, int id);
    void loadShader(engine::Program* program, int id);
    void reloadShader();                            // after a lost context

    // Does nothing: `ShineSprite` sets its uniform values itself.
    void updateShine(float time, const engine::Vec2& from, const engine::Vec2& to, const engine::Color4& color1,
                     const engine::Color4& color2, const engine::Color4& color3, const engine::Vec3& positions,
                     float width, engine::ProgramState* state);

    // `rotate` is the side from which the picture appears, in degrees, 0 for the bottom. `time` and `duration` are in
    // seconds; `ratio` is height ÷ width.
    void updateBrush(float rotate, float time, float duration, float ratio, engine::ProgramState* state);

    // `unit` is the size of a texel in texture coordinates. `radius` is in texels, at most 10.
    void updateBlur(const engine::Vec2& unit, float radius, float sigma, engine::ProgramState* state);

private:
    engine::Map<int, engine::Program*> programs;
};
