/*
 * Makes short news messages of what players achieve, and tells the server of this player's rare
 * finds. The PushFor methods for his own deeds decide by a rarity mark, fixed lists of ids or an
 * amount whether one is worth telling. announce then hands the finished text to PushFloatMsg and
 * sends the server the format's key with the thing's key or name. PushForFloatMsgFromServer turns
 * such keys back into text, and PopFloatMsg takes the messages from the front of the queue.
 */
#include "online/CFloatMsg.h"

#include <algorithm>
#include <array>

#include "controller/GameNotices.h"
#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "model/Adjutant.h"
#include "model/Award.h"
#include "model/PropertyMgr.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "online/PackSend.h"
#include "world/BossShip.h"

namespace {

// Compared with a boss's templateID; a boss that isn't listed is beaten without an announcement.
constexpr std::array famousBosses{434033u, 434034u, 434035u, 434047u, 434082u, 434083u, 434111u, 434112u};
constexpr std::array rareShips{334024u, 334025u, 334027u, 334060u, 334080u, 334097u, 334098u, 334099u, 334100u};
constexpr std::array famousMaps{4192u, 4180u, 4183u, 4191u};
// Blueprints that only boxes give.
constexpr std::array rarePrizes{1024u, 1025u};
constexpr int64_t muchReputation = 1000;

// A template because the arrays differ in length, and with it in type.
template <class List>
bool isIn(const List& list, uint32_t id) {
    return std::ranges::count(list, id) > 0;
}

} // namespace

CFloatMsg* CFloatMsg::singleton() {
    static CFloatMsg messages;
    return &messages;
}

// When there is nothing, text stays as it was, so the result has to be checked.
bool CFloatMsg::PopFloatMsg(std::string& text) {
    if (news.empty()) return false;
    text = std::move(news.front());
    news.pop_front();
    return true;
}

void CFloatMsg::PushForFloatMsgFromServer(const std::string& formatKey, const std::string& name,
                                          const std::string& thingsKey) {
    PushFloatMsg(StringWithFormat(BWLocalizedString(formatKey), name, BWLocalizedString(thingsKey)));
}

// --- What the player has done ---

void CFloatMsg::announce(const char* formatKey, const std::string& thing, const std::string& thingsKey) {
    const std::string player = playerDesk().socialPlayer();
    PushFloatMsg(StringWithFormat(BWLocalizedString(formatKey), player, thing));
    PackSend::singleton()->sendFloatMsg(formatKey, thingsKey);
}

void CFloatMsg::PushForEnListAdjutant(const Adjutant* adjutant) {
    // The name itself goes out here, where bosses, ships and maps send a key.
    if (adjutant->isRare()) announce("STRING_6026", adjutant->getName(), adjutant->getName());
}

void CFloatMsg::PushForTreasureBox(_AwardType type, uint32_t id, int64_t number) {
    constexpr auto format = "STRING_02004-5";
    if (type == _AwardTypeProp && isIn(rarePrizes, id)) {
        const Property* prop = PropertyMgr::singleton()->getTemplateByID(id);
        if (prop) announce(format, prop->getName(), prop->getName());
    }
    // 1000 is told, 999 isn't. For reputation the id plays no part, and for a property the number
    // doesn't.
    if (type == _AwardTypeReputation && number >= muchReputation) {
        const std::string prize = "[" + BWLocalizedString("rep") + "]" + FormatNumber(number);
        announce(format, prize, prize);
    }
}

void CFloatMsg::PushForKillBoss(const BossShip* boss) {
    const uint32_t id = boss->templateID;
    if (isIn(famousBosses, id)) announce("STRING_0034", boss->name, "SHIP_NAME_" + std::to_string(id));
    // Given for each boss, famous or not.
    notices().NoticeFloatMessageArrived();
}

void CFloatMsg::PushForGetShip(const Ship* ship) {
    const ShipBase* type = ShipBase::GetShipBase(ship->getID());
    // Without a known type there is neither an announcement nor a notice.
    if (!type) return;
    if (isIn(rareShips, type->getID()))
        announce("STRING_0033", type->getName(), "SHIP_NAME_" + std::to_string(type->getID()));
    notices().NoticeFloatMessageArrived();
}

void CFloatMsg::PushForGetTreasureMap(uint32_t propID) {
    const Property* prop = PropertyMgr::singleton()->getTemplateByID(propID);
    if (!prop) return;
    if (isIn(famousMaps, propID))
        announce("STRING_0032", prop->getName(), "PROPERTY_NAME_" + std::to_string(propID));
    notices().NoticeFloatMessageArrived();
}
