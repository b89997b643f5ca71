/*
 * Puts the islands of the current grade on the sea, each with a board that tells who holds it. The
 * constructor loads the picture sheets, builds the islands and starts a timer that asks the server
 * for news; later events go through updateMineByID, which replaces an island's board with one
 * built from the data of mineDesk. Faces may come late: showHolder uses a default and notes the
 * ID, and dealwithHeadImage redraws the board once the face is there. The map holds only islands
 * that were drawn, so other numbers are ignored.
 */
#include "ui/sea/MineIslands.h"

#include <algorithm>

#include "controller/MineCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "controller/SeaCommands.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"
#include "platform/engine/Action.h"
#include "ui/sea/SeaPlace.h"
#include "ui/toolkit/Honour.h"
#include "ui/toolkit/Place.h"
#include "world/CMineLotCollect.h"
#include "world/MineIsland.h"

using namespace engine::actions;
using engine::Point;

namespace {

// Of their pictures, which are 150 x 160.
constexpr Point top{75, 150};

// Indexed by grade, so the order has to follow the values of the enum; the lot's picture number
// fills the gap.
constexpr const char* pictures[numberOfMineGrades] = {"poor-mine-num%d.png", "mid-mine-num%d.png",
                                                      "rich-mine-num%d.png"};

// Frames are numbered from 0 and a missing one is left out, so the film can be shorter than count,
// or empty.
engine::Ref<engine::Animation> film(const char* frameName, int32_t count, float seconds) {
    std::vector<engine::Ref<engine::SpriteFrame>> frames;
    for (int32_t i = 0; i < count; ++i)
        if (auto frame = engine::SpriteFrames::frame(StringWithFormat(frameName, i))) frames.push_back(frame);
    return engine::make<engine::Animation>(frames, seconds);
}

void play(engine::Node* parent, const engine::Ref<engine::Animation>& film, Point place) {
    // An empty list has no front(), so a film without frames shows nothing.
    if (film->frames.empty()) return;
    const auto sprite = engine::make<engine::Sprite>(film->frames.front());
    sprite->run(forever(playFrames(film)));
    placeNode(parent, sprite, place);
}

// Keeps the miners off the edges of the picture.
Point somewhere() { return {float(randomIntBetween(40, 110)), float(randomIntBetween(50, 90))}; }

} // namespace

MineIslands::MineIslands(const engine::Callback& onTap) {
    hear({ObserverKind::MineOccupyQuaryResult, ObserverKind::MineIslandUpdateState, ObserverKind::Social});
    SocialInfo::singleton()->clearMineUserHeadsp();
    // film looks up its frames by name, so the sheets must be loaded before the first island is
    // built.
    for (const char* sheet : {"gui-mainelot.plist", "kuangchangtongyongkuanggong.plist",
                              "wozhanlingdedaoyubiaozhi.plist", "obj-043.plist"})
        engine::SpriteFrames::load(sheet);
    for (int32_t i = 0; i < CMineLotCollect::singleton()->getCount(); ++i) addIsland(i, onTap);
    // Comes after the loop, because building the boards is what collects the faces to load.
    SocialInfo::singleton()->beginLoadHeadImageForMineUser();
    constexpr float askEvery = 10;
    // The wait stands first in the sequence, so the first request goes out after ten seconds and
    // not at once.
    run(forever(sequence({wait(askEvery), call({this, &MineIslands::askWhatHasChanged})})));
}

void MineIslands::addIsland(int32_t number, const engine::Callback& onTap) {
    const CMineLotCollect::Lot lot = CMineLotCollect::singleton()->getpostion(number);
    const _mineIslandGrade grade = mineDesk().getIslandCurrentGrade();
    // Picture 0 marks a lot without an island, and a negative grade would read before the start of
    // pictures.
    if (lot.picture == 0 || grade < 0) return;
    const auto icon = engine::MenuItem::create(StringWithFormat(pictures[grade], lot.picture), "", "", onTap);
    const Point place{float(lot.x), float(lot.y)};
    icon->setAnchor({0, 0});
    icon->setScale(seaScale * g_scale);
    icon->setPositionInPixels(place);
    // The anchor is the picture's corner, so the depth is taken 64 above its lower edge and not at
    // the edge itself.
    icon->setDepth(depthOnSea(place.y + 64, seaDesk().getCurMapSize().height));
    addChild(icon, 0, number);
    // Entered before updateMineByID, which does nothing for a number that isn't in the map.
    islands[number].icon = icon;
    if (grade == _mineIslandPoor) play(icon.get(), film("obj-043-%d.png", 16, 0.15f), top);
    else addMiners(icon.get());
    updateMineByID(number);
}

// Some dig, some carry.
void MineIslands::addMiners(engine::Node* icon) {
    const auto digging = film("kuangchangtongyongkuanggong-0%d.png", 4, 0.33f);
    for (int32_t i = 0; i < 5; ++i) {
        // An even chance for each of the five, so an island may have only diggers or only
        // carriers.
        if (randomIntBetween(0, 1) == 0) {
            play(icon, digging, somewhere());
            continue;
        }
        const Point from = somewhere(), to = somewhere();
        const auto miner = placePicture(icon, "kuangchangtongyongkuanggong-01.png", from);
        miner->setScale(0.8f * g_scale);
        // Two seconds there and two back, without end. moveTo reckons in units while from and to
        // are in pixels, hence the division.
        miner->run(
            forever(sequence({moveTo(2, to / engine::pixelsPerUnit), moveTo(2, from / engine::pixelsPerUnit)})));
    }
}

// --- Who holds it ---

void MineIslands::updateMineByID(int32_t number) {
    const auto found = islands.find(number);
    if (found == islands.end()) return;
    Island& island = found->second;
    const _MineislandData data =
        mineDesk().getIslandDataByIndexWithGrade(mineDesk().getIslandCurrentGrade(), number);
    // The board is built anew and not changed in place, because own, foreign and unheld islands
    // show different pieces.
    if (island.detail) island.detail->removeFromParent();
    island.detail = placeNode(island.icon.get(), engine::make<engine::Node>(), top, 100);
    engine::Node* board = island.detail.get();
    // The test for more than 0 keeps an unheld island, whose role ID is 0, from passing as the
    // player's own if his ID is 0 as well.
    if (data.roleID > 0 && data.roleID == playerDesk().getPlayerRoleID())
        return play(board, film("wozhanlingdedaoyubiaozhi-0%d.png", 4, 0.15f), {0, 0});
    if (data.roleID > 0) return showHolder(board, data);
    placePicture(board, "gui-mine-lookland.png", {0, 0});
    placeText(board, BWLocalizedString(data.state == _islandFighting ? "STRING_4073" : "STRING_4057"), {0, 0},
              fonts::small, inks::cream, Align::Center, 130);
}

void MineIslands::showHolder(engine::Node* board, const _MineislandData& data) {
    placePicture(board, "gui-mine-occupiedname.png", {10, 26})->setScale(0.82f);
    std::string face = SocialInfo::singleton()->getMineUserHead(data.platformID);
    if (face.empty()) {
        face = "gui-mine-defaulthead.png";
        SocialInfo::singleton()->addMineUserInfo(data.platformID);
    }
    const auto head = placePicture(board, face, {-45, 36});
    const engine::Size size = head->contentSizeInPixels();
    // Width and height are scaled apart, so that a face of whatever size fills 48 x 48: one of 96
    // x 120 gets 0.5 and 0.4. A size of 0 is left out, as it would divide by zero.
    if (size.width > 0 && size.height > 0) head->setScale(48 / size.width, 48 / size.height);
    // The board grows with its island, and its letters would with it.
    constexpr float ownSize = 1 / seaScale, room = 88 / ownSize;
    placeNode(board, engine::make<Honour>(data.honor, inks::cream, 168), {34.5f, 54})->setScale(ownSize);
    const std::string name = data.nickname.empty() ? StringWithFormat("ID:%lld", data.roleID) : data.nickname;
    placePicture(board, "gui-mine-nickname.png", {-12, 34})->setScale(0.7f);
    // The room is 88 * seaScale and the words then shrink by 1 / seaScale, which makes it 88 on
    // the board. If seaScale were 2, a room of 176 would be halved.
    placeWords(board, name, {0, 34}, room, sizes::small, inks::cream)->setScale(ownSize);
    // The time of day when he took the island, not how long he has held it.
    const std::tm since = BWLocalTime(data.occupyTime);
    placePicture(board, "gui-mine-time.png", {-12, 14})->setScale(0.6f);
    placeWords(board, StringWithFormat("%02d:%02d:%02d", since.tm_hour, since.tm_min, since.tm_sec), {0, 14}, room,
               sizes::small, inks::cream)
        ->setScale(ownSize);
    if (data.state == _islandFighting) placePicture(board, "gui-mine-battletag.png", {98, 68})->setScale(0.8f);
}

// --- What changes ---

// The server doesn't tell by itself that another captain's fight is over, or that the player has lost his island.
void MineIslands::askWhatHasChanged() {
    const _mineIslandGrade grade = mineDesk().getIslandCurrentGrade();
    const bool anyFight = std::ranges::any_of(islands, [&](const auto& island) {
        return mineDesk().getIslandDataByIndexWithGrade(grade, island.first).state == _islandFighting;
    });
    // News is needed only while a fight goes on or the flag for the player's own island is set.
    // During a battle the request is skipped, and the next turn of the timer looks again.
    if ((anyFight || mineDesk().getBShowSelfIslandFlag()) && !recordDesk().isBattleRunning())
        PackSend::singleton()->sendResourceFightAllMine(grade);
}

void MineIslands::eventMineStateUpdate(int32_t number) {
    // -1 stands for all islands.
    if (number != -1) return updateMineByID(number);
    for (const auto& island : islands) updateMineByID(island.first);
}

void MineIslands::dealwithHeadImage(const std::string& id) {
    for (const auto& island : islands) {
        const int32_t number = island.first;
        // A face is known by platform ID and a board by island number, so the holder is searched
        // for; the first match ends the search.
        if (mineDesk().getIslandDataByIndexWithGrade(mineDesk().getIslandCurrentGrade(), number).platformID == id)
            return updateMineByID(number);
    }
}

void MineIslands::eventMineChoosed(int32_t number) {
    // At most one island is marked. A number without an island, such as -1, just takes the mark
    // away.
    if (marker) marker->removeFromParent();
    marker = nullptr;
    const auto island = islands.find(number);
    if (island == islands.end()) return;
    marker = placePicture(island->second.icon.get(), "gui-mine-chooseed.png", {75, 60}, 20);
    // Half a second darker and half a second back to white, as long as the mark exists.
    marker->run(forever(sequence({tintTo(0.5f, {160, 160, 160}), tintTo(0.5f, engine::white)})));
}
