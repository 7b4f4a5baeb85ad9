#pragma once

namespace engine {

// The thread that the game runs on. Functions that Java calls act at once, so they must be called on this thread. From
// its other threads Java gets here with `Global.GameThread.run(Runnable)`, which runs at the start of the next frame.
class GameThread {
public:
    // Called at each start of the game, on the thread that will run it. Before the first start `act` refuses every
    // thread; in a program without a Java machine it refuses none.
    static void enter();

    // Runs the body of an exported function. Each one that does more than return a value needs it. On another thread
    // the body doesn't run, and the Java caller gets an IllegalStateException.
    template <class Function>
    static void act(Function function) { if (isHere()) function(); }

private:
    static bool isHere();                           // when false, the exception waits for the Java caller
};

}  // namespace engine
