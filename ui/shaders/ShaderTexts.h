#pragma once

#include <string>

// What a shader program is made from.
struct ShaderText {
    std::string vertex, fragment;
};

// The texts of a program of `LMShaders`; empty for an unknown number.
ShaderText getShaderText(int id);

// The texts for `ShineSprite`: the colours of its band change evenly, and the band passes the picture once.
ShaderText getShineSpriteText();
