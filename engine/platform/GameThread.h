#pragma once

namespace engine {

// The thread that the game runs on. What Java calls acts at once and there; from its other threads Java gets there with
// `Global.GameThread.run(Runnable)`, which runs at the start of the next frame.
class GameThread {
public:
    // At each start of the game: from here on it is the calling thread. Before the first one no thread is right, but for
    // programs without a Java machine, where any is.
    static void enter();

    // The body of every exported function that does more than give a value. Elsewhere it doesn't run: the Java caller
    // gets an IllegalStateException.
    template <class Function>
    static void act(Function function) { if (isHere()) function(); }

private:
    static bool isHere();                           // false with the exception on its way
};

}  // namespace engine
