package Global;

/** The way to the game's thread from all others. Every call to the game takes it, but for those that only give a value. */
public class GameThread {
    /** Runs the task at the start of the game's next frame. */
    public static native void run(Runnable task);
}
