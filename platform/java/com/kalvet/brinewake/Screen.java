package com.kalvet.brinewake;

import java.io.IOException;
import java.io.InputStream;
import java.io.InputStreamReader;
import java.io.UncheckedIOException;
import java.nio.charset.StandardCharsets;
import java.util.Properties;

/** The game's window, as the app's Java part uses it. Where there is no window, boxes are lines on the console. */
final class Screen {
    private static Properties texts;

    private Screen() {}

    /** Read when the first box opens: most starts need none. */
    static synchronized String text(String key) {
        if (texts == null) {
            texts = new Properties();
            try (InputStream file = Screen.class.getResourceAsStream("Texts.properties")) {
                texts.load(new InputStreamReader(file, StandardCharsets.UTF_8));
            } catch (IOException e) {
                throw new UncheckedIOException(e);
            }
        }
        return texts.getProperty(key, key);
    }

    /** A box over the running game; `closed`, if any, runs once the player has pressed its button. */
    static void showBox(String title, String text, String button, Runnable closed) {
        try {
            nativeShowBox(title, text, button, closed);
        } catch (UnsatisfiedLinkError withoutWindow) {
            System.err.println(title + ": " + text);
            if (closed != null) closed.run();
        }
    }

    static void showBox(String title, String text) {
        showBox(title, text, text("ok"), null);
    }

    /** One of the two runs, once the player has answered. Where nobody can, nobody agrees. */
    static void ask(String title, String text, String yes, Runnable agreed, String no, Runnable refused) {
        try {
            nativeAsk(title, text, yes, agreed, no, refused);
        } catch (UnsatisfiedLinkError withoutWindow) {
            System.err.println(title + ": " + text);
            refused.run();
        }
    }

    static void showProgress(boolean on) {
        try {
            nativeShowProgress(on);
        } catch (UnsatisfiedLinkError withoutWindow) {
            // Nobody waits.
        }
    }

    /** As if the player had closed the window: the game saves first. False when there is none. */
    static boolean close() {
        try {
            nativeClose();
            return true;
        } catch (UnsatisfiedLinkError withoutWindow) {
            return false;
        }
    }

    private static native void nativeShowBox(String title, String text, String button, Runnable closed);
    private static native void nativeAsk(String title, String text, String yes, Runnable agreed, String no,
            Runnable refused);
    private static native void nativeShowProgress(boolean on);
    private static native void nativeClose();
}
