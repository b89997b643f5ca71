package com.kalvet.brinewake;

import java.io.IOException;
import java.net.NetworkInterface;
import java.net.SocketException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.Collections;
import java.util.UUID;

/** The app: what the game's library asks of the device, and what the device tells the library. */
public final class Brinewake {
    static {
        System.loadLibrary("brinewake");
    }

    private static final String VERSION = "1.0.0";

    private static Path folder;
    private static Store texts;

    private Brinewake() {}

    /** The first call of all: the data folder is there, and ends in "/". */
    static void launch(String dataFolder) {
        folder = Path.of(dataFolder).toAbsolutePath().normalize();
        texts = new Store(folder.resolve("texts.properties"));
        GameUtils.numbers = new Store(folder.resolve("numbers.properties"));
        y9(x1());
        y2(x7() ? 1 : 0);
        AnnouncemenDlg.nativeAnnouncementStatus(AnnouncemenDlg.hasNews() ? 1 : 0);
        ServerListDownload.start();
    }

    /** An id that nobody else has, made at the first question and kept. Those of the device and the account are secrets. */
    static String ownID(String key) {
        String kept = reStoreStringToXMLJNI(key, "");
        if (kept.isEmpty()) {
            kept = UUID.randomUUID().toString();
            storeStringToXMLJNI(key, kept);
        }
        return kept;
    }

    // --- The device ---

    static String x1() {
        return folder + "/";
    }

    static String x3() {
        return VERSION;
    }

    static String x13() {
        return ownID("device");
    }

    /** The game's server may run on this machine, so its own network counts. */
    static boolean x7() {
        try {
            for (NetworkInterface network : Collections.list(NetworkInterface.getNetworkInterfaces()))
                if (network.isUp()) return true;
        } catch (SocketException e) {
            System.err.println("No word of the network: " + e);
        }
        return false;
    }

    static void x5() {
        if (!Screen.close()) y6();
    }

    static void delFile(String path) {
        Path file = Path.of(path).toAbsolutePath().normalize();
        if (!file.startsWith(folder) || Files.isDirectory(file)) {
            System.err.println("Not a file of the game: " + path);
            return;
        }
        try {
            Files.deleteIfExists(file);
        } catch (IOException e) {
            System.err.println("Can't delete " + file + ": " + e);
        }
    }

    static void storeStringToXMLJNI(String key, String value) {
        texts.put(key, value);
    }

    static String reStoreStringToXMLJNI(String key, String fallback) {
        return texts.get(key, fallback);
    }

    // --- What the player sees ---

    static void x6(String title, String text) {
        Screen.showBox(title, text);
    }

    static void showdisconnectExit(int mode) {
        Screen.showBox(Screen.text("connection.title"), Screen.text("connection." + mode));
    }

    static void x2(String address) {
        Opener.open(address, Screen.text("open.title"), address, null);
    }

    /** A letter to the makers, as soon as they have an address. */
    static void x18(String recipient, String subject, String body) {
        if (recipient.isEmpty()) Screen.showBox(Screen.text("letter.title"), Screen.text("letter.none"));
        else Opener.open(Opener.mail(recipient, subject, body), Screen.text("open.title"), recipient, null);
    }

    /** Friends are told by mail, the one way to share that every desktop has. */
    static void x4() {
        String subject = Screen.text("share.subject"), words = getShareString();
        Opener.open(Opener.mail("", subject, words), subject, Screen.text("share.otherwise") + "\n\n" + words,
                Brinewake::nativeShareSuccess);
    }

    /** The desktop shows no logo while the game starts. */
    static void setImageKalvet() {}

    static void x15(int pack, String order) {
        Purse.buy(pack, order);
    }

    // --- Faces of other players: their ids list by list, then the pictures ---

    static void x8(int type) {
        Faces.fetch(type);
    }

    static void x10(int type) {
        Faces.clear(type);
    }

    static void x11(String id) {
        Faces.want(0, id);
    }

    static void x11_1(String id) {
        Faces.want(1, id);
    }

    static void x11_2(String id) {
        Faces.want(2, id);
    }

    /** How many will come. */
    static void x12(int count) {}
    static void x12_1(int count) {}
    static void x12_2(int count) {}

    // --- What only phones have: game centres, notices while the app sleeps ---

    static void x42(int board) {
        Screen.showBox(Screen.text("missing.title"), Screen.text("missing.boards"));
    }

    static void x40(int board, int score) {}
    static void x14(boolean on) {}
    static void x32(String player) {}

    // --- What the device tells the game ---

    /** A player's face has arrived. */
    static native void y1(String id);
    /** Whether there is a network: 1 or 0. */
    static native void y2(int online);
    /** The social platform: logged in, invitations sent, own id and name ready, friends ready. */
    static native void y3();
    static native void y4();
    static native void y5();
    static native void nativeRequestFriendsPlatformSucceed();
    /** Leave. */
    static native void y6();
    /** Gold: it is paid; a step on the way there; the request is over. */
    static native void y8(int pack, String order);
    static native void y11(int step, int pack);
    static native void nativeIapRequestReturn();
    /** The data folder. */
    static native void y9(String folder);
    /** Memory is short. */
    static native void y10();
    static native long getPlayerRoleID();
    static native String getShareString();
    static native void nativeShareSuccess();
}
