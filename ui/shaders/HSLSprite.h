#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "engine/render/ProgramState.h"
#include "engine/sprites/Sprite.h"

// A picture whose hue, saturation and lightness can be shifted, or which lights up in a pulse. All such pictures share
// one shift.
class HSLSprite : public engine::Sprite {
public:
    static HSLSprite* create(const std::string& file);                          // empty if missing, here and below
    static HSLSprite* createWithSpriteFrameName(const std::string& name);

    void startHSL();
    void stopHSL();

    // Shift hue, saturation or lightness; 0 changes nothing. They have no effect before `startHSL`.
    void setH(float shift);
    void setS(float shift);
    void setL(float shift);

    // Lights up and fades again within `duration` seconds, then rests for `interval` seconds, and so on.
    void runHighLightEffect(float duration, float interval);
    void updateForHighLight(float dt);
    void stopHighLightEffect();

    // The program that draws the picture without a shift.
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
