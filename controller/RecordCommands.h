#pragma once

#include <cstdint>
#include <string>

// A new version of the app: 1 the player may go on without it, 2 he may not.
struct _updataInfo {
    int32_t upgrade = 0;
    std::string address;
};

// The way into the game, and the player's record: here and on the server.
class RecordCommands {
public:
    // 0 when both network threads run.
    int32_t startupCommunicationThread();
    bool isConnectedToServer() const;

    // --- Login: the app's version first, then the player's account ---
    void sendAppVersion();
    void beginLoadRecord() { initRoleID(); }
    bool initRoleID();
    bool isLoggedIn() const { return loggedIn; }
    void setLoggedIn(bool on) { loggedIn = on; }

    // --- The platform where the player has his account ---
    void waitPlaydeckLoginComplete();
    void onPlaydeckLoginComplete(bool succeeded);

    // --- The record ---
    // Not in a challenge, a battle or a dig, and only the player's own game.
    bool canSaveRecord() const;
    // False when saving is refused now, or fails.
    bool saveRecord();
    void uploadAllRecord(bool reset);
    // For what is paid or given only once: here and on the server.
    void saveAndUploadRecord();
    // Whether going to the background also uploads; the server says.
    bool uploadsInBackground() const { return backgroundUpload; }

private:
    bool backgroundUpload = true;
    bool loggedIn = false;
};
