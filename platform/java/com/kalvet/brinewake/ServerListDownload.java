package com.kalvet.brinewake;

import java.io.IOException;
import java.net.URI;
import java.net.http.HttpClient;
import java.net.http.HttpRequest;
import java.net.http.HttpResponse;
import java.time.Duration;

/** Fetches a list of further game servers from the web address in the setting BRINEWAKE_SERVER_LIST, if any. */
public final class ServerListDownload {
    private ServerListDownload() {}

    static void start() {
        String address = System.getenv("BRINEWAKE_SERVER_LIST");
        if (address == null || address.isEmpty()) return;
        Thread download = new Thread(() -> download(address), "server list");
        download.setDaemon(true);
        download.start();
    }

    private static void download(String address) {
        try {
            HttpRequest request = HttpRequest.newBuilder(URI.create(address)).timeout(Duration.ofSeconds(10)).build();
            HttpResponse<String> answer = HttpClient.newHttpClient().send(request, HttpResponse.BodyHandlers.ofString());
            if (answer.statusCode() != 200) throw new IOException("status " + answer.statusCode());
            nativeGetServerList(answer.body());
        } catch (IOException | InterruptedException | IllegalArgumentException e) {
            System.err.println("No server list from " + address + ": " + e);
            nativeGetServerListError();
        }
    }

    static native void nativeGetServerList(String list);
    static native void nativeGetServerListError();
}
