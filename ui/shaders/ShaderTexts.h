#pragma once

#include <string>

// What a shader program is made from.
struct ShaderText {
    std::string vertex, fragment;
};

// Of a program of `LMShaders`; empty for a number that stands for nothing.
ShaderText getShaderText(int id);

// Of the pictures that shine: a band without soft changes, which passes the picture once.
ShaderText getShineSpriteText();
