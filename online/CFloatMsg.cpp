#include "online/CFloatMsg.h"

#include <algorithm>
#include <array>

#include "controller/GameController.h"
#include "foundation/Global.h"
#include "model/Adjutant.h"
#include "model/PropertyMgr.h"
#include "model/Ship.h"
#include "model/ShipBase.h"

namespace {

constexpr std::array rareShips{334024u, 334025u, 334027u, 334060u, 334080u, 334097u, 334098u, 334099u, 334100u};
constexpr std::array famousMaps{4192u, 4180u, 4183u, 4191u};

} // namespace

CFloatMsg* CFloatMsg::singleton() {
    static CFloatMsg messages;
    return &messages;
}

bool CFloatMsg::PopFloatMsg(std::string& text) {
    if (news.empty()) return false;
    text = std::move(news.front());
    news.pop_front();
    return true;
}

void CFloatMsg::announce(const char* formatKey, const std::string& thing) {
    const std::string player = GameController::singleton()->socialPlayer();
    PushFloatMsg(StringWithFormat(BWLocalizedString(formatKey), player, thing));
}

void CFloatMsg::PushForEnListAdjutant(const Adjutant* adjutant) {
    if (adjutant->getQualityLevel() > 2) announce("STRING_6026", adjutant->getName());
}

void CFloatMsg::PushForGetShip(const Ship* ship) {
    const ShipBase* type = ShipBase::GetShipBase(ship->getID());
    if (!type) return;
    if (std::ranges::count(rareShips, type->getID())) announce("STRING_0033", type->getName());
    GameController::singleton()->NoticeFloatMessageArrived();
}

void CFloatMsg::PushForGetTreasureMap(uint32_t propID) {
    const Property* prop = PropertyMgr::singleton()->getTemplateByID(propID);
    if (!prop) return;
    if (std::ranges::count(famousMaps, propID)) announce("STRING_0032", prop->getName());
    GameController::singleton()->NoticeFloatMessageArrived();
}
