package com.kalvet.brinewake;

import java.io.IOException;
import java.net.URI;
import java.net.URLEncoder;
import java.nio.charset.StandardCharsets;
import java.util.Set;
import java.util.concurrent.TimeUnit;

/** Hands web and mail addresses to the desktop. Servers name addresses too: nothing else is ever opened. */
final class Opener {
    private static final Set<String> SCHEMES = Set.of("http", "https", "mailto");

    private Opener() {}

    static boolean isAllowed(String address) {
        try {
            String scheme = URI.create(address).getScheme();
            return scheme != null && SCHEMES.contains(scheme.toLowerCase(java.util.Locale.ROOT));
        } catch (IllegalArgumentException e) {
            return false;
        }
    }

    /** `opened`, if any, runs when a program took the address; else the player reads what he can do himself. */
    static void open(String address, String title, String otherwise, Runnable opened) {
        if (!isAllowed(address)) {
            System.err.println("Not an address to open: " + address);
            return;
        }
        Thread waiting = new Thread(() -> {
            if (!start(address)) Screen.showBox(title, otherwise);
            else if (opened != null) opened.run();
        }, "opener");
        waiting.setDaemon(true);
        waiting.start();
    }

    private static boolean start(String address) {
        try {
            Process opener = new ProcessBuilder("xdg-open", address)
                    .redirectOutput(ProcessBuilder.Redirect.DISCARD)
                    .redirectError(ProcessBuilder.Redirect.DISCARD)
                    .start();
            // On some desktops it lasts as long as the program that took the address.
            return !opener.waitFor(3, TimeUnit.SECONDS) || opener.exitValue() == 0;
        } catch (IOException | InterruptedException e) {
            return false;
        }
    }

    static String mail(String recipient, String subject, String body) {
        return "mailto:" + encode(recipient) + "?subject=" + encode(subject) + "&body=" + encode(body);
    }

    private static String encode(String text) {
        return URLEncoder.encode(text, StandardCharsets.UTF_8).replace("+", "%20");
    }
}
