package Global;

/** Native methods without a result must be called on the game's thread. Other threads get there with `run`. */
public class GameThread {
    /** Runs the task at the start of the game's next frame. */
    public static native void run(Runnable task);
}
