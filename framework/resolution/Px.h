#pragma once

#include "framework/resolution/LMResolutionManager.h"

// Converts pixels to design points. Screens are designed for a window 1620 pixels high (resolution type 304), and
// their code gives lengths in these pixels: `label->setPosition(px(810, 120))`.
inline float px(float length) { return length / lumaro2d::LMResolutionManager::getFitContentScale(304); }
inline engine::Vec2 px(float x, float y) { return {px(x), px(y)}; }
inline engine::Size pxSize(float width, float height) { return {px(width), px(height)}; }
