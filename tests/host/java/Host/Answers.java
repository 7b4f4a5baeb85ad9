package Host;

import Global.GameThread;
import java.lang.reflect.Method;
import java.util.Queue;
import java.util.concurrent.ConcurrentLinkedQueue;
import java.util.stream.IntStream;

/** Calls the game as the libraries for ads and billing do: at any moment, on threads of their own. */
class Answers {
    private static final Queue<String> faults = new ConcurrentLinkedQueue<>();

    /** Calls one function each millisecond, all in turn for some rounds. The last one is called only at the end. */
    static void send(String[] functions, int rounds) {
        new Thread(() -> {
            try {
                int last = functions.length - 1;
                for (int i = 0; i < rounds * last; ++i) {
                    send(functions[i % last], i);
                    Thread.sleep(1);
                }
                send(functions[last], 0);
            } catch (ReflectiveOperationException | InterruptedException fault) {
                faults.add(fault.toString());
            }
        }).start();
    }

    /** What went wrong since the last call. */
    static String[] takeFaults() {
        String[] taken = faults.toArray(new String[0]);
        faults.clear();
        return taken;
    }

    /** Sends a task to the game's thread after the game has ended. The next game must not run it. */
    static void sendLate() {
        GameThread.run(() -> Calls.text());
    }

    /** Calls a function on this thread. One without a result must be refused, and is called again on the game's. */
    private static void send(String function, int number) throws ReflectiveOperationException {
        Method method = find(function);
        Class<?>[] types = method.getParameterTypes();
        Object[] arguments = IntStream.range(0, types.length).mapToObj(i -> makeArgument(types[i], i, number)).toArray();
        boolean acts = method.getReturnType() == void.class;
        if (isRefused(method, arguments) != acts) faults.add(function + " from another thread");
        if (!acts) return;
        GameThread.run(() -> {
            if (isRefused(method, arguments)) faults.add(function + " on the game's thread");
        });
    }

    private static boolean isRefused(Method method, Object[] arguments) {
        try {
            method.invoke(null, arguments);
            return false;
        } catch (ReflectiveOperationException refused) {
            Throwable cause = refused.getCause();
            if (!(cause instanceof IllegalStateException) || !cause.getMessage().contains("GameThread.run")) {
                faults.add(method + ": " + cause);
            }
            return true;
        }
    }

    private static Method find(String function) throws ReflectiveOperationException {
        int end = function.lastIndexOf('_');
        String type = function.substring("Java_".length(), end).replace('_', '.');
        for (Method method : Class.forName(type).getDeclaredMethods()) {
            if (!method.getName().equals(function.substring(end + 1))) continue;
            method.setAccessible(true);
            return method;
        }
        throw new NoSuchMethodException(function);
    }

    /** Texts are a product, then an order number, which some calls share: stores may report an order twice. */
    private static Object makeArgument(Class<?> type, int place, int number) {
        if (type == int.class) return number % 5;
        if (type == float.class) return 100.0f;
        if (type == boolean.class) return number % 2 == 0;
        if (type == String[].class) return new String[] {"jewels_1", "jewels_2"};
        return place == 0 ? "jewels_1" : "order " + number / 4;
    }
}
