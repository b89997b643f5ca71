package com.kalvet.brinewake;

/** Numbers that the game keeps over restarts, and facts about the device. */
public final class GameUtils {
    static Store numbers;

    private GameUtils() {}

    static void saveNumWithKey(String key, int value) {
        numbers.put(key, Integer.toString(value));
    }

    static int getNumWithKey(String key, int fallback) {
        try {
            return Integer.parseInt(numbers.get(key, Integer.toString(fallback)));
        } catch (NumberFormatException e) {
            return fallback;
        }
    }

    static boolean MultipleGLESContextsAllowed() {
        return true;
    }
}
