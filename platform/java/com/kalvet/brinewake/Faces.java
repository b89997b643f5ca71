package com.kalvet.brinewake;

import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.util.ArrayList;
import java.util.List;
import java.util.stream.Stream;

/** The faces of other captains. A desktop knows nobody's, so each gets an officer's portrait, and keeps it. */
final class Faces {
    /** The game names the ids of a list, then wants their faces: friends, those to be invited, owners of islands. */
    private static final List<List<String>> WANTED = List.of(new ArrayList<>(), new ArrayList<>(), new ArrayList<>());
    private static final String[] FOLDERS = {"HeadImage", "HeadImage", "MineUser"};

    private Faces() {}

    static synchronized void clear(int type) {
        if (isKnown(type)) WANTED.get(type).clear();
    }

    static synchronized void want(int type, String id) {
        WANTED.get(type).add(id);
    }

    static synchronized void fetch(int type) {
        if (!isKnown(type)) return;
        List<String> ids = List.copyOf(WANTED.get(type));
        Path folder = Path.of(Brinewake.x1(), FOLDERS[type]);
        Thread painter = new Thread(() -> paint(ids, folder), "faces");
        painter.setDaemon(true);
        painter.start();
    }

    private static boolean isKnown(int type) {
        return type >= 0 && type < FOLDERS.length;
    }

    private static void paint(List<String> ids, Path folder) {
        try {
            List<Path> portraits = portraits();
            Files.createDirectories(folder);
            for (String id : ids) {
                if (!isFileName(id)) continue;
                Path portrait = portraits.get(Math.floorMod(id.hashCode(), portraits.size()));
                // The game may be reading the old one.
                Path copy = Files.createTempFile(folder, null, null);
                Files.copy(portrait, copy, StandardCopyOption.REPLACE_EXISTING);
                Files.move(copy, folder.resolve(id + ".png"), StandardCopyOption.ATOMIC_MOVE);
                Brinewake.y1(id);
            }
        } catch (IOException | ArithmeticException e) {
            System.err.println("No faces: " + e);
        }
    }

    /** Other players' ids become file names. */
    private static boolean isFileName(String id) {
        return !id.isEmpty() && !id.matches("(?s).*[/\\\\\0].*");
    }

    /** They lie in the app's package, beside this part. */
    private static List<Path> portraits() throws IOException {
        Path pictures = Path.of(System.getProperty("java.class.path")).resolveSibling("pack/package");
        try (Stream<Path> files = Files.list(pictures)) {
            return files.filter(file -> file.getFileName().toString().matches("adjutant-\\d+\\.png")).sorted().toList();
        }
    }
}
