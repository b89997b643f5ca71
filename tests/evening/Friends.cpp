/*
 * Lets two captains bind their accounts, find each other, and exchange visits, letters, presents
 * and an invitation code. Each deed runs in its captain's own game, so Ann and Bob share nothing
 * in memory. A deed sends a request or presses buttons, waits until the reply or the game's state
 * shows the result, and returns a few words about it. Many deeds build on what an earlier one left
 * behind, so their order in the chapters matters.
 */
#include "foundation/FacebookController.h"
#include "model/Player.h"
#include "online/CInviteCode.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"
#include "tests/evening/Deed.h"
#include "tests/evening/Finger.h"
#include "foundation/Settings.h"

using engine::Value;

namespace {

PackSend& post() { return *PackSend::singleton(); }
SocialInfo& social() { return *SocialInfo::singleton(); }
const std::string& ownID() { return social().getPlatformID(); }
// Needs a filled list in this captain's own game, as findFriends leaves it.
const UserInfo& theFriend() {
    expect(!social().getFriends().empty(), "has no friend");
    return social().getFriends().front();
}

// An entry of a mailbox, as its screen shows it.
const Value& first(const Value& reply) {
    expect(reply["list"].size() > 0, "there is nothing");
    return reply["list"][0];
}
// The braces make a list with one element: record 12 gives {12}, not twelve zeros.
std::vector<int32_t> record(const Value& entry) { return {entry["record"].toInt()}; }
std::string letterText(const Value& entry) { return entry["name"].text() + ": " + entry["content"].text(); }
std::string presentText(const Value& award) {
    return award["number"].text() + " of " + award["type"].text() + " " + award["id"].text();
}

// --- They find each other ---

std::string bind() {
    FacebookController::singleton()->BeginBindPlatform();
    FacebookController::singleton()->RequestMyPlatform();
    // The ID may come later than the request for it, and the server is told only after that. In a
    // game that has it already, the wait ends at once.
    waitUntil([] { return !ownID().empty(); });
    post().sendFacebookID();
    return "as " + social().getPlatformName();
}

std::string findFriends() {
    FacebookController::singleton()->RequestFriendsInfo();
    waitUntil([] { return !social().getFriends().empty(); });
    return theFriend().name + " plays, " + std::to_string(social().getNoDataFriends().size()) + " could be asked";
}

// His friends still know him, but nobody speaks for him any more.
std::string leaveFriends() {
    FacebookController::singleton()->LogoutFacebook();
    post().sendUnBindPlatform();
    // The answer to this letter is the proof: it goes out after the unbinding, and anything but 0
    // means a refusal. Sender and friend are looked up after the logout, so both must have
    // outlived it.
    const Value result = hearAfter(
        [] { post().sendLeaveFriendMessage(_PlatformFacebook, ownID(), theFriend().platformID, "Still here!"); });
    expect(result.toInt() != 0, "his letters still arrive");
    return "";
}

std::string invite() {
    expect(!social().getNoDataFriends().empty(), "has nobody to invite");
    const std::string name = social().getNoDataFriends().front().name;
    post().sendInviteFriend(_PlatformFacebook, social().getNoDataFriends().front().platformID);
    waitUntil([] { return !FacebookController::singleton()->invitation().empty(); });
    return name;
}

// Aboard his friend's ship.
void goAboard() {
    openChat("Friends");
    pressWhenThere("Visit");
    waitToRead("Write");
}
// Undoes goAboard, which leaves two screens open. Whatever opens another on top closes that first,
// as writeLetter does.
void leaveShip() {
    closeScreen();
    closeScreen();
}

std::string visit() {
    const int64_t before = player().getMoney();
    goAboard();
    waitUntil([&] { return player().getMoney() > before; });
    pressWhenThere("OK");
    takePicture("visits");
    leaveShip();
    return "finds " + std::to_string(player().getMoney() - before) + " coins on the doorstep";
}

// --- Letters ---

std::string writeLetter() {
    goAboard();
    pressWhenThere("Write");
    write("Herring at nine?");
    // It hangs on the board.
    waitToRead("(ID" + std::to_string(player().getRoleID()) + ")");
    takePicture("writes");
    closeScreen();
    leaveShip();
    return "to " + theFriend().name;
}

std::string countMail() {
    post().sendRequestFriendsMSG(true);
    waitUntil([] { return social().getMsgObject()["num_leave_msg"].toInt() > 0; });
    return social().getMsgObject()["num_leave_msg"].text() + " letter";
}

Value letters() {
    return hearAfter([] { post().sendQueryMessage(_PlatformFacebook, ownID(), "", 0, true); });
}

// Leaves the screen with the letters open; burnLetter starts from there.
std::string readLetter() {
    openChat("Friends");
    pressWhenThere("Letters");
    waitToRead("Herring at nine?");
    takePicture("has a letter");
    // The reply is a temporary that lives to the end of this statement, long enough for letterText
    // to build its string. An entry kept by reference would be gone by the next line.
    return letterText(first(letters()));
}

std::string burnLetter() {
    // Tapped by its place, not by a caption, so it has to move when the layout of the screen does.
    // The mailbox must hold just this one letter, else the text awaited next would not come.
    constexpr engine::Point firstCross{830, 460};
    finger().tap(firstCross);
    waitToRead("Nothing here");
    closeScreen();
    expect(letters()["list"].size() == 0, "it is still there");
    return "";
}

// --- Presents ---

Value gifts() {
    return hearAfter([] { post().sendRequestPresentGoods(); });
}

std::string give() {
    goAboard();
    // Both rounds press the same buttons, and only the answer differs: the first present goes off,
    // the second is refused for the day. The answer needs an OK of its own before the ship can be
    // left.
    for (const char* answer :
         {"It waits in your friend's mailbox", "Your friend has had a present from you today"}) {
        pressWhenThere("Give");
        waitToRead("Red resin");
        takePicture("gives");
        pressWhenThere("OK");
        waitToRead(answer);
        pressWhenThere("OK");
    }
    leaveShip();
    return "to " + theFriend().name + ", but no second one today";
}

std::string unpack() {
    const auto things = [] { return player().getPackage().numOfProperties(); };
    const int32_t before = things();
    openChat("Friends");
    pressWhenThere("Letters");
    pressWhenThere("Presents");
    waitToRead("gives you");
    takePicture("has a present");
    finger().press("Take");
    waitUntil([&] { return things() > before; });
    closeScreen();
    return "from " + theFriend().name;
}

std::string askFor() {
    const Value gift = gifts()["presents"][1];
    const Value reply =
        hearAfter([&] { post().sendDemandGoodsForfriend({theFriend().platformID}, gift["record"].toInt()); });
    expect(reply["result"].toInt() == 0, "it is refused");
    return gift["type"].text() + " " + gift["id"].text();
}

Value requests() {
    return hearAfter([] { post().sendQueryRequires(_PlatformFacebook, ownID(), 0); });
}

std::string grant() {
    const Value request = first(requests());
    const Value reply =
        hearAfter([&] { post().sendAcceptRequireMessage(_PlatformFacebook, ownID(), record(request), true); });
    expect(reply["records"].size() == 1, "nobody hears it");
    return "to " + request["name"].text();
}

// The same query serves both sides: Ann found the request in it, and Bob finds his own there with
// "back" set to 1. The reply to its deletion lists what it has brought.
std::string takeGranted() {
    const Value answered = first(requests());
    expect(answered["back"].toInt() == 1, "nothing has come back");
    const Value reply =
        hearAfter([&] { post().sendDeleteRequireMessage(_PlatformFacebook, ownID(), record(answered)); });
    expect(reply["list"].size() == 1, "it is empty");
    return presentText(reply["list"][0]);
}

// --- The invitation code goes from captain to captain ---

std::string tellCode() {
    expect(!Settings::invitationCode.empty(), "has none");
    hearAfter([] {
        post().sendLeaveFriendMessage(_PlatformFacebook, ownID(), theFriend().platformID, Settings::invitationCode);
    });
    return Settings::invitationCode;
}

std::string useCode() {
    // The code can be looked for in the first letter because burnLetter has removed the earlier
    // one, whose greeting could else be taken for it.
    const std::string code = first(letters())["content"].text();
    post().sendInviteCodeAward(code, CInviteCode::singleton()->GetRandAward(3));
    waitUntil([] { return Settings::usedInvitationCode; });
    return code;
}

// Both show themselves before either looks, since findFriends waits until there is somebody to
// find.
constexpr Deed gathering[] = {
    {Ann, "shows herself to friends", bind},
    {Bob, "shows himself to friends", bind},
    {Ann, "looks for friends", findFriends},
    {Bob, "looks for friends", findFriends},
    {Ann, "invites somebody who doesn't play", invite},
    {Ann, "visits her friend", visit},
};

constexpr Deed writing[] = {
    {Ann, "writes a letter", writeLetter},
    {Bob, "hears that something has come", countMail},
    {Bob, "reads it", readLetter},
    {Bob, "burns it", burnLetter},
    {Ann, "gives a present", give},
    {Bob, "unpacks it", unpack},
    {Bob, "asks for another", askFor},
    {Ann, "grants it", grant},
    {Ann, "writes down her invitation code", tellCode},
};

constexpr Deed unpacking[] = {
    {Bob, "finds what he had asked for", takeGranted},
    {Bob, "uses the code", useCode},
};

// Ann's game has begun from nothing before this chapter, so she has to bind anew. Bob has left by
// then, and still she must find a friend.
constexpr Deed parting[] = {
    {Bob, "wants no more friends today", leaveFriends},
    {Ann, "shows herself to friends again", bind},
    {Ann, "finds her friend again", findFriends},
};

} // namespace

// The spans only view the arrays, which exist for the whole run and lie at the same address in
// each forked game. A deed is handed over by that address alone.
constinit const std::span<const Deed> findingFriends = gathering, writingLetters = writing, openingMail = unpacking,
                                      goingHome = parting;
