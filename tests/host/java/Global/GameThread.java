package Global;

/** The way to the game's thread from all others. There belongs what Java calls of the game, but for what only gives a value. */
public class GameThread {
    /** At the start of the game's next frame. */
    public static native void run(Runnable task);
}
