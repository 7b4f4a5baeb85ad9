#pragma once

#include <string>

// The GLSL texts that a shader program is made from.
struct ShaderSource {
    std::string vertex, fragment;
};

// The sources of a program of `LMShaders`; empty for an unknown id.
ShaderSource getShaderSource(int id);

// The sources for `ShineSprite`: like `LMShaders::kShine`, but the colours change evenly and the band moves less.
ShaderSource getShineSpriteSource();
