package com.kalvet.brinewake;

import java.io.IOException;
import java.io.OutputStream;
import java.io.StringReader;
import java.nio.channels.Channels;
import java.nio.channels.FileChannel;
import java.nio.file.Files;
import java.nio.file.NoSuchFileException;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.nio.file.StandardOpenOption;
import java.nio.file.attribute.PosixFilePermissions;
import java.util.Properties;
import java.util.Set;

/**
 * Values by key, kept over restarts in one file that only the player can read. A copy beside it serves when that file is
 * damaged or gone: it holds his account, by which the server knows his game.
 */
final class Store {
    private final Path file, copy, unfinished;
    private final Properties values = new Properties();

    Store(Path file) {
        this.file = file;
        copy = beside(".copy");
        unfinished = beside(".new");
        // A program that was killed leaves it, with the player's secrets.
        unfinished.toFile().delete();
        if (read(file)) keepCopy();
        else if (read(copy)) save();
    }

    /** False when there is nothing to read. */
    private boolean read(Path from) {
        try {
            String text = Files.readString(from);
            // Disks that lost their power hold zeros where a file should be, a part of it, or nothing at all.
            if (!text.endsWith("\n") || text.indexOf('\0') >= 0) throw new IOException("it is damaged");
            values.load(new StringReader(text));
            return true;
        } catch (NoSuchFileException first) {
            // Nothing was kept yet.
        } catch (IOException | IllegalArgumentException e) {
            values.clear();
            setAside(from, e);
        }
        return false;
    }

    synchronized String get(String key, String fallback) {
        return values.getProperty(key, fallback);
    }

    synchronized void put(String key, String value) {
        if (!value.equals(values.setProperty(key, value))) save();
    }

    private void save() {
        try {
            write();
            keepCopy();
        } catch (IOException e) {
            System.err.println("Can't write " + file + ": " + e);
        }
    }

    /** Only of a file that is whole and on the disk, so that one of the two always is. */
    private void keepCopy() {
        try {
            Files.copy(file, copy, StandardCopyOption.REPLACE_EXISTING, StandardCopyOption.COPY_ATTRIBUTES);
        } catch (IOException e) {
            System.err.println("Can't copy " + file + ": " + e);
        }
    }

    /** To a new file that reaches the disk and is then renamed, so that a crash or a power cut never leaves half of it. */
    private void write() throws IOException {
        unfinished.toFile().delete();
        try (FileChannel channel = FileChannel.open(unfinished,
                Set.of(StandardOpenOption.CREATE_NEW, StandardOpenOption.WRITE),
                PosixFilePermissions.asFileAttribute(PosixFilePermissions.fromString("rw-------")))) {
            OutputStream stream = Channels.newOutputStream(channel);
            values.store(stream, null);
            channel.force(true);
        }
        Files.move(unfinished, file, StandardCopyOption.ATOMIC_MOVE, StandardCopyOption.REPLACE_EXISTING);
        try (FileChannel folder = FileChannel.open(file.getParent())) {
            folder.force(true);
        }
    }

    /** The player's account may still be in it: he can have it mended. */
    private void setAside(Path damaged, Exception reason) {
        Path kept = beside(".unreadable");
        for (int number = 2; Files.exists(kept); ++number) kept = beside(".unreadable" + number);
        System.err.println("Can't read " + damaged + ": " + reason + "; it is kept as " + kept);
        try {
            Files.move(damaged, kept);
        } catch (IOException e) {
            System.err.println("Can't keep it: " + e);
        }
    }

    private Path beside(String ending) {
        return file.resolveSibling(file.getFileName() + ending);
    }
}
