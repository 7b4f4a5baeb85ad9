#pragma once

namespace lumaro2d {

// Random numbers from the engine's one generator. The limits of a range may come in any order.
class LMRandom {
public:
    static bool randomBool();
    static float random0_1();                           // [0, 1)
    static float randomPercent();                       // [0, 100)

    // Both ends included.
    static int randomIntBetween(int a, int b);
    static int randomIntRange(int centre, int spread);
    static int randomInt(int n);                        // between 0 and n

    static float randomFloatBetween(float a, float b);
    static float randomFloatRange(float centre, float spread);
    static float randomFloat(float x);                  // between 0 and x
};

}  // namespace lumaro2d
