/*
 * Answers what the award boxes and the treasure box may hold, and opens them. It keeps no state:
 * the contents belong to MohoMgr and TreasureBoxMgr, which are filled after a request, so ask
 * whether the data has come before showing any. Questions about one award box go through box(),
 * and the ranges through the three small helpers built on it.
 */
#include "controller/BoxCommands.h"

#include "foundation/Lookup.h"
#include "model/Property.h"
#include "online/MohoMgr.h"
#include "online/PackSend.h"
#include "online/TreasureBoxMgr.h"

namespace {

// An unknown id gives one shared empty box instead of null, so callers can chain on without a
// check. It is static because a reference to it is handed out.
const Moho& box(int32_t id) {
    static const Moho none;
    const Moho* known = MohoMgr::singleton()->LookUpById(id);
    return known ? *known : none;
}

_MohoScope coinsIn(int32_t id) { return box(id).getScope(_AwardTypeCoin); }
_MohoScope reputationIn(int32_t id) { return box(id).getScope(_AwardTypeReputation); }
// Coins and reputation are award types of their own, while quartzes and medals are props and need
// the prop's id as well.
_MohoScope propIn(int32_t id, uint32_t propID) { return box(id).getScope(_AwardTypeProp, propID); }

} // namespace

// --- What is in the award boxes ---

bool BoxCommands::isPorpTypeOfMoho(int32_t id) const { return MohoMgr::isMoho(id); }
void BoxCommands::requestMohoData() { MohoMgr::singleton()->requestMohoData(); }
bool BoxCommands::getIsDownloadMohoData() const { return MohoMgr::singleton()->isLoaded(); }
bool BoxCommands::isMohoInit(int32_t id) const { return box(id).isLoaded(); }

_Award BoxCommands::getAwardInMohoByIndex(int32_t id, int32_t index) const {
    // Where there is no award at this index, a default one is returned.
    const _Award* award = elementAt(box(id).getAwards(), index);
    return award ? *award : _Award();
}

std::vector<uint32_t> BoxCommands::getPapersByMohoId(int32_t id) const { return box(id).getMayObtainPapers(); }

std::string BoxCommands::getMoneyScopeByMohoId(int32_t id) const { return coinsIn(id).text(); }
std::string BoxCommands::getMojScopeByMohoId(int32_t id) const { return propIn(id, things::quartz).text(); }
std::string BoxCommands::getRepuScopeByMohoId(int32_t id) const { return reputationIn(id).text(); }
// The medals counted here are the prop MohoMgr::key.
std::string BoxCommands::getXunzhangScopeByMohoId(int32_t id) const { return propIn(id, MohoMgr::key).text(); }
int64_t BoxCommands::getMaxMoneyByMohoId(int32_t id) const { return coinsIn(id).max; }
int64_t BoxCommands::getMaxMojByMohoId(int32_t id) const { return propIn(id, things::quartz).max; }
int64_t BoxCommands::getMaxRepuByMohoId(int32_t id) const { return reputationIn(id).max; }
int64_t BoxCommands::getMaxXunzhangByMohoId(int32_t id) const { return propIn(id, MohoMgr::key).max; }

_EOpenMohoResult BoxCommands::openMohoById(int32_t id, bool again, int32_t& award) {
    const MohoMgr::Opening opening = MohoMgr::singleton()->openMohoById(id, again);
    // The place is set whatever the result, so look at the result before using it.
    award = opening.award;
    return opening.result;
}

// --- The treasure box ---

void BoxCommands::requestTreasureBoxData() { PackSend::singleton()->sendRequestTreasureBoxData(); }
bool BoxCommands::treasureBoxDataInited() const { return TreasureBoxMgr::singleton()->isLoaded(); }

const std::array<std::vector<_Award>, 4>& BoxCommands::mayGetFromBox() const {
    return TreasureBoxMgr::singleton()->mayGetFromBox();
}

int32_t BoxCommands::getOpenTreasureBoxGoldCost() const { return TreasureBoxMgr::goldCost; }

std::vector<_Award> BoxCommands::openTreasureBox(bool free) {
    return TreasureBoxMgr::singleton()->onOPenTreasureBox(free);
}
