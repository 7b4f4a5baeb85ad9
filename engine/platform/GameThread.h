#pragma once

namespace engine {

// The thread that the game runs on. The functions that the library exports to Java change the game at once, so Java
// must call them on this thread. From other threads Java calls `Global.GameThread.run(Runnable)`: the Runnable then
// runs on this thread, at the start of the next frame.
class GameThread {
public:
    // Called at each start of the game, on the thread that will run it. Before the first start `runOrThrow` refuses
    // every thread; in a program without a Java machine it accepts every thread until then.
    static void enter();

    // Runs the body of an exported function. Each exported function that does more than return a value needs this. On
    // another thread the body doesn't run, and the Java caller gets an IllegalStateException.
    template <class Function>
    static void runOrThrow(Function function) { if (checkThread()) function(); }

private:
    static bool checkThread();                      // if false, Java gets an exception when the call returns
};

}  // namespace engine
