/*
 * Pictures of short-lived things, which a plain look at a screen would miss. Each function begins
 * a game, sets something going by a message, a notice or a direct call, lets a measured time pass,
 * and saves what is then on the screen. The waits do the real work: a short one catches the effect
 * while it shows, and a longer one after it lets the effect go before the next begins. At the end
 * the functions are tied to their names as Rooms.
 */
#include <string>

#include "battle/Challenge.h"
#include "battle/ChallengeController.h"
#include "controller/Notify.h"
#include "controller/RecordCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "model/Player.h"
#include "platform/engine/Files.h"
#include "tests/album/Album.h"
#include "ui/frame/GameView.h"
#include "ui/toolkit/LoadingLayer.h"

// What comes and goes: the way from screen to screen, and whatever the game tells in passing.

namespace {

void showNight(Album& album) {
    album.beginGame();
    BWPostMessage(messageSetSailFromCity);
    // The dark lasts only a moment, so its picture is taken by the clock. The next one waits for
    // the loading layer itself, however many frames that takes.
    album.play(0.2f);
    album.save("dark");
    album.playUntil([] { return LoadingLayer::singleton()->isVisible(); });
    album.save("ship");
    album.play(0.2f);
    album.save("light");
}

void showSeasons(Album& album) {
    album.beginGame();
    for (uint32_t season = 1; season <= 4; ++season) {
        notify(ObserverKind::Time, &GameListener::eventSeasonChanged, season);
        // The picture comes 2.2 seconds after the notice and the next season 4 seconds later, so
        // the notices stand 6.2 seconds apart and don't run into each other.
        album.play(2.2f);
        album.save(std::to_string(season));
        album.play(4);
    }
}

void showLevels(Album& album) {
    constexpr uint32_t level = 9;
    const auto view = GameView::singleton();
    const auto enter = [&] {
        // The level and four times -1 travel as one text, here "9,-1,-1,-1,-1".
        BWPostMessage(messageEnterChallenge, StringObjectWithFormat("%u,-1,-1,-1,-1", level));
        album.play(1.2f);
    };
    // His own game is fetched back by the number that the phone has kept for him: here none.
    album.beginGame([] { player().setRoleID(0); });
    enter();
    album.save("begins");
    album.play(3);
    album.save("under-way");
    album.tap({134, 30});
    album.play();
    album.save("question");
    album.press("OK");
    album.play();
    // Winning comes first, because only that round goes back and enters the level again. So the
    // second round has a challenge to lose, and after it nobody enters any more.
    for (const bool won : {true, false}) {
        // Asked for anew in each round: the level has been entered again since the last one, so a
        // pointer kept from before the loop could be stale.
        ChallengeController::singleton()->getCurChallenge()->finish(won);
        album.play(1.2f);
        album.save(won ? "won" : "lost");
        album.play(3);
        album.save(won ? "won-result" : "lost-port");
        if (won) view->ChallengeEndReturn2(level);
        if (won) enter();
        album.play(3);
    }
    // Nobody has found anything.
    view->exitCompetition(level, 1);
    album.play(1.2f);
    album.save("drawn");
}

void showAwards(Album& album) {
    album.beginGame();
    const struct {
        const char* name;
        _AwardType type;
        uint32_t id;
        int32_t number;
    } awards[] = {{"coins", _AwardTypeCoin, 0, 2500},
                  {"goods", _AwardTypeGoods, 1101, 30},
                  {"prop", _AwardTypeProp, 1001, 1}};
    for (const auto& award : awards) {
        // All three awards take the same way, and the 3 seconds after each picture keep one from
        // showing in the next.
        GameView::singleton()->obtainItemEffect(award.type, award.id, award.number, false, true);
        album.play(0.35f);
        album.save(award.name);
        album.play(3);
    }
}

void showSaving(Album& album) {
    album.beginGame();
    album.play(4);
    notify(ObserverKind::SaveGame, &GameListener::eventLocalSaveGame, 0);
    album.play(1);
    album.save("on-board");
    album.play(5);
    const auto showAnswers = [&](std::initializer_list<int32_t> results, const std::string& name) {
        for (const int32_t result : results) {
            notify(ObserverKind::SaveGame, &GameListener::eventSaveGame, result);
            album.play(1);
            // The result itself ends the picture's name, sign and all: -2 gives "harbour--2". A
            // result listed twice under one name would be saved twice under it.
            album.save(name + std::to_string(result));
            album.play(5);
        }
    };
    showAnswers({0, 1, -2, -1}, "harbour-");

    const std::string folder = engine::Files::writablePath();
    // No file can be made under /proc, so the saving that follows fails on the phone's side. The
    // path holds for the whole program, so it is put back at once, before any time passes or a
    // picture is saved.
    engine::Files::setWritablePath("/proc/nowhere/");
    recordDesk().saveRecord();
    engine::Files::setWritablePath(folder);
    album.play(1);
    album.save("not-on-board");
    album.play(5);
    // Another prefix, so that 0 and 1 don't take the names of the pictures saved above.
    showAnswers({0, 1}, "only-harbour-");
}

const Room night{"Passing night", showNight}, seasons{"Passing season", showSeasons},
    levels{"Passing level", showLevels}, awards{"Passing award", showAwards}, saving{"Passing saving", showSaving};

} // namespace
