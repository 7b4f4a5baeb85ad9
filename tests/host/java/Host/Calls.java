package Host;

import java.lang.reflect.Method;
import java.lang.reflect.Modifier;
import java.util.ArrayList;
import java.util.Arrays;
import java.util.HashMap;
import java.util.List;
import java.util.Map;
import java.util.Set;
import java.util.TreeSet;

/** Records the game's calls to its host, and answers them as the test has set. */
public class Calls {
    private static final List<String> lines = new ArrayList<>();
    private static final Map<String, String> answers = new HashMap<>();
    private static final Set<String> called = new TreeSet<>();
    private static final Set<Class<?>> classes = new TreeSet<>((a, b) -> a.getName().compareTo(b.getName()));

    /** Each method of the host calls this with its arguments. Records the call and returns the method's answer. */
    public static String text(Object... arguments) {
        StackWalker.StackFrame caller = StackWalker.getInstance(StackWalker.Option.RETAIN_CLASS_REFERENCE)
            .walk(frames -> frames.filter(frame -> frame.getDeclaringClass() != Calls.class).findFirst().get());
        String method = name(caller.getDeclaringClass(), caller.getMethodName());
        StringBuilder line = new StringBuilder(method);
        for (Object argument : arguments) {
            line.append(' ').append(argument instanceof String[] list ? Arrays.toString(list) : argument);
        }
        lines.add(line.toString());
        called.add(method);
        classes.add(caller.getDeclaringClass());
        return answers.getOrDefault(method, "");
    }

    public static boolean flag(Object... arguments) {
        return text(arguments).equals("true");
    }

    public static double number(Object... arguments) {
        String answer = text(arguments);
        return answer.isEmpty() ? 0 : Double.parseDouble(answer);
    }

    static void answer(String method, String answer) {
        answers.put(method, answer);
    }

    /** Drops the calls and the answers of the test before. */
    static void forget() {
        lines.clear();
        answers.clear();
    }

    /** The calls since the last `take`, one line each. */
    static String[] take() {
        String[] taken = lines.toArray(new String[0]);
        lines.clear();
        return taken;
    }

    /** Methods that the game has never called, in those classes of the host of which it has called some method. */
    static String[] uncalled() {
        List<String> names = new ArrayList<>();
        for (Class<?> type : classes) {
            for (Method method : type.getDeclaredMethods()) {
                String name = name(type, method.getName());
                if (!Modifier.isNative(method.getModifiers()) && !called.contains(name)) names.add(name);
            }
        }
        return names.toArray(new String[0]);
    }

    /** Loads the game, as the Android host does before anything else. */
    static void load(String library) {
        System.load(library);
    }

    private static String name(Class<?> type, String method) {
        return type.getName().replace('.', '/') + "." + method;
    }
}
