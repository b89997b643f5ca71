package com.kalvet.brinewake;

import java.io.IOException;
import java.io.InputStream;
import java.nio.charset.StandardCharsets;

/** News for the players, shown before the login; everyone sees each of them once. */
public final class AnnouncemenDlg {
    private AnnouncemenDlg() {}

    static boolean hasNews() {
        String news = news();
        return !news.isEmpty() && !news.equals(Brinewake.reStoreStringToXMLJNI("news", ""));
    }

    static void AnnouncemenDlgShow() {
        if (!hasNews()) {
            nativeDlgButtonClick();
            return;
        }
        String news = news();
        String title = news.lines().findFirst().orElseThrow();
        Screen.showBox(title, news.substring(title.length()).strip(), Screen.text("news.button"), () -> {
            Brinewake.storeStringToXMLJNI("news", news);
            nativeDlgButtonClick();
        });
    }

    /** The title in the first line, then the text, if any. */
    private static String news() {
        try (InputStream file = AnnouncemenDlg.class.getResourceAsStream("News.txt")) {
            return file == null ? "" : new String(file.readAllBytes(), StandardCharsets.UTF_8).strip();
        } catch (IOException e) {
            return "";
        }
    }

    static native void nativeAnnouncementStatus(int shown);
    static native void nativeDlgButtonClick();
    static native int nativeGetChannelID();
}
