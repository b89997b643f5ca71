/*
 * Turns the running game into the sections of a record and fills an empty game from them again. A
 * section is a row of one table with a key, a writer and a reader, and writeSections and
 * readSections walk that table in the same order. The readers share state through the player and
 * the managers, so the order of the rows matters: later ones look up what earlier ones have put
 * there. A record from the server carries its sections as texts, and unpackedRecord has to open
 * them before readSections can use them.
 */
#include "controller/RecordSections.h"

#include <algorithm>

#include "battle/BuffSkillMgr.h"
#include "battle/ChallengeController.h"
#include "controller/RecordMember.h"
#include "controller/RecordParts.h"
#include "foundation/JavaCalls.h"
#include "foundation/JsonObject.h"
#include "model/AdjutantMgr.h"
#include "model/AttributesText.h"
#include "model/FunctionMgr.h"
#include "model/Part.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/SkillTotalMgr.h"
#include "model/TreasureMgr.h"
#include "online/Collect.h"
#include "script/ScriptMgr.h"
#include "script/TasklogMgr.h"
#include "world/PirateShipMgr.h"
#include "world/ResourceFight.h"

// The player's game, thing by thing. Loading fills an empty game.

using engine::Value;

namespace {

using List = std::vector<JsonText>;

// --- Treasures: the player has known them for long, so nobody announces them ---

JsonText writeTreasures() {
    List list;
    TreasureMgr* treasures = TreasureMgr::singleton();
    for (int32_t i = 0; i < treasures->numOfPlayerTreasures(); ++i) {
        const Treasure* treasure = treasures->getTreasureFromListAtIndex(i);
        // A treasure with a count of 0 gets no entry. readTreasures clears the list before it
        // fills it, so an absent entry stands for none found.
        if (treasure->getNumOfObtained() > 0)
            list.push_back({{"ID", treasure->getID()}, {"Count", treasure->getNumOfObtained()}});
    }
    return list;
}

// --- Officers: his own, and those in the pubs ---

template <int32_t slot>
constexpr RecordMember<Adjutant> skill(std::string_view key) {
    // The slot is a template argument, so the lambdas capture nothing and fit into a constexpr
    // table.
    return {key, [](const Adjutant& officer) -> JsonText { return officer.getSkillIDByIndex(slot); },
            [](Adjutant& officer, const Value& saved) { officer.setSkillIDByIndex(slot, saved.toInt()); }};
}

// Own officers and guests share these rows. A row serves both directions, so a key changed here no
// longer matches the records that were written before.
constexpr RecordMember<Adjutant> officerMembers[] = {
    member<&Adjutant::getID, &Adjutant::setID>("ID"),
    member<&Adjutant::getType, &Adjutant::setType>("Type"),
    member<&Adjutant::getSex, &Adjutant::setSex>("Sex"),
    member<&Adjutant::getPrice, &Adjutant::setPrice>("Price"),
    member<&Adjutant::getMilitary, &Adjutant::setMilitary>("Military"),
    member<&Adjutant::getTrade, &Adjutant::setTrade>("Trade"),
    member<&Adjutant::getExplore, &Adjutant::setExplore>("Explore"),
    member<&Adjutant::getLv, &Adjutant::setLv>("Lv"),
    skill<0>("SkillID0"),
    skill<1>("SkillID1"),
    skill<2>("SkillID2"),
    member<&Adjutant::getSalary, &Adjutant::setSalary>("Salary"),
    member<&Adjutant::getCurExp, &Adjutant::setCurExp>("CurExp"),
    member<&Adjutant::getCurMaxExp, &Adjutant::setCurMaxExp>("CurMaxExp"),
    member<&Adjutant::isFleetAdjutant, &Adjutant::setFleetAdjutant>("IsFleetAdjutant"),
    member<&Adjutant::getName, &Adjutant::setName>("Name"),
    member<&Adjutant::getUpGradeFactor, &Adjutant::setUpGradeFactor>("UpGradeFactor"),
    member<&Adjutant::getSalaryIncrement, &Adjutant::setSalaryIncrement>("SalaryIncrement"),
    member<&Adjutant::getMilitaryIncrement, &Adjutant::setMilitaryIncrement>("MilitaryIncrement"),
    member<&Adjutant::getTradeIncrement, &Adjutant::setTradeIncrement>("TradeIncrement"),
    member<&Adjutant::getExploreIncrement, &Adjutant::setExploreIncrement>("ExploreIncrement"),
    member<&Adjutant::getLoyal, &Adjutant::setLoyal>("Loyal"),
};
// Only for as long as he sits in a pub.
constexpr RecordMember<Adjutant> guestMembers[] = {
    member<&Adjutant::getRefreshRetainDays, &Adjutant::setRefreshRetainDays>("RetainDays"),
    member<&Adjutant::getLiveArea, &Adjutant::setLiveArea>("LiveArea"),
};

// writeGuests adds its own rows to the same object afterwards, so a guest is one flat object.
JsonText officerText(const Adjutant& officer) {
    JsonText text = JsonText::written("{}");
    addMembers(text, officerMembers, officer);
    return text;
}

// The caller owns the officer: readOfficers hands him to the player, readGuests to a pub.
std::unique_ptr<Adjutant> readOfficer(const Value& saved) {
    auto officer = std::make_unique<Adjutant>();
    readMembers(saved, officerMembers, *officer);
    return officer;
}

JsonText writeOfficers() {
    List list;
    const AdjutantMgr* officers = AdjutantMgr::singleton();
    for (int32_t i = 0; i < officers->numOfPLayerAdjutant(); ++i)
        list.push_back(officerText(*officers->playerAdjutantAtLogicIndex(i)));
    return list;
}

// Removes the player's officers before it adds the saved ones, so loading again doesn't double
// them.
void readOfficers(const Value& saved) {
    AdjutantMgr::singleton()->removeAll();
    for (const Value& entry : saved.list()) {
        auto officer = readOfficer(entry);
        // Older games let it grow beyond the level: he rises now.
        const int64_t surplus = officer->getCurExp() - officer->getCurMaxExp();
        // With 130 points where 100 are the limit, the surplus is 30: he is set to 99 and then
        // gets 31. That makes 130 again, but now by way of addExperience. At exactly 100 the
        // surplus is 0 and he gets the one point that he was set back.
        if (surplus >= 0) {
            officer->setCurExp(officer->getCurMaxExp() - 1);
            officer->addExperience(surplus + 1);
        }
        AdjutantMgr::singleton()->addAdjutant(std::move(officer));
    }
    // Once for the whole list, when the saved officers are all in place.
    SkillTotalMgr::singleton()->updatePlayerSkills();
}

JsonText writeGuests() {
    List list;
    for (const int32_t area : {_AdjLiveAreaWest, _AdjLiveAreaEast}) {
        // Both pubs go into one list. A guest carries his LiveArea, and by that readGuests finds
        // his pub again.
        for (const auto& guest : AdjutantMgr::singleton()->getAdjutantVec(area)) {
            JsonText text = officerText(*guest);
            addMembers(text, guestMembers, *guest);
            list.push_back(std::move(text));
        }
    }
    return list;
}

void readGuests(const Value& saved) {
    AdjutantMgr* pubs = AdjutantMgr::singleton();
    for (const int32_t area : {_AdjLiveAreaWest, _AdjLiveAreaEast}) pubs->getAdjutantVec(area).clear();
    for (const Value& entry : saved.list()) {
        auto guest = readOfficer(entry);
        readMembers(entry, guestMembers, *guest);
        // Taken before the guest is moved away. One whose area is neither of the two pubs is
        // dropped.
        const int32_t area = guest->getLiveArea();
        if (area == _AdjLiveAreaWest || area == _AdjLiveAreaEast)
            pubs->getAdjutantVec(area).push_back(std::move(guest));
    }
    // If the player's current pub is the eastern one and nobody was loaded into it, new guests
    // come at once. An empty western pub isn't filled here.
    if (pubs->getAdjLiveArea() == _AdjLiveAreaEast && pubs->getCurAdjutantVec().empty())
        pubs->RefreshAdj(_AdjutantRefreshFree, _AdjLiveAreaEast);
}

// --- Ships, the fleet and the parts ---

constexpr std::string_view partPrefix = "Origin";

constexpr RecordMember<Ship> shipMembers[] = {
    member<&Ship::getCurDurable, &Ship::setCurDurable>("CurDurable"),
    member<&Ship::getForgeLevel, &Ship::setForgeLevel>("ForgeLevel"),
    {"AppendAttrib", [](const Ship& ship) { return attributesText(ship.getMaxAttrib(), recordAttributes); },
     [](Ship& ship, const Value& saved) { ship.setMaxAttrib(attributesFromRow(saved, recordAttributes)); }},
};

JsonText writeShips() {
    List list;
    for (int32_t i = 0; i < player().numOfShips(); ++i) {
        const Ship* ship = player().getShipAtIndex(i);
        // The order of the entries counts: Fleet and PlayerPart name a ship by its index among the
        // player's ships.
        JsonText text{{"ID", ship->getID()}, {"IndexInFleet", ship->getIndexInFleet()}};
        addMembers(text, shipMembers, *ship);
        list.push_back(std::move(text));
    }
    return list;
}

// Into port: the fleet comes after them.
void readShips(const Value& saved) {
    for (const Value& entry : saved.list()) {
        auto ship = std::make_unique<Ship>(entry["ID"].toUnsigned());
        if (ship->getID() == 0) continue;
        readMembers(entry, shipMembers, *ship);
        player().addShipAutoInFleetAndRefresh(std::move(ship), false);
    }
}

JsonText writeFleet() {
    const Fleet& fleet = player().getFleet();
    List indices;
    // The list keeps the order of the fleet, while the numbers count among all the player's ships.
    // A fleet of his third and his first ship is written as 2, 0.
    for (int32_t i = 0; i < fleet.numOfShips(); ++i)
        indices.push_back(player().findShipIndexInPlayer(fleet.getShipAtIndex(i)));
    return {{"Sailor", fleet.getSailor()},
            {"Supply", fleet.getSupply()},
            {"Capacity", fleet.getCapacity()},
            {"ShipIndices", indices}};
}

// Its ships first: they carry the rest.
void readFleet(const Value& saved) {
    Fleet& fleet = player().getFleet();
    // The capacity is set before the first ship joins. A record without one gives 1.
    fleet.changeCapacity(saved.has("Capacity") ? saved["Capacity"].toInt() : 1);
    for (const Value& index : saved["ShipIndices"].list()) player().addExistingShipToFleet(index.toInt());
    fleet.changeSailor(saved["Sailor"].toInt());
    fleet.changeSupply(saved["Supply"].toInt());
}

// What it can take depends on what it is, and on its grade.
constexpr RecordMember<Part> partMembers[] = {
    {"AppendAttrib",
     [](const Part& part) { return attributesText(part.getAttributes(), recordAttributes, partPrefix); },
     [](Part& part, const Value& saved) {
         // Must use the same prefix as the writer above, or the attributes aren't found under
         // their keys.
         part.setAttributes(attributesFromRow(saved, recordAttributes, partPrefix));
     }},
    member<&Part::getGrade, &Part::setGrade>("Grade"),
    member<&Part::getCurDurable, &Part::setCurDurable>("Durable"),
};

JsonText writeParts() {
    List list;
    for (int32_t i = 0; i < player().numOfParts(); ++i) {
        const Part* part = player().getPartAtIndex(i);
        // The owner is written as an index, so the parts can only be loaded once the ships are
        // there.
        JsonText text{{"ID", part->getID()},
                      {"Place", part->getPlace()},
                      {"OwnerShipIndex", player().findShipIndexInPlayer(part->getShip())}};
        addMembers(text, partMembers, *part);
        list.push_back(std::move(text));
    }
    return list;
}

void readParts(const Value& saved) {
    for (const Value& entry : saved.list()) {
        auto part = Part::createPartWithAddAppend(entry["ID"].toUnsigned(), false);
        // Decided before the part touches a ship: one that can't be made, or that the player has
        // no room for, must not be mounted.
        if (!part || player().numOfParts() >= Player::maxParts) continue;
        // The part gets its own values first, so it is complete when it is put on the ship.
        readMembers(entry, partMembers, *part);
        // The ship's saved attributes hold what the part adds.
        if (entry.has("OwnerShipIndex") && entry.has("Place")) {
            Ship* ship = player().getShipAtIndex(entry["OwnerShipIndex"].toInt());
            // Has to happen before addPart, which takes the pointer away.
            part->equipOnShip(ship, entry["Place"].toInt(), false);
        }
        player().addPart(std::move(part));
    }
}

// --- What lies in the hold and in the bag ---

JsonText writeCargo() {
    List list;
    // Batches aren't merged, so the same goods at two different costs give two entries.
    for (const Cargo& batch : player().getCargo())
        list.push_back({{"ID", batch.getID()}, {"Cost", batch.getCost()}, {"Quantity", batch.getQuantity()}});
    return list;
}

void readCargo(const Value& saved) {
    // addCargo takes the quantity before the cost, the other way round from how the entry is
    // written.
    for (const Value& batch : saved.list())
        player().addCargo(batch["ID"].toUnsigned(), batch["Quantity"].toInt(), batch["Cost"].toInt());
}

JsonText writePackage() {
    List list;
    const Package& bag = player().getPackage();
    for (int32_t i = 0; i < bag.numOfProperties(); ++i) {
        const Property* prop = bag.getPropertyAtIndex(i);
        // Materials and medals are written with their count, and readPackage tells them from other
        // things by whether Count is there. 40 pieces of a material held as one property are one
        // entry with Count 40; any other entry comes back as a single piece.
        const bool counts = prop->type() == _PropertyMaterial || prop->type() == _PropertyMedal;
        list.push_back({
            {"ID", prop->getID()},
            {"NotForSale", prop->isNotForSale() ? JsonText(1) : JsonText()},
            {"Count", counts ? JsonText(prop->getCount()) : JsonText()},
        });
    }
    return list;
}

void readPackage(const Value& saved) {
    for (const Value& entry : saved.list()) {
        const uint32_t id = entry["ID"].toUnsigned();
        if (entry.has("Count")) player().addMaterialProperty(id, entry["Count"].toInt());
        else player().addProperty(id, entry["NotForSale"].toBool(), 1);
    }
}

// --- Tasks, scripts, and what they have opened ---

JsonText writeTaskLog() {
    // Running tasks are kept as labels, finished ones as numbers, because loading goes through
    // addTaskLabel for the first and setTaskFinishByID for the second.
    const auto& labels = TasklogMgr::singleton()->getCurTasks();
    return List(labels.begin(), labels.end());
}
JsonText writeFinishedTasks() {
    const auto& finished = TasklogMgr::singleton()->getTaskStates();
    return List(finished.begin(), finished.end());
}

void readTaskLog(const Value& saved) {
    for (const Value& label : saved.list()) TasklogMgr::singleton()->addTaskLabel(label.text());
}
void readFinishedTasks(const Value& saved) {
    for (const Value& id : saved.list()) TasklogMgr::singleton()->setTaskFinishByID(id.toInt());
}

JsonText writeScripts() {
    List list;
    // A script that is still under way leaves no trace in the record.
    for (const ScriptMgr::Script& script : ScriptMgr::singleton()->scripts)
        if (script.ended) list.push_back(script.name);
    return list;
}

void readScripts(const Value& saved) {
    // The reset must come before the marks, or it would act on the scripts just marked.
    // readFunctions asks for these marks, so the scripts are loaded before the functions.
    ScriptMgr::singleton()->resetScriptOnly();
    for (const Value& name : saved.list()) ScriptMgr::singleton()->setEnded(name.text());
}

// What the mine waters close for as long as he is there is open in the record.
JsonText writeFunctions() {
    // The closures are lifted, the numbers copied, and the closures put back, so the running game
    // ends up as it was. toRecord has to stand between the two calls, or the record would keep the
    // closures after he has left those waters.
    const bool isAmongMines = PirateShipMgr::singleton()->getMode() >= _gameModeMine;
    if (isAmongMines) ResourceFight::singleton()->dealFunctionOutResFight();
    const std::vector<int32_t> numbers = FunctionMgr::singleton()->toRecord();
    if (isAmongMines) ResourceFight::singleton()->dealFunctionInResFight();
    return List(numbers.begin(), numbers.end());
}

void readFunctions(const Value& saved) {
    std::vector<int32_t> numbers;
    for (const Value& number : saved.list()) numbers.push_back(number.toInt());
    FunctionMgr::singleton()->fromRecord(numbers);

    // These seas are open when their stories have been told, whatever the record says.
    constexpr std::pair<Function, std::string_view> seas[] = {
        {Function::CheckSouthAtlantic, "s6000"}, {Function::CheckSouthPacific, "s6175"},
        {Function::CheckNorthPacific, "s6370"},  {Function::CheckEastAsia, "s6430"},
        {Function::CheckMediterranean, "s3000"},
    };
    // Comes after fromRecord so that the scripts have the last word, in both directions. With
    // s6000 ended and s6175 not, the South Atlantic is opened and the South Pacific closed, even
    // if the saved numbers say otherwise.
    for (const auto& [sea, script] : seas)
        FunctionMgr::singleton()->setOpen(sea, ScriptMgr::singleton()->hasEnded(script));
}

// --- Bosses, and challenges ---

JsonText writeBosses() {
    List list;
    for (int32_t area = 0; area < PirateShipMgr::areas; ++area) {
        for (int32_t slot = 0; slot < PirateShipMgr::bossesPerArea; ++slot) {
            const BossShip* boss = PirateShipMgr::singleton()->bossAtIndex(area, slot);
            // An empty slot is written too, as false. Only the place in the list names a boss, so
            // leaving one out would shift those that follow.
            list.push_back(boss && boss->active);
        }
    }
    return list;
}

void readBosses(const Value& saved) {
    for (int32_t i = 0; i < int32_t(saved.size()); ++i) {
        constexpr int32_t perArea = PirateShipMgr::bossesPerArea;
        // Turns the place in the list back into area and slot. If an area had 3 bosses, place 7
        // would be area 2, slot 1. An empty slot is skipped but still uses up its place.
        BossShip* boss = PirateShipMgr::singleton()->bossAtIndex(i / perArea, i % perArea);
        if (!boss) continue;
        boss->active = saved[i].toBool();
        // He may still wait for the end of a battle.
        boss->BegienNavigation();
    }
}

// The ID isn't among the rows: challengeSection writes it by itself, and readChallenges goes by
// the place in the list.
constexpr RecordMember<Challenge> levelMembers[] = {
    member<Challenge, &Challenge::isLocked>("Lock"), member<Challenge, &Challenge::unlockTips>("UnlockTips"),
    member<Challenge, &Challenge::passed>("Passed"), member<Challenge, &Challenge::score>("Score"),
    member<Challenge, &Challenge::level>("Level"),   member<Challenge, &Challenge::successCount>("SuccessCount"),
};

// --- All of them ---

struct Section {
    // readSections passes over a section whose key isn't in the record.
    std::string_view key;
    JsonText (*write)();
    // Expects an object or a list, not the text in which a server keeps it.
    void (*read)(const Value& saved);
};
// In the order in which they can be loaded.
constexpr Section sections[] = {
    {"Treasure", writeTreasures, readTreasures},
    {"Adjutant", writeOfficers, readOfficers},
    {"BarAdjutant", writeGuests, readGuests},
    {"PlayerShip", writeShips, readShips},
    {"Fleet", writeFleet, readFleet},
    {"PlayerPart", writeParts, readParts},
    {"PlayerCargo", writeCargo, readCargo},
    {"PlayerPackage", writePackage, readPackage},
    {"City", writeCities, readCities},
    {"TaskLog", writeTaskLog, readTaskLog},
    {"TaskFinished", writeFinishedTasks, readFinishedTasks},
    {"Scripts", writeScripts, readScripts},
    {"FunctionLock", writeFunctions, readFunctions},
    {"Boss", writeBosses, readBosses},
    {"Challenge", challengeSection, readChallenges},
};
// These two stand outside the table because the form decides about them: it shapes the player's
// info, and the short form puts the buffs inside it.
constexpr std::string_view aboutPlayer = "PlayerInfo", buffs = "buffskill";

// The platform's boards show the player's coins, and what his fleet can do.
void postScores() {
    constexpr int32_t coinBoard = 0, attackBoard = 2;
    updateGoogleGameLoeaderboardScoreJNI(coinBoard, heldInt32(player().getMoney()));
    const int64_t attack = player().getFleet().getAttack();
    // An attack of 0 isn't posted, whereas the coins are posted whatever they are.
    if (attack > 0) updateGoogleGameLoeaderboardScoreJNI(attackBoard, heldInt32(attack));
}

} // namespace

// Entry i goes to challenge i, whatever ID it carries. Entries beyond the last challenge are
// ignored, and challenges beyond the last entry keep what they have.
void readChallenges(const Value& saved) {
    for (int32_t i = 0; i < int32_t(saved.size()); ++i)
        if (Challenge* level = ChallengeController::singleton()->getChallengeAtIndex(i))
            readMembers(saved[i], levelMembers, *level);
}

void readTreasures(const Value& saved) {
    TreasureMgr::singleton()->clearAllTreasure();
    for (const Value& entry : saved.list()) {
        Treasure* treasure = TreasureMgr::singleton()->getTreasureWithID(entry["ID"].toUnsigned());
        if (!treasure) continue;
        // Marked before the count is set and before the treasure joins the list, so both steps
        // find the mark in place.
        treasure->setRestored(true);
        treasure->setNumOfObtained(entry["Count"].toInt());
        TreasureMgr::singleton()->InsertTreasureIntoList(treasure);
    }
}

JsonText challengeSection() {
    List list;
    // The first null ends the loop, so the challenges must lie without a gap.
    for (int32_t i = 0; const Challenge* level = ChallengeController::singleton()->getChallengeAtIndex(i); ++i) {
        JsonText text{{"ID", level->id}};
        addMembers(text, levelMembers, *level);
        list.push_back(std::move(text));
    }
    return list;
}

void writeSections(JsonText& record, RecordForm form) {
    // Runs for each form, so a short save brings the boards up to date as well.
    postScores();
    const bool isFile = form == RecordForm::File;
    // A server stores a section without looking into it.
    const auto add = [&](std::string_view key, const JsonText& section) {
        // In a file the list [1,2] stays a list; for the server it becomes a string that contains
        // [1,2].
        record.add(key, isFile ? section : JsonText(section.text()));
    };
    JsonText info = playerInfoSection(form);
    // What Collect holds goes inside the player's info for an upload but beside it in a file, and
    // the short form leaves it out. It has to be there before add takes the info.
    if (form == RecordForm::Upload) Collect::singleton()->saveCollectDataToJs(info);
    if (form == RecordForm::Short) info.add(buffs, BuffSkillMgr::singleton()->saveBuffSkill());
    add(aboutPlayer, info);
    if (form == RecordForm::Short) return;
    for (const Section& section : sections) add(section.key, section.write());
    if (isFile) Collect::singleton()->saveCollectDataToJs(record);
    // Goes past the lambda, so the buffs aren't made a text for the server either. For that reason
    // unpackedRecord doesn't touch this key.
    record.add(buffs, BuffSkillMgr::singleton()->saveBuffSkill());
}

bool readSections(const Value& record) {
    // Decided before anything is changed, so a refused record leaves the game as it was.
    if (!record[aboutPlayer].isDict()) return false;
    // What stands in the book isn't new when it comes into the hold. The server has it among the player's things.
    Collect::singleton()->loadCollectDataFromJsDict(record);
    Collect::singleton()->loadCollectDataFromJsDict(record[aboutPlayer]);
    readPlayerInfo(record[aboutPlayer]);
    // Keeps the order of the table: ships before the fleet and the parts, scripts before the
    // functions. The reader of an absent section isn't called, so not even its clearing takes
    // place.
    for (const Section& section : sections)
        if (record.has(section.key)) section.read(record[section.key]);
    BuffSkillMgr::singleton()->loadBuffSkill(record[buffs]);
    return true;
}

Value unpackedRecord(const Value& reply) {
    Value record = reply;
    const auto unpack = [&](std::string_view key) {
        JsonObject section;
        // Anything but 0 is a failure, and then the section stays as it came in the reply.
        if (section.parseJson(reply[key].text()) != 0) return;
        // An object with members is taken as such, otherwise the list. The text {} has no members,
        // so it too ends up as parsedArray.
        record.set(key, section.parsedDict.size() ? section.parsedDict : section.parsedArray);
    };
    unpack(aboutPlayer);
    for (const Section& section : sections) unpack(section.key);
    return record;
}
