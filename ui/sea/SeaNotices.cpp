/*
 * Turns what happens at sea into messages for the player. Grave matters and questions hold the
 * ship and open a box, whose answer either lets her sail on or posts a message that takes her to a
 * port or another map. Lesser news floats past without stopping her. Stories and challenges are
 * asked first in several places and can take a matter over. Whoever holds the ship has to see that
 * some path releases her or leads away from the sea.
 */
#include "ui/sea/SeaNotices.h"

#include <algorithm>

#include "battle/Challenge.h"
#include "controller/AdjutantCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/CityCommands.h"
#include "controller/SeaCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "model/City.h"
#include "script/ScriptMgr.h"
#include "ui/sea/Sailing.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/LoadingLayer.h"
#include "ui/toolkit/TRMessageBox.h"
#include "world/SceneMap.h"

namespace {

// Closing a box with this does the same as sailOn. It only releases, so holdShip has to come
// before a box that uses it.
const engine::Callback onward() { return {GameView::singleton().get(), &GameView::ActiveWorldLayer}; }

// Tells it, and sails on.
void tell(const char* key) { TRMessageBox::showOK(BWLocalizedString(key), onward()); }

template <class... Arguments>
void whisper(const char* key, const Arguments&... arguments) {
    // The translated text is the format, so the arguments have to fit its placeholders in order
    // and type.
    FloatMessage::showContent(StringWithFormat(BWLocalizedString(key), arguments...));
}

// The story leads there first.
bool isStillClosed(uint32_t mapID) {
    constexpr uint32_t coralDeep = 7;
    // Closed only while the story is in the list and not ended; without it the way is open.
    return mapID == coralDeep && std::ranges::any_of(ScriptMgr::singleton()->scripts, [](const auto& story) {
               return story.name == "s6175" && !story.ended;
           });
}

} // namespace

SeaNotices::SeaNotices() {
    hear({ObserverKind::Sail, ObserverKind::Battle, ObserverKind::Adjutant, ObserverKind::Challenge});
}

// --- Ports and other seas ---

void SeaNotices::eventInCityPortDistance(uint32_t cityID) {
    const _GameCity city = cityDesk().gameCityByID(cityID);
    // Once the ship is held for a box, sailing is no longer active, so the same port does not ask
    // twice. Mines' ports and defence islands never ask here.
    if (!GameView::singleton()->isSailingActive() || city.type == minePort || city.type == defenceIsland) return;
    holdShip();
    SoundManager::singleton()->SoundPlay("sd-closetoport-00.wav");
    TRMessageBox::showConfirmCancel(StringWithFormat(BWLocalizedString("STRING_1005"), city.name),
                                    {this, &SeaNotices::enterPort}, onward(), StringObjectWithFormat("%u", cityID));
}

void SeaNotices::enterPort(engine::Object* city) { BWPostMessage(messageArriveAtCity, city); }

void SeaNotices::eventInMapEntry(const _GameMapEntry& entry) {
    if (challengeDesk().getCurrentChallenge().traits.staysOnSea || !GameView::singleton()->isSailingActive() ||
        isStillClosed(entry.mapID))
        return;
    // The story is asked last, when nothing else bars the way, and before the ship is held. If it
    // takes over, no question appears.
    if (ScriptMgr::singleton()->onChangeMap(entry.mapID)) return;
    holdShip();
    const std::string sea = BWLocalizedString(StringWithFormat("MAP_NAME_%u", entry.mapID));
    TRMessageBox::showConfirmCancel(
        StringWithFormat(BWLocalizedString("STRING_5201"), sea), {this, &SeaNotices::onChangeMap}, onward(),
        StringObjectWithFormat("%u,%f,%f", entry.mapID, entry.appear.x, entry.appear.y));
}

// The loading screen comes up first and then calls changeMap with the same text: map, x and y,
// such as "7,120.500000,80.000000".
void SeaNotices::onChangeMap(engine::Object* entry) {
    LoadingLayer::singleton()->showWithDelegate({this, &SeaNotices::changeMap}, entry);
}

void SeaNotices::changeMap(engine::Object* entry) { BWPostMessage(messageChangeMap, entry); }

// --- Supplies and crew ---

void SeaNotices::eventNoFoodAtSea(int32_t level) {
    constexpr const char* notices[] = {"OUT_SEA_DESC_0402", "OUT_SEA_DESC_0407", "OUT_SEA_DESC_0408"};
    // The level is an index into the three notices.
    if (level < 0 || level > 2) return;
    holdShip();
    // Only the first level gives the story a say, and then the songs. A story that steps in gets
    // the ship still held, and the crew is not fed with songs; believe lets her go itself.
    if (level == 0 && (ScriptMgr::singleton()->onNoFood() || believe())) return;
    tell(notices[level]);
}

bool SeaNotices::believe() {
    // A share of 0.25 is told as 25. At zero or below nothing has been fed, and the ordinary
    // notice follows.
    const float share = seaDesk().feedCrewWithSongs();
    if (share <= 0) return false;
    whisper("ADJUTANTSKILL_BELIEF", share * 100);
    sailOn();
    return true;
}

void SeaNotices::eventNoSailorAtSea(int32_t level) {
    holdShip();
    // At level 1 she can sail on after the box. Any other level leads to onNoSailor, which does
    // not release her.
    if (level == 1) return tell("OUT_SEA_DESC_0409");
    TRMessageBox::showOK(BWLocalizedString("OUT_SEA_DESC_0403"), {this, &SeaNotices::onNoSailor});
}

void SeaNotices::onNoSailor() {
    // A challenge may settle this its own way. Otherwise the voyage ends in port, and the message
    // takes the reason along as text.
    if (challengeDesk().onNoSailor()) return;
    BWPostMessage(messageBackToCity, StringObjectWithFormat("%s", BWLocalizedString("OUT_SEA_DESC_0404")));
}

// --- In passing ---

void SeaNotices::eventRefreshPirateShip() {
    // He may lie in port again while the sea is still on the screen.
    if (seaDesk().isAtSea()) whisper("STRING_1023");
}

void SeaNotices::eventAdjutantLevelUp(const _GameAdjutantLevelUp& rise) {
    whisper("STRING_03004", rise.name, rise.level);
}

// Each outcome names only what its text needs, and the ship sails on meanwhile.
void SeaNotices::eventAdjutantDealSalary(const _GameAdjutantPaySalary& payment) {
    switch (payment.outcome) {
    case _GameAdjutantPaySalary::paid:
        return whisper("STRING_03001", payment.name, FormatNumber(payment.salary), payment.loyalty);
    case _GameAdjutantPaySalary::unpaid: return whisper("STRING_03002", payment.name, payment.loyalty);
    case _GameAdjutantPaySalary::left: return whisper("STRING_03003", payment.name);
    }
}

void SeaNotices::eventChallenge15Tips(const _Challenge15_tips& tip) {
    // Only the robbery stops the ship; tell releases her when the box is closed.
    switch (tip.kind) {
    case _Challenge15_tips::loaded: return whisper("CHALLENGE_15_TIPS1", tip.amount);
    // He would come home with an empty hold.
    case _Challenge15_tips::robbed: holdShip(); return tell("CHALLENGE_15_TIPS3");
    case _Challenge15_tips::delivered: return whisper("CHALLENGE_15_TIPS2", FormatNumber(tip.total));
    }
}
