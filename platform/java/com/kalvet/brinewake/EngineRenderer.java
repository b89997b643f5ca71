package com.kalvet.brinewake;

/** What the engine's renderer offers besides: the sign that the player has to wait. */
public final class EngineRenderer {
    private EngineRenderer() {}

    static void setProgressBarVisible() {
        Screen.showProgress(true);
    }

    static void setProgressBarGone() {
        Screen.showProgress(false);
    }
}
