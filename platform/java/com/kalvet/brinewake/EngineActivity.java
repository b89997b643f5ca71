package com.kalvet.brinewake;

/**
 * What the engine's activity offers besides: the sound switches and the social platform. On a desktop the game server
 * stands in for that, and everybody there is everybody's friend.
 */
public final class EngineActivity {
    /** Id and name of each in turn. */
    private static volatile String[] friends = {};

    private EngineActivity() {}

    /** The game plays its sounds itself. */
    static void setMusicEnable(boolean on) {}
    static void setSoundEnable(boolean on) {}

    // --- The player ---

    static boolean IsBindPlatform() {
        return GameUtils.getNumWithKey("bound", 0) == 1;
    }

    static void BeginBindPlatform() {
        GameUtils.saveNumWithKey("bound", 1);
        Brinewake.y3();
    }

    /** He keeps his id: his friends know him by it. */
    static void LogoutFacebook() {
        GameUtils.saveNumWithKey("bound", 0);
    }

    static void RequestMyPlatform() {
        Brinewake.y5();
    }

    static String getMyFacebookName() {
        return IsBindPlatform() ? PlaydeckHelper.captain() : null;
    }

    static String getMyFacebookId() {
        return IsBindPlatform() ? Brinewake.ownID("friend") : null;
    }

    // --- His friends ---

    static void RequestFriendsInfo() {
        try {
            nativeAskForCaptains();
        } catch (UnsatisfiedLinkError withoutWindow) {
            onCaptains(new String[0]);
        }
    }

    static void onCaptains(String[] idsAndNames) {
        friends = idsAndNames;
        Brinewake.nativeRequestFriendsPlatformSucceed();
    }

    static int getFriendNum() {
        return friends.length / 2;
    }

    static String getFriendIdAtIndex(int index) {
        return index >= 0 && index < getFriendNum() ? friends[2 * index] : null;
    }

    static String getFriendNameAtIndex(int index) {
        return index >= 0 && index < getFriendNum() ? friends[2 * index + 1] : null;
    }

    /** The server passes it on. */
    static void inviteFriends(String id) {
        Brinewake.y4();
    }

    /** Asks the server over the game's own connection; the answer comes to onCaptains. */
    private static native void nativeAskForCaptains();
}
