package com.kalvet.brinewake;

import java.util.ResourceBundle;

/** The game's window, as the app's Java part uses it. Where there is no window, boxes are lines on the console. */
final class Screen {
    private static final ResourceBundle TEXTS = ResourceBundle.getBundle("com.kalvet.brinewake.Texts");

    private Screen() {}

    static String text(String key) {
        return TEXTS.getString(key);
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
    private static native void nativeShowProgress(boolean on);
    private static native void nativeClose();
}
