#pragma once

#include <cstdint>
#include <string>

#include "controller/IntervalTimer.h"

// A new version of the app: 1 the player may go on without it, 2 he may not.
struct _updataInfo {
    int32_t upgrade = 0;
    std::string address;
};

// The way into the game, and the player's record: here and on the server. The server's copy is renewed every few
// minutes, and whenever something was paid or given only once.
class RecordCommands {
public:
    RecordCommands();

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

    // --- The record on this device ---
    // Not in a challenge, a battle or a dig, nor while a script runs, and only the player's own game.
    bool canSaveRecord() const;
    // There is one, and only the game has written it.
    bool checkRecord() const;
    // False when saving is refused now, or fails.
    bool saveRecord();
    // The same without a word to the screens, whatever has changed.
    bool saveQuietly();
    bool saveGoldOnly() { return saveQuietly(); }
    bool savePackageOnly() { return saveQuietly(); }
    // For what is paid or given only once: here and on the server.
    void saveAndUploadRecord();

    // --- A game begins ---
    // The first day, for who has never played or wants to begin anew.
    void resetGameProgress();
    // Makes room for a record.
    void resetProgressForDownloadSave();
    // Whether the story begins when he enters the game.
    bool isNewGame() const { return newGame; }
    void setNewGame(bool on) { newGame = on; }

    // --- The record on the server ---
    // Right after the login: loads the record from here, or asks for the server's when that one is newer or the server
    // insists on it.
    void syncRecord(int32_t serverCount, bool serverInsists);
    void downLoadAllRecord();
    // By his account on the social platform.
    void downLoadAllRecordWithPlat();
    // A record is in place.
    void finishLoadRecord();
    void uploadAllRecord(bool reset);
    // His gold alone, and what stands about himself.
    void sendGoldOnly();
    // 0 it is there; -2 he has played on another device since, and this game uploads no more by itself until he logs in
    // again. The more uploads fail, the longer the next may take before the player hears of it.
    void onRecordUploaded(int32_t result);
    bool isOutdated() const { return outdated; }
    void setAutoSaveInterval(int32_t seconds);
    // Whether going to the background also uploads; the server says.
    bool uploadsInBackground() const { return backgroundUpload; }
    void setUploadsInBackground(bool on) { backgroundUpload = on; }

    // --- A battle on the screen, until its last picture is gone ---
    bool isBattleRunning() const { return battleRunning; }
    void setBattleRunning(bool on) { battleRunning = on; }

protected:
    // Every frame.
    void updateRecord(float dt);

private:
    IntervalTimer uploadTimer, answerTimer;
    bool backgroundUpload = true;
    bool outdated = false;
    bool battleRunning = false;
    bool loggedIn = false;
    bool newGame = false;
};

RecordCommands& recordDesk();
