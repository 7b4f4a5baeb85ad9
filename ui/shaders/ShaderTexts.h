#pragma once

#include <string>

// What a shader program is made from.
struct ShaderText {
    std::string vertex, fragment;
};

// The texts of a program of `LMShaders`; empty for an unknown number.
ShaderText getShaderText(int id);

// The source texts for `ShineSprite`: like `LMShaders::kShine`, but the colours change evenly and the band moves less.
ShaderText getShineSpriteText();
