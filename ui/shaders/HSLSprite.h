#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "engine/render/ProgramState.h"
#include "engine/sprites/Sprite.h"

// A picture whose hue, saturation and lightness can be shifted, or which lights up in a pulse. All such pictures share
// one shift.
class HSLSprite : public engine::Sprite {
public:
    static HSLSprite* create(const std::string& file);                          // missing: no picture, here and below
    static HSLSprite* createWithSpriteFrameName(const std::string& name);

    void startHSL();
    void stopHSL();

    // Shifts; 0 leaves the picture as it is. Nothing before `startHSL`.
    void setH(float shift);
    void setS(float shift);
    void setL(float shift);

    // Up and down again in `duration` seconds, then `interval` seconds of rest.
    void runHighLightEffect(float duration, float interval);
    void updateForHighLight(float dt);
    void stopHighLightEffect();

    // The program that it had before.
    virtual engine::Program* getOldProgram() const { return oldProgram; }
    virtual void setOldProgram(engine::Program* program) { oldProgram = program; }

    static void reloadHSLProgram();                 // after a lost context

private:
    void setShift(const char* uniform, float shift);

    bool hslOn = false;
    engine::RefPtr<engine::ProgramState> state;
    bool highlighting = false;
    float elapsed = 0, duration = 0, interval = 0;  // seconds
    engine::RefPtr<engine::Program> oldProgram;
};
