#pragma once

namespace engine {

// The thread that the game runs on. What Java calls acts at once and there; from its other threads Java gets there with
// `Global.GameThread.run(Runnable)`, which runs at the start of the next frame.
class GameThread {
public:
    // At each start of the game, on the thread that will run it. Before the first start `act` refuses every thread; in a
    // program without a Java machine it refuses none.
    static void enter();

    // The body of every exported function that does more than give a value. Elsewhere it doesn't run: the Java caller
    // gets an IllegalStateException.
    template <class Function>
    static void act(Function function) { if (isHere()) function(); }

private:
    static bool isHere();                           // false with the exception on its way
};

}  // namespace engine
