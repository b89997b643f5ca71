/*
 * Lets two captains fight over one mine island. A battle keeps to one order: choose the kind, ask
 * the server, enter, and tell ResourceFight how it ended. What the game then knows of the island
 * is read from MineIslandMgr, so describe is only as fresh as the last answer.
 */
#include "model/Player.h"
#include "online/PackSend.h"
#include "tests/evening/Deed.h"
#include "world/MineIslandMgr.h"
#include "world/ResourceFight.h"

using engine::Value;

namespace {

constexpr _mineIslandGrade grade = _mineIslandPoor;
// The texts of describe and of the deeds spell this number out, and don't follow when it changes.
constexpr int32_t number = 7;

ResourceFight& contest() { return *ResourceFight::singleton(); }
PackSend& post() { return *PackSend::singleton(); }
const MineIsland& island() { return *MineIslandMgr::singleton()->getMineIslandByGradeAndID(grade, number); }

std::string describe() {
    // Picked by the number of the state, so the order must stay that of the enum. State 2 with Ann
    // as holder gives "somebody else's, held by Ann".
    const char* const states[] = {"free", "one's own", "somebody else's", "fought over", "protected"};
    return "number 7 is " + std::string(states[island().getIslandState()]) +
           (island().isHeld() ? ", held by " + island().occupier.nickname : "");
}

std::string look() {
    contest().setAtGrade(grade);
    hearAfter([] { post().sendResourceFightAllMine(grade); });
    return describe();
}

// With the server's leave. The battle itself stands for all others; the game is only told that he has won it.
std::string take() {
    contest().setOpType(_resOpOccupy);
    hearAfter([] { post().sendResourceChallengeFightMine(grade, number); });
    contest().onEnterOccupyBattle();
    contest().onVictoryOccupy(number);
    expect(contest().getOccupyState() == _playerOccupyHolding, "does not hold it");
    return "";
}

// Shared by both ways a raid can end. By the server's answer, the island must belong to somebody
// else: a free one, or one's own, stops here.
void goToGrab() {
    contest().setOpType(_resOpGrab);
    hearAfter([] { post().sendResourceGrabFightMine(grade, number); });
    expect(island().getIslandState() == _islandOthers, "may not");
    contest().onEnterGrabBattle();
}

std::string failToGrab() {
    goToGrab();
    contest().onFailGrab(number);
    return "";
}

std::string grab() {
    goToGrab();
    contest().onVictoryGrab(number);
    return "";
}

std::string readMail() {
    const Value mails = hearAfter([] { post().sendQuerySystemMessage(_PlatformFacebook, 0); });
    expect(mails["list"].size() > 0, "there is none");
    // Without the pictures.
    const std::string& text = mails["list"][0]["content"].text();
    // Without ", <" find returns npos, and the whole text stays. "Lost 50, <x>" becomes "Lost 50".
    return text.substr(0, text.find(", <"));
}

std::string takeFromMail() {
    const Value mails = hearAfter([] { post().sendQuerySystemMessage(_PlatformFacebook, 0); });
    std::vector<int32_t> records;
    for (const Value& mail : mails["list"].list()) records.push_back(mail["record"].toInt());
    // Read just before the mails are deleted, since that pays out their coins: 1000 here and 1300
    // afterwards make 300.
    const int64_t before = player().getMoney();
    hearAfter([&] { post().sendDeleteSystemMessage(_PlatformFacebook, records); });
    expect(player().getMoney() > before, "there were no coins in it");
    return std::to_string(player().getMoney() - before) + " coins from " + std::to_string(records.size()) +
           " mails";
}

// Her game takes her for the holder until it hears otherwise. The first look asks, the wait sees
// the change arrive, and the second look describes the island after it.
std::string seeItLost() {
    look();
    waitUntil([] { return contest().getOccupyState() != _playerOccupyHolding; });
    return look();
}

std::string leave() {
    contest().queryMyIslandStateBeforeEvacuate(grade, number);
    waitUntil([] { return contest().getOccupyState() == _playerOccupyNone; });
    return "";
}

std::string loseBattle() {
    contest().setOpType(_resOpOccupy);
    hearAfter([] { post().sendResourceChallengeFightMine(grade, number); });
    // Read after the server's leave and before the battle, so the cost covers both entering and
    // losing.
    const int64_t before = player().getMoney();
    contest().onEnterOccupyBattle();
    contest().onFailOccpuy(number);
    return "which costs " + std::to_string(before - player().getMoney()) + " coins";
}

std::string lookCloser() {
    hearAfter([] { post().sendResourceFightQueryMine(grade, number, _queryToShow); });
    return describe();
}

constexpr Deed conquest[] = {
    {Ann, "looks at the mine islands", look},
    {Ann, "beats the guards of number 7", take},
    {Bob, "looks at the mine islands", look},
};

// Ann must hold the island when this begins, or goToGrab fails. Bob has to take it before he can
// leave it.
constexpr Deed robbery[] = {
    {Bob, "looks again", look},
    {Bob, "tries to rob it, and is beaten", failToGrab},
    {Bob, "tries again, and robs it", grab},
    {Ann, "hears of it by mail", readMail},
    {Bob, "comes back, and beats its holder", take},
    {Ann, "looks at the mine islands", seeItLost},
    {Ann, "takes what the island had earned out of her mails", takeFromMail},
    {Bob, "leaves it", leave},
    {Ann, "fights the guards, and loses", loseBattle},
    {Bob, "looks closer", lookCloser},
};

} // namespace

constinit const std::span<const Deed> takingAnIsland = conquest, losingTheIsland = robbery;
