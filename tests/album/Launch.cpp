/*
 * Plays the way from signing on to the first screen, with each answer of the server given by hand,
 * late, refused, damaged or not at all. The usual order is the leave to play, the welcome and then
 * the record, and comeIn goes through all of it for rooms that begin behind the door. The later
 * rooms start from there and look at the story, the settings and the game without a network, while
 * the helm begins a game directly.
 */
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "tests/album/Album.h"
#include "tests/album/WayIn.h"
#include "ui/frame/GameView.h"
#include "ui/frame/GuideView.h"

// The way into the game, with a harbour that answers, and with one that doesn't.

namespace {

// In seconds, and long enough for the game to give up waiting for an answer.
constexpr float patience = 31;

// The player has read the news, and the platform knows him.
void signOn(Album& album) {
    g_NetworkState = true;
    appVersion = "1.0.0";
    album.play(0.2f);
    // Both are filled in before the message is posted, so that whoever hears of the login finds
    // the player's id and name.
    PlaydeckUUID = "0123456789abcdef0123456789abcdef";
    PlaydeckUserID = "Ada Anchor";
    BWPostMessage(messagePlaydeckLoginComplete);
    album.play(1.5f);
}

// The three answers of a sign-on that goes well, to be sent in this order. Rooms for trouble leave
// one out or send another in its place.
void mayPlay(Album& album) { album.reply(1, 4, {{"systime", 1'700'000'000}}); }
void welcome(Album& album) { album.reply(1, 1, {{"role_id", "1000"}, {"save_count", 1}, {"download_save", 1}}); }
void sendRecord(Album& album) { album.reply(10, 7, {{"result", 0}, {"RoleID", "1000"}, {"Reset", 1}}); }

} // namespace

// Stands outside the unnamed namespace because rooms in other files call it too.
void comeIn(Album& album) {
    signOn(album);
    mayPlay(album);
    welcome(album);
    sendRecord(album);
    album.play(1);
}

namespace {

void showWayIn(Album& album) {
    album.play(1);
    album.save("first");
    signOn(album);
    album.save("asking");
    // The record is held back here, so the screen can be caught while it is fetching.
    mayPlay(album);
    welcome(album);
    album.play(1);
    album.save("fetching");
    sendRecord(album);
    album.play(1);
    album.save("ready");
}

const Room wayIn{"Launch", showWayIn};

void showSilence(Album& album) {
    signOn(album);
    album.play(patience);
    album.save("no-answer");
    // It comes late, and is welcome.
    mayPlay(album);
    welcome(album);
    album.save("late");
    // The record never comes, so the wait runs out a second time, now after the welcome.
    album.play(patience);
    album.save("died");
    album.pressAndSave("Call again", "again");
    // A negative result in place of a role id: the server refuses him.
    album.reply(1, 1, {{"result", -3}});
    album.play(1);
    album.save("refused");
}

const Room silence{"LaunchSilence", showSilence};

void showUpdates(Album& album) {
    signOn(album);
    // An upgrade of 1 can be put off with "Later"; the 2 sent afterwards is shown as required.
    album.reply(1, 4, {{"upgrade", 1}, {"upgradeurl", "https://brinewake.example"}});
    album.play(1);
    album.save("offered");
    album.pressAndSave("Later", "later");
    album.reply(1, 4, {{"upgrade", 2}, {"upgradeurl", "https://brinewake.example"}});
    album.play(1);
    album.save("required");
}

const Room updates{"LaunchUpdate", showUpdates};

void showDamagedRecord(Album& album) {
    signOn(album);
    mayPlay(album);
    welcome(album);
    // Result 1 instead of the 0 in sendRecord, and no role id with it.
    album.reply(10, 7, {{"result", 1}});
    album.play(0.6f);
    album.save("unread");
}

const Room damagedRecord{"LaunchDamaged", showDamagedRecord};

void showOffline(Album& album) {
    comeIn(album);
    // Cut only after he has come in, so it is the running game that loses its network.
    g_NetworkState = false;
    // His treasures, and back.
    album.tapAndSave({86, 240}, "treasures");
    album.tap({893, 530});
    album.play(4);
    album.save("offline");
}

const Room offline{"LaunchOffline", showOffline};

void showStory(Album& album) {
    comeIn(album);
    album.tap({792, 275});
    album.play(1.4f);
    album.save("dark");
    album.play(3);
    album.save("1");
    for (const char* page : {"2", "3"}) {
        album.tap({480, 320});
        album.play(2.5f);
        album.save(page);
    }
    // One tap for the last page and one more, then five seconds until the port is there.
    album.tap({480, 320});
    album.tap({480, 320});
    album.play(5);
    album.save("port");
}

const Room story{"Story", showStory};

void showSettings(Album& album) {
    comeIn(album);
    album.play(4);
    album.tap({86, 404});
    album.play();
    album.save("boards");
    album.tap({706, 454});
    album.tap({86, 76});
    album.play();
    album.save("on");
    // The four switches stand 76 apart, from 440 down to 212.
    for (const float y : {440, 364, 288, 212}) album.tap({410, y});
    album.save("off");
    album.pressAndSave("About", "about");
    album.tap({706, 534});
    album.pressAndSave("Begin anew", "anew");
    album.press("No");
    album.play(1);
    album.pressAndSave("Fetch another log", "download");
    // Fetching another log asks for the welcome and the record again, but not for the leave to
    // play.
    welcome(album);
    sendRecord(album);
    album.pressAndSave("Cancel", "back");
}

void showHelm(Album& album) {
    album.beginGame();
    album.tap({40, 46});
    album.play();
    album.tapAndSave({42, 143}, "port");
    album.press("Help");
    album.save("first");
    // 26 taps lead from page 1 to page 27.
    for (int page = 2; page <= 27; ++page) album.tap({570, 182});
    album.save("last");
    album.tap({706, 494});
    album.press("Back");
    album.play(1);

    // Added to the layer on the screen before it is shown; 60 puts it above children with a lower
    // order.
    const auto guide = engine::make<GuideView>(nullptr);
    GameView::singleton()->getCurLayer()->addChild(guide, 60);
    guide->show();
    album.play(1);
    album.save("strength");
    album.press("Earn money");
    album.save("money");
}

const Room helm{"Helm", showHelm};

const Room settings{"Settings", showSettings};

} // namespace
