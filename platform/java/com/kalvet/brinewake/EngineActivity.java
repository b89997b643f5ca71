package com.kalvet.brinewake;

/** What the engine's activity offers besides: the sound switches and Facebook, which desktops do without. */
public final class EngineActivity {
    private EngineActivity() {}

    /** The game plays its sounds itself. */
    static void setMusicEnable(boolean on) {}
    static void setSoundEnable(boolean on) {}

    static boolean IsBindPlatform() {
        return false;
    }

    static void BeginBindPlatform() {
        Screen.showBox(Screen.text("missing.title"), Screen.text("missing.facebook"));
    }

    static void inviteFriends(String text) {
        BeginBindPlatform();
    }

    /** An answer without an id, so that nobody waits for one. */
    static void RequestMyPlatform() {
        Brinewake.y5();
    }

    static void RequestFriendsInfo() {
        Brinewake.nativeRequestFriendsPlatformSucceed();
    }

    static void LogoutFacebook() {}

    static int getFriendNum() {
        return 0;
    }

    static String getFriendNameAtIndex(int index) {
        return null;
    }

    static String getFriendIdAtIndex(int index) {
        return null;
    }

    static String getMyFacebookName() {
        return null;
    }

    static String getMyFacebookId() {
        return null;
    }
}
