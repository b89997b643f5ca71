package com.kalvet.brinewake;

import java.io.FileNotFoundException;
import java.io.FileReader;
import java.io.IOException;
import java.io.Reader;
import java.io.Writer;
import java.nio.charset.StandardCharsets;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.util.Properties;

/** Values by key, kept over restarts in one file that only the player can read. */
final class Store {
    private final Path file;
    private final Properties values = new Properties();

    Store(Path file) {
        this.file = file;
        try (Reader reader = new FileReader(file.toFile(), StandardCharsets.UTF_8)) {
            values.load(reader);
        } catch (FileNotFoundException first) {
            // Nothing was kept yet.
        } catch (IOException | IllegalArgumentException e) {
            System.err.println("Can't read " + file + ": " + e);
        }
    }

    synchronized String get(String key, String fallback) {
        return values.getProperty(key, fallback);
    }

    /** Written to a new file and renamed, so that a crash never leaves half of it. */
    synchronized void put(String key, String value) {
        if (value.equals(values.setProperty(key, value))) return;
        try {
            // Temporary files are readable by their owner alone.
            Path fresh = Files.createTempFile(file.getParent(), "store", null);
            try (Writer writer = Files.newBufferedWriter(fresh)) {
                values.store(writer, null);
            }
            Files.move(fresh, file, StandardCopyOption.ATOMIC_MOVE, StandardCopyOption.REPLACE_EXISTING);
        } catch (IOException e) {
            System.err.println("Can't write " + file + ": " + e);
        }
    }
}
