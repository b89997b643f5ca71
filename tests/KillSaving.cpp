// Kills a saving game N times, at any moment, and starts it again: kill_saving [N], 100 when no number is given.
//
// The captain has a thousand things, some of them coins, the others goods in his hold; each save sells one. Whoever
// starts after a kill must find the game that was reported as saved last, or the one that was being written, and all
// thousand things. Between the saves he also goes shopping: whatever he has paid for is there, or its price is.

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <cstdlib>

#include "controller/GameRecord.h"
#include "controller/RecordCommands.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "platform/engine/Random.h"
#include "tests/GameFolder.h"
#include "tests/HonestPurse.h"

namespace {

constexpr uint32_t goods = 2001;
constexpr int64_t things = 1000, role = 7;

// What the killer and the games know of each other.
struct Journal {
    // By their coins.
    std::atomic<int64_t> begun, saved;
    std::atomic<int32_t> saves, purchases, letters;
    std::atomic<bool> playing;
};

void setCoins(int64_t coins) {
    player().setMoney(coins);
    player().reduceCargo(goods, things);
    player().addCargo(goods, things - coins, 1);
}

bool startsWell(const Journal& journal) {
    const int32_t result = GameRecord::singleton()->loadAllGameRecord(role);
    const int64_t coins = player().getMoney(), held = player().getCargoNumberByID(goods);
    if (result == 0 && coins + held == things && (coins == journal.saved || coins == journal.begun))
        return HonestPurse::isHonest();
    std::printf("loaded %d: %ld coins and %ld goods; saved were %ld coins, and %ld begun\n", result, coins, held,
                journal.saved.load(), journal.begun.load());
    std::fflush(stdout);
    return false;
}

// Until it is killed.
[[noreturn]] void play(Journal& journal) {
    if (!startsWell(journal)) std::_Exit(1);
    journal.saved = player().getMoney();
    journal.letters += HonestPurse::readLetter();
    journal.playing = true;
    for (int64_t coins = journal.saved + 1;; ++coins) {
        setCoins(coins % things);
        journal.begun = coins % things;
        journal.purchases += HonestPurse::spend();
        const bool isSaved = coins % 2 ? recordDesk().saveRecord() : recordDesk().savePackageOnly();
        if (!isSaved) std::_Exit(2);
        journal.saved = coins % things;
        ++journal.saves;
    }
}

// False when the game has ended by itself: it has found something wrong.
bool playAndKill(Journal& journal) {
    journal.playing = false;
    const pid_t game = ::fork();
    if (game == 0) play(journal);
    int status = 0;
    while (!journal.playing && ::waitpid(game, &status, WNOHANG) == 0) ::usleep(100);
    constexpr uint32_t longest = 150'000;
    if (journal.playing) ::usleep(engine::random32() % longest);
    ::kill(game, SIGKILL);
    if (journal.playing) ::waitpid(game, &status, 0);
    return WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
}

} // namespace

int main(int count, char** arguments) {
    const int32_t kills = count > 1 ? std::atoi(arguments[1]) : 100;
    const GameFolder folder;
    GameModel* model = GameModel::singleton();
    model->loadBasicGameData();
    recordDesk().resetGameProgress();
    player().setRoleID(role);
    void* shared = ::mmap(nullptr, sizeof(Journal), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    Journal& journal = *new (shared) Journal{};
    setCoins(0);
    HonestPurse::open();
    if (!recordDesk().saveRecord()) return 2;

    for (int32_t kill = 1; kill <= kills; ++kill) {
        if (playAndKill(journal)) continue;
        std::printf("kill %d: the game was lost\n", kill);
        return 1;
    }
    std::printf("%d kills, %d saves, %d purchases, %d letters for open boxes: every start found its game\n", kills,
                journal.saves.load(), journal.purchases.load(), journal.letters.load());
}
