/*
 * Keeps the player's officers and the guests of the two pubs, and moves officers from one to the
 * other. Templates are loaded once by area; refresh() draws guests from them, enlistAdjutant()
 * hands a guest over to the player and takes the pay, and the calendar methods pay salaries and
 * send guests away. The leader of the fleet stands last in the player's list, while the display
 * counts from the end and so shows him first. Whenever the leader changes or goes, SkillTotalMgr
 * has to work out the player's skills anew.
 */
#include "model/AdjutantMgr.h"

#include <algorithm>
#include <iterator>
#include <numeric>
#include <utility>

#include "controller/AdjutantCommands.h"
#include "controller/GameNotices.h"
#include "controller/SeaCommands.h"
#include "controller/ShopCommands.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "foundation/TrackMgr.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Property.h"
#include "model/SkillAlgorithm.h"
#include "model/SkillBaseMgr.h"
#include "model/SkillTotalMgr.h"
#include "online/AchieveStatistics.h"
#include "online/CFloatMsg.h"
#include "online/Collect.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Random.h"
#include "ui/toolkit/FloatMessage.h"

namespace {

// How likely a rare officer comes for pay, out of 10,001: for the first 10 times of a day, until the 30th, until
// the 100th, and from then on.
constexpr int64_t lastOfTier[] = {10, 30, 100};
constexpr struct {
    _AdjLiveArea area;
    uint32_t id;
    // One column for each tier. There is one more than lastOfTier has entries, because the last
    // tier has no end.
    std::array<int32_t, 4> chances;
} rarities[] = {
    {_AdjLiveAreaWest, 21313, {1, 5, 10, 200}}, {_AdjLiveAreaWest, 11314, {1, 5, 10, 200}},
    {_AdjLiveAreaWest, 12315, {1, 5, 10, 200}}, {_AdjLiveAreaWest, 13316, {1, 5, 10, 200}},
    {_AdjLiveAreaWest, 13317, {1, 5, 10, 200}}, {_AdjLiveAreaWest, 11418, {0, 1, 6, 100}},
    {_AdjLiveAreaWest, 11419, {0, 1, 5, 90}},   {_AdjLiveAreaEast, 13353, {1, 5, 10, 200}},
    {_AdjLiveAreaEast, 12354, {1, 5, 10, 200}}, {_AdjLiveAreaEast, 21358, {1, 5, 10, 200}},
    {_AdjLiveAreaEast, 21359, {1, 5, 10, 200}}, {_AdjLiveAreaEast, 13455, {0, 1, 6, 100}},
    {_AdjLiveAreaEast, 12456, {0, 1, 5, 90}},   {_AdjLiveAreaEast, 21460, {0, 1, 6, 200}},
};

// The names of the far east, and which officers take theirs from a list.
struct NameList {
    // The placeholder takes a number from 1 to size, so each of these texts must exist.
    const char* key;
    int32_t size;
    // A list with a single officer leaves the second place 0.
    std::array<uint32_t, 2> officers;
};
constexpr std::array<NameList, 6> nameLists{{
    {"ADJUTANT_CH_WOMAN_NAME_%d", 43, {22151}},
    {"ADJUTANT_CH_MAN_NAME_%d", 41, {12162, 12354}},
    {"ADJUTANT_JP_MAN_NAME_%d", 44, {14152}},
    {"ADJUTANT_JP_WOMAN_NAME_%d", 39, {11161, 21358}},
    {"ADJUTANT_KR_MAN_NAME_%d", 43, {13263, 13353}},
    {"ADJUTANT_KR_WOMAN_NAME_%d", 39, {21257, 21359}},
}};

// Men's, women's and family names are each numbered from 1 to this.
constexpr int32_t westernNames = 88;

// Whoever is not paid for long loses all loyalty, and leaves.
_GameAdjutantPaySalary pay(Adjutant& adjutant) {
    using Payment = _GameAdjutantPaySalary;
    // Read before anything changes, as both branches reckon from the old loyalty.
    const int64_t salary = adjutant.getSalary(), loyal = adjutant.getLoyal();
    if (player().getMoney() >= salary) {
        player().addCoins(-salary);
        adjutant.setLoyal(std::min(loyal + 1, Adjutant::maxLoyal));
        return {Payment::paid, adjutant.getName(), int32_t(salary), int32_t(adjutant.getLoyal())};
    }
    adjutant.setLoyal(loyal - 10);
    // Judged by the loyalty that was stored. An officer who starts at 50 gets there after five
    // months without pay. This only reports that he leaves; paySalary() removes him by the same
    // test.
    const auto outcome = adjutant.getLoyal() == 0 ? Payment::left : Payment::unpaid;
    return {outcome, adjutant.getName(), 0, int32_t(adjutant.getLoyal())};
}

// Takes number medals from the package but records counted, which is larger when the player had a
// discount.
void payMedals(int64_t number, int64_t counted, const std::string& reason) {
    player().getPackage().removeWithAlignMaterialProp(things::medal, number);
    TrackMgr::singleton()->addRawConsumeRecord(reason, 0, 0, 0, 0, int32_t(counted));
}

void unlockInCollection(const Adjutant& adjutant) {
    const int32_t id = int32_t(adjutant.getID());
    // Goes on only if the collection reports a change, so that the message is not shown for each
    // hiring.
    if (!Collect::singleton()->SetAdjutantMaps(id)) return;
    Collect::singleton()->getCollectionMaps().adjutants[id].name = adjutant.getName();
    FloatMessage::showContent(
        StringWithFormat(BWLocalizedString("COLLECTION_UNLOCK_ADJUTANT"), adjutant.getName()));
}

} // namespace

AdjutantMgr* AdjutantMgr::singleton() {
    static AdjutantMgr manager;
    return &manager;
}

// Each list of names gets the numbers 1 to its size. shuffleNames() later only changes their
// order, so no number is lost or doubled.
AdjutantMgr::AdjutantMgr() : refreshTime(engine::Clock::seconds()) {
    for (size_t i = 0; i < nameLists.size(); ++i) {
        nameNumbers[i].resize(size_t(nameLists[i].size));
        std::iota(nameNumbers[i].begin(), nameNumbers[i].end(), 1);
    }
}

void AdjutantMgr::initWithData(const engine::Value& data) {
    // Emptied first, so that loading again replaces the templates and does not double them.
    templates = {};
    for (const engine::Value& row : data["Adjutant"].list()) {
        // The table counts areas from 1, the code from 0. Rows of any other area are left out.
        const int32_t area = row["LiveArea"].toInt() - 1;
        if (area == _AdjLiveAreaWest || area == _AdjLiveAreaEast) templates[area].push_back(row);
    }
}

// --- The player's ---

Adjutant* AdjutantMgr::playerAdjutantAtLogicIndex(int32_t index) const { return elementAt(adjutants, index); }

// Turns a place on the screen into one in the list: of four officers, display 0 is index 3, the
// leader's place, and display 3 is index 0. Anything outside gives -1, which the callers check
// before they use it.
int32_t AdjutantMgr::convertIndex(int32_t display) const {
    return display >= 0 && display < numOfPLayerAdjutant() ? numOfPLayerAdjutant() - display - 1 : -1;
}

Adjutant* AdjutantMgr::getFleetAdjutant() const {
    // Searched from the end, where the leader stands, so he is found at the first step.
    const auto leader = std::find_if(adjutants.rbegin(), adjutants.rend(),
                                     [](const auto& adjutant) { return adjutant->isFleetAdjutant(); });
    return leader == adjutants.rend() ? nullptr : leader->get();
}

// A new officer goes in front of the leader, who keeps the last place: A, B, leader becomes A, B,
// new, leader. Without a leader he goes to the end.
void AdjutantMgr::addAdjutant(std::unique_ptr<Adjutant> adjutant) {
    const bool led = !adjutants.empty() && adjutants.back()->isFleetAdjutant();
    adjutants.insert(adjutants.end() - led, std::move(adjutant));
}

// The old leader loses the mark before the swap and the new one gets it after, each while he
// stands last. Naming the present leader again swaps him with himself and leaves him in office.
void AdjutantMgr::appointFleetAdjutant(int32_t display) {
    const int32_t index = convertIndex(display);
    if (index < 0) return;
    adjutants.back()->setFleetAdjutant(false);
    std::swap(adjutants[size_t(index)], adjutants.back());
    adjutants.back()->setFleetAdjutant(true);
    SkillTotalMgr::singleton()->updatePlayerSkills();
}

bool AdjutantMgr::firePlayerAdjutant(int32_t display) {
    const int32_t index = convertIndex(display);
    if (index < 0) return false;
    // Asked before the erase, which destroys the officer. After a leader is fired nobody leads
    // until the next is appointed.
    const bool led = adjutants[size_t(index)]->isFleetAdjutant();
    adjutants.erase(adjutants.begin() + index);
    if (led) SkillTotalMgr::singleton()->updatePlayerSkills();
    return true;
}

// The leader learns; without one, the officer who stands last does. True means that somebody got
// the experience, not that he rose a level.
bool AdjutantMgr::addExp(int64_t number) {
    if (adjutants.empty()) return false;
    Adjutant* leader = getFleetAdjutant();
    (leader ? leader : adjutants.back().get())->addExperience(number);
    return true;
}

// -1 says that the officer or the skill does not exist, 0 that the skill has no algorithm.
float AdjutantMgr::adjutantSkillInfluence(int32_t display, int32_t skillID) const {
    const Adjutant* adjutant = playerAdjutantAtIndex(display);
    const Skill* skill = SkillBaseMgr::singleton()->getSkillByID(skillID);
    if (!adjutant || !skill) return -1;
    const auto algorithm = SkillAlgorithm::create(*skill);
    return algorithm ? algorithm->effectByAdj(adjutant) : 0;
}

// The price is the same however many places are added.
void AdjutantMgr::addMaxLimit(int64_t number) {
    GameModel::singleton()->ChangeGold(_Sub, limitGold);
    maxAdjutantCount += number;
}

// --- Hiring ---

_AdjLiveArea AdjutantMgr::getAdjLiveArea() const {
    // Maps 9 to 11 are the far east; every other one counts as the west.
    const uint32_t mapID = seaDesk().getCurMapID();
    return mapID >= 9 && mapID <= 11 ? _AdjLiveAreaEast : _AdjLiveAreaWest;
}

// Moves a guest from the current pub to the player's officers, then settles the pay and tells the
// collection, the statistics and the other players. An index outside the pub changes nothing.
void AdjutantMgr::enlistAdjutant(int32_t index, _AdjutantEnlistCostType cost) {
    List& pub = getCurAdjutantVec();
    if (index < 0 || index >= int32_t(pub.size())) return;
    const auto guest = pub.begin() + index;
    // Refers to the officer himself and not to the pointer in the pub, so it stays valid when
    // ownership moves and the empty pointer is erased.
    const Adjutant& fresh = **guest;
    addAdjutant(std::move(*guest));
    pub.erase(guest);
    unlockInCollection(fresh);

    // Only coins depend on the officer's own price; gold and medals are fixed amounts.
    switch (cost) {
    case _AdjutantEnlistCoins: player().addCoins(-fresh.getPrice()); break;
    case _AdjutantEnlistGold: GameModel::singleton()->ConsumeGold(enlistGold, "aenlist bygold"); break;
    case _AdjutantEnlistMedals: payMedals(enlistMedals, enlistMedals, "aenlist bymed"); break;
    }
    if (fresh.isRare()) AchieveStatistics::singleton()->AccumulateEnlistAdjutant(1);
    CFloatMsg::singleton()->PushForEnListAdjutant(&fresh);
}

// --- New faces in the pubs ---

void AdjutantMgr::refresh(_AdjutantRefreshType type) {
    // Before any guest is invited, because the names of the far east are taken in the shuffled
    // order.
    shuffleNames();
    // Whoever pays sees new faces only where he is; the free refresh serves both pubs.
    if (type != _AdjutantRefreshFree) return RefreshAdj(type, getAdjLiveArea());
    RefreshAdj(type, _AdjLiveAreaWest);
    RefreshAdj(type, _AdjLiveAreaEast);
}

// Clears the seats, lets a rare guest come if it is paid for, and fills up with ordinary ones. The
// pay is taken last.
void AdjutantMgr::RefreshAdj(_AdjutantRefreshType type, _AdjLiveArea area) {
    List& pub = getAdjutantVec(area);
    const bool paid = type != _AdjutantRefreshFree;
    // Rare guests stay until somebody pays to see others.
    std::erase_if(pub, [&](const auto& guest) { return paid || !guest->isRare(); });
    if (paid) {
        // Counted before the draw, so the first paid refresh of a count is number 1 when
        // inviteRare() looks for its tier.
        refreshCount += 1;
        refreshTime = engine::Clock::seconds();
        // Rare guests come before the ordinary ones, who only get the seats that are left.
        inviteRare(area);
    }
    inviteOrdinary(area, paid);

    if (type == _AdjutantRefreshGold)
        GameModel::singleton()->ConsumeGold(shopDesk().numOfRenovateEnlistGold(), "arefresh bygold");
    // Counted at the full price.
    if (type == _AdjutantRefreshMedals)
        payMedals(shopDesk().numOfRenovateEnlistMedals(), refreshMedals, "arefresh bymed");
}

void AdjutantMgr::inviteRare(_AdjLiveArea area) {
    // The first tier whose end is not below the count: 10 is still in tier 0, 11 in tier 1, 100 in
    // tier 2 and 101 in tier 3.
    const size_t tier = size_t(std::ranges::lower_bound(lastOfTier, int64_t{refreshCount}) - lastOfTier);
    int32_t draw = randomIntBetween(0, 10'000);
    for (const auto& rarity : rarities) {
        if (rarity.area != area) continue;
        // Each officer owns a stretch of the numbers as long as his chance, and the draw falls
        // into one of them or behind all. In the west at tier 3, 250 becomes 50 after the first
        // officer and -150 after the second, so 11314 comes. The chances there add up to 1190, so
        // from 1190 on nobody does.
        draw -= rarity.chances[tier];
        if (draw >= 0) continue;
        for (const engine::Value& row : templates[area]) {
            if (row["ID"].toUnsigned() == rarity.id) invite(row, true, area);
        }
        // At most one rare guest comes with each refresh.
        return;
    }
}

void AdjutantMgr::inviteOrdinary(_AdjLiveArea area, bool paid) {
    std::vector<const engine::Value*> ordinary;
    for (const engine::Value& row : templates[area]) {
        // The last three digits tell the quality: 22151 gives 151 and is ordinary, 13353 gives 353
        // and is rare. Rare officers come only through inviteRare().
        if (row["ID"].toUnsigned() % 1000 < 300) ordinary.push_back(&row);
    }
    const size_t seats = getAdjLiveArea() == _AdjLiveAreaEast ? 2 : 4;
    // Rare guests who stayed count as well, so two of them leave two of four seats. Without
    // ordinary templates the loop must not start, as there would be nobody to draw.
    while (!ordinary.empty() && getAdjutantVec(area).size() < seats) {
        // No two look alike as long as there is a new face.
        std::vector<const engine::Value*> fresh;
        // Worked out again for each seat, because the guest just invited is now around too.
        std::ranges::copy_if(ordinary, std::back_inserter(fresh),
                             [&](const engine::Value* row) { return !isAround((*row)["ID"].toUnsigned(), area); });
        // When all are around already, doubles are allowed, or the seats could not be filled.
        const auto& drawn = fresh.empty() ? ordinary : fresh;
        invite(*drawn[engine::random32() % drawn.size()], paid, area);
    }
}

// Looks in this pub and among the player's own officers, but not in the other pub.
bool AdjutantMgr::isAround(uint32_t id, _AdjLiveArea area) const {
    const auto isThat = [id](const auto& adjutant) { return adjutant->getID() == id; };
    return std::ranges::any_of(pubs[area], isThat) || std::ranges::any_of(adjutants, isThat);
}

void AdjutantMgr::invite(const engine::Value& row, bool paid, _AdjLiveArea area) {
    // Made before he is named, because the name depends on his number and sex.
    auto guest = std::make_unique<Adjutant>(row, paid);
    guest->setName(area == _AdjLiveAreaEast ? easternName(*guest) : westernName(*guest));
    getAdjutantVec(area).push_back(std::move(guest));
}

std::string AdjutantMgr::westernName(const Adjutant& guest) {
    // The best officers have a name of their own, found by their number.
    if (guest.getQualityLevel() == 4) {
        return BWLocalizedString(StringWithFormat("ADJUTANT_NAME_%d", guest.getID()));
    }
    const auto draw = [](const char* key) {
        return BWLocalizedString(StringWithFormat(key, randomIntBetween(1, westernNames)));
    };
    // A draw of 7 for a man reads "ADJUTANT_MANNAME_2007"; the two digits keep the keys equally
    // long. The given name is drawn in a statement of its own, so it always comes before the
    // family name.
    const std::string given = draw(guest.getSex() == 2 ? "ADJUTANT_MANNAME_20%02u" : "ADJUTANT_WOMANNAME_30%02u");
    return given + " " + draw("ADJUTANT_FAMILYNAME_10%02u");
}

std::string AdjutantMgr::easternName(const Adjutant& guest) {
    if (guest.getQualityLevel() == 4) {
        return BWLocalizedString(StringWithFormat("ADJUTANT_ASIAN_SPECIAL_NAME_%d", guest.getID()));
    }
    for (size_t i = 0; i < nameLists.size(); ++i) {
        if (!std::ranges::count(nameLists[i].officers, guest.getID())) continue;
        const auto& numbers = nameNumbers[i];
        // All lists share one counter, which goes on with each guest. Two guests from the same
        // list therefore get different names until the counter has gone once around it. The
        // remainder keeps it inside lists of different sizes.
        return BWLocalizedString(StringWithFormat(nameLists[i].key, numbers[nextName++ % numbers.size()]));
    }
    // An officer who is in no list stays without a name.
    return {};
}

void AdjutantMgr::shuffleNames() {
    nextName = 0;
    for (auto& numbers : nameNumbers) shuffle(numbers);
}

// --- The calendar ---

void AdjutantMgr::paySalary() {
    if (!FunctionMgr::singleton()->isOpen(Function::AdjutantSalary)) return;
    // Paid in the order of the display, so the leader comes first when the money does not last for
    // all. Nobody is removed inside the loop, as that would shift the places still to come.
    for (int32_t display = 0; Adjutant* adjutant = playerAdjutantAtIndex(display); ++display) {
        notices().gameAdjutantDealSalary(pay(*adjutant));
    }
    const bool led = getFleetAdjutant();
    std::erase_if(adjutants, [](const auto& adjutant) { return adjutant->getLoyal() == 0; });
    // Only the loss of the leader changes the player's skills; if others leave, they stay as they
    // are.
    if (led && !getFleetAdjutant()) SkillTotalMgr::singleton()->updatePlayerSkills();
}

void AdjutantMgr::reduceAdjutantRetainDays() {
    // The test also counts the day down. erase_if() asks once for each guest, so each rare one
    // loses exactly one day, and he leaves when none is left. Ordinary guests wait for the next
    // refresh.
    std::erase_if(getCurAdjutantVec(), [](const auto& guest) {
        if (!guest->isRare()) return false;
        guest->setRefreshRetainDays(guest->getRefreshRetainDays() - 1);
        return guest->getRefreshRetainDays() == 0;
    });
}
