/*
 * Gives Lua scripts the global table "bw", whose entries are closures over the rows of one
 * constant table. A call arrives in callFunction, which counts it; run then checks the number of
 * arguments and, unless the row is of the kind Waits, holds the model lock while the row's
 * function works. That function reads its arguments from the ScriptCall, changes the model or
 * posts a message, and leaves its results in the same ScriptCall. A wrong name or id is logged and
 * the script goes on, while an exception becomes a Lua error that names the function.
 */
#include "script/ScriptLibrary.h"

#include <algorithm>
#include <iterator>
#include <lua.hpp>
#include <string_view>

#include "battle/ChallengeController.h"
#include "controller/ChallengeCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/SeaCommands.h"
#include "controller/TaskCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/ModelLock.h"
#include "model/CCityManager.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Part.h"
#include "model/Player.h"
#include "model/Product.h"
#include "model/PropertyMgr.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "model/TreasureMgr.h"
#include "platform/engine/Log.h"
#include "platform/engine/Random.h"
#include "platform/engine/Value.h"
#include "script/ScriptCall.h"
#include "script/ScriptMgr.h"
#include "script/TasklogMgr.h"
#include "world/BossShip.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"
#include "world/SeaEventMgr.h"

using engine::Value;

namespace {

ScriptMgr* scripts() { return ScriptMgr::singleton(); }

void post(GameMessage message) { BWPostMessage(message); }
template <class... Arguments>
void post(GameMessage message, std::string_view format, const Arguments&... arguments) {
    BWPostMessage(message, StringObjectWithFormat(format, arguments...));
}
// The text goes in as the format itself, with no arguments after it, so it must hold no percent
// sign.
void tell(const char* listeners) { post(messageNotifyListener, listeners); }

// Names of scripts for what the game numbers.
struct Named {
    std::string_view name;
    int32_t number;
};
// 0, and a line in the log, for a name that isn't there.
int32_t numberOf(std::span<const Named> names, const std::string& name) {
    // The match is exact, capitals and spaces included. As 0 means "not found", no row may have
    // the number 0: addSeaEvent and showGuide post nothing for it.
    const auto row = std::ranges::find(names, name, &Named::name);
    if (row != names.end()) return row->number;
    scripts()->complain("There is no \"" + name + "\"");
    return 0;
}

// What a table of the game has under the id of an argument; none, and a line in the log, for an unknown one.
template <class Find>
auto* known(const char* what, uint32_t id, Find find) {
    // The object still belongs to its table; callers get a plain pointer and must test it, since
    // the script goes on after the complaint.
    auto* object = find(id);
    if (!object) scripts()->complain(StringWithFormat("There is no %s %u", what, id));
    return object;
}
City* cityOf(const ScriptCall& call, int32_t place = 1) {
    return known("city", call.id(place), [](uint32_t id) { return CCityManager::singleton()->GetCity(id); });
}
const Product* goodsOf(const ScriptCall& call, int32_t place = 1) {
    return known("product", call.id(place), Product::GetProduct);
}

// --- Scripts, and what quests count ---

void enableScript(ScriptCall& call) { scripts()->enable(call.text(1), call.isTrue(2)); }
// An unregistered name gets no answer at all instead of false, so that a script can tell "not
// there" from "not ended yet".
void isScriptEnded(ScriptCall& call) {
    if (const ScriptMgr::Script* script = scripts()->getScriptWithName(call.text(1))) call.answer(script->ended);
}

// --- What he has, and where he is ---

void getMyPlayer(ScriptCall& call) {
    const _GamePlayer captain = playerDesk().gamePlayer();
    call.answer({{"coin", double(captain.coins)},
                 {"reputation", double(captain.reputation)},
                 {"posX", captain.position.x},
                 {"posY", captain.position.y}});
}

void getFleet(ScriptCall& call) {
    const Fleet& fleet = player().getFleet();
    call.answer({{"sailor", double(fleet.getSailor())},
                 {"maxSailor", double(fleet.getSailorMax())},
                 {"food", double(fleet.getSupply())},
                 {"maxFood", double(fleet.getSupplyMax())}});
}

template <class Owner>
void answerShips(ScriptCall& call, const Owner& owner) {
    call.beginList();
    // The first null ends the list, so an owner must have no gaps between its ships. The template
    // lets the player and his fleet share this, as both offer getShipAtIndex.
    for (int32_t i = 0; const Ship* ship = owner.getShipAtIndex(i); ++i) {
        // A ship whose id has no ShipBase is still listed, with an empty name.
        const ShipBase* type = ShipBase::GetShipBase(ship->getID());
        call.answer({{"id", double(ship->getID())},
                     {"name", type ? std::string_view(type->getName()) : ""},
                     {"speed", double(ship->getMaxAttrib().speed)}});
        // Puts the table just answered into the list. It has to follow each answer, before the
        // next ship's.
        call.add();
    }
}

void answerCity(ScriptCall& call, const City* city) {
    // For GetCity this is an unknown id, which cityOf has already logged; for GetCurrentCity it
    // only means that the player is in no city, and nothing is logged.
    if (!city) return call.answerNil();
    call.answer({{"id", double(city->getID())},
                 {"name", city->getName()},
                 {"development", double(city->getBoom())},
                 {"investment", double(city->getTotalInvestment())}});
}

void getAllSeaEvents(ScriptCall& call) {
    const SeaEventMgr* sea = SeaEventMgr::singleton();
    call.beginList();
    for (int32_t slot = 0; slot < sea->numOfEvents(); ++slot) {
        // An empty slot is added as nil and not skipped, so that the events behind it keep their
        // places in the list.
        if (const SeaEvent* event = sea->eventAtIndex(slot))
            call.answer({{"type", double(event->type)}, {"tag", double(event->tag)}});
        else call.answerNil();
        call.add();
    }
}

// --- What he gets, and loses ---

void addCoin(ScriptCall& call) {
    // The sum changes before the message goes out, so a listener that reads the player finds the
    // new one.
    player().addCoins(call.number(1));
    tell("Player");
}

void addReputation(ScriptCall& call) {
    player().addReputation(call.number(1));
    tell("Player");
}

void addGold(ScriptCall& call) {
    // 64 bits, because the absolute value of the smallest int32, 2147483648, does not fit into 32.
    const int64_t amount = call.number(1);
    // ChangeGold takes a direction and an amount without a sign: -30 becomes _Sub with 30, and 30
    // becomes _Add with 30. Zero goes in as _Add with 0.
    GameModel::singleton()->ChangeGold(amount < 0 ? _Sub : _Add, uint32_t(heldInt32(std::abs(amount))));
    tell("Player");
}

void addProperty(ScriptCall& call) {
    const uint32_t id = call.id(1);
    // This look-up serves only the log; its result is dropped. Whether the prop goes into the
    // package is decided by addProperty below, and that is what the script is told.
    known("prop", id, [](uint32_t prop) { return PropertyMgr::singleton()->getTemplateByID(prop); });
    const bool isAdded = player().addProperty(id, false, 1);
    if (isAdded) tell("Package");
    call.answer(isAdded);
}

void addPart(ScriptCall& call) {
    const uint32_t id = call.id(1);
    // The new part is owned here until it is moved into the player. For an unknown id there is
    // none, and the script gets no answer instead of true.
    auto part = Part::createPartWithAddAppend(id, false);
    if (!part) return scripts()->complain(StringWithFormat("There is no part %u", id));
    player().addPart(std::move(part));
    call.answer(true);
}

void addCargo(ScriptCall& call) {
    // The amount is 1 when the script leaves it out. An unknown product changes nothing.
    if (const Product* goods = goodsOf(call))
        player().addCargo(goods->getID(), call.number(2, 1), call.number(3, 0));
}
void reduceCargo(ScriptCall& call) {
    if (const Product* goods = goodsOf(call)) player().reduceCargo(goods->getID(), call.number(2, 1));
}

void removeShip(ScriptCall& call) {
    // Scripts count ships from 1, the player from 0: bw.RemoveShip(1) takes the ship at index 0.
    // The subtraction is done in 64 bits, as the smallest int32 less one would overflow. The ship
    // may also be refused, and then no screen is told and the answer is false.
    const bool isRemoved =
        player().removeShipWithCleanup(player().getShipAtIndex(heldInt32(int64_t{call.number(1)} - 1)));
    if (isRemoved) {
        tell("Boat");
        tell("Fleet");
    }
    call.answer(isRemoved);
}

void addCityHotGoods(ScriptCall& call) {
    City* city = cityOf(call);
    // Both ids are looked up before either is tested, so one call with two wrong ids logs both.
    const Product* goods = goodsOf(call, 2);
    const int32_t days = call.number(3);
    if (city && goods) city->addHotGoods(goods->getID(), days);
}

void unlockChallenge(ScriptCall& call) {
    Challenge* level = known("challenge", call.id(1),
                             [](uint32_t id) { return ChallengeController::singleton()->getChallengeWithID(id); });
    if (level) level->isLocked = false;
}

void unlockFunction(ScriptCall& call) {
    const std::string name = call.text(1);
    // One argument opens the function, since a missing second one counts as true. The name is
    // FunctionMgr's own; a false result is taken as an unknown name.
    if (!FunctionMgr::singleton()->switchByName(name, call.isTrue(2, true)))
        scripts()->complain("There is no function \"" + name + "\" to open");
}

// --- The ship, and the sea around her ---

constexpr int32_t boss = 2;

// The seas are smaller than that.
engine::Point placeOf(const ScriptCall& call, int32_t place) {
    // Takes x from the given argument and y from the next one, each held between 0 and this end:
    // -5 becomes 0 and 250000 becomes 100000. That also keeps the numbers short when they are
    // written into messages.
    constexpr double end = 100'000;
    const auto coordinate = [&](int32_t at) { return float(std::clamp(call.real(at), 0.0, end)); };
    return {coordinate(place), coordinate(place + 1)};
}

void setPlayerPosition(ScriptCall& call) {
    const engine::Point place = placeOf(call, 1);
    // The ship is moved first and then stopped, so she doesn't sail on from the new place towards
    // an old goal.
    GameModel::singleton()->getMyPlayer()->position = place;
    seaDesk().myPlayerStopAction();
    // Only a call with exactly three arguments, the third being 2, goes on to set the boss ship
    // going. The same 2 is then the index under which she is looked up, and she may be absent.
    if (call.size() != 3 || call.number(3) != boss) return;
    if (BossShip* second = PirateShipMgr::singleton()->bossAtIndex(boss)) second->BegienNavigation();
}

void startBattle(ScriptCall& call) {
    const int32_t index = call.number(1);
    const int32_t kind = call.number(2, 1);
    // In port there is nobody to fight, so the call ends without a message or a complaint.
    if (!player().getOutsail()) return;
    // A single argument, or a second one of 2, names the opponent: StartBattle(5) posts "5@1" and
    // StartBattle(5, 2) posts "5@2". Any other call, such as StartBattle(5, 1), posts an empty
    // text and so passes no index on.
    if (call.size() == 1 || (call.size() == 2 && kind == boss)) post(messageEncounterManual, "%d@%d", index, kind);
    else post(messageEncounterManual, "");
}

void removePirateNPC(ScriptCall& call) {
    const int32_t index = call.number(1);
    // For the boss, -1 goes out in place of the index: RemovePirateNPC(7) posts "7", but
    // RemovePirateNPC(7, 2) posts "-1" whatever the first argument was.
    post(messageRemovePirate, "%d", call.size() == 2 && call.number(2) == boss ? -1 : index);
}

void addSeaEvent(ScriptCall& call) {
    constexpr Named kinds[] = {{"castaway", _SeaEventCastaway}, {"wreck", _SeaEventWreck},
                               {"box", _SeaEventBox},           {"mermaid", _SeaEventMermaid},
                               {"storm", _SeaEventStorm},       {"sea god", _SeaEventSeaGod}};
    const engine::Point place = placeOf(call, 2);
    const int32_t tag = call.number(4);
    // Coordinates are posted as whole numbers, so a storm at 1200.4, 800 with the tag 7 ends in
    // ",1200,800,7". An unknown kind has been logged by numberOf and posts nothing.
    if (const int32_t kind = numberOf(kinds, call.text(1)))
        post(messageAddSeaEvent, "%d,%.0f,%.0f,%d", kind, place.x, place.y, tag);
}

void showImageInSea(ScriptCall& call) {
    const std::string image = call.text(1);
    // The random number lets the same image be shown more than once under different keys. The mask
    // clears the top bit, which leaves 0 to 2147483647 and never a minus sign. The script gets the
    // key as its answer and needs it to name this one image later.
    const std::string key = image + std::to_string(engine::random32() & INT32_MAX);
    const engine::Point place = placeOf(call, 2);
    // Both branches become double, as "%f" needs, so a missing argument is written as "1.000000".
    const auto fine = [&](int32_t argument) {
        return StringWithFormat("%f", call.size() < argument ? 1 : call.real(argument));
    };
    BWPostMessage(messageAddCustomImage,
                  engine::make<engine::ValueObject>(Value::Dict{{"key", key},
                                                                {"image", image},
                                                                {"x", StringWithFormat("%.0f", place.x)},
                                                                {"y", StringWithFormat("%.0f", place.y)},
                                                                {"action", call.size() < 4 ? "none" : call.text(4)},
                                                                {"freq", fine(5)},
                                                                {"amp", fine(6)}}));
    call.answer(key);
}

// --- What the screens do ---

void showGuide(ScriptCall& call) {
    // The numbers begin at 1, because numberOf keeps 0 for a name it can't find.
    constexpr Named guides[] = {{"buy ship", 1},   {"trade", 2},   {"excavation", 3}, {"battle", 4},
                                {"build ship", 5}, {"fleet", 6},   {"story-4", 7},    {"story-5", 8},
                                {"story-6", 9},    {"pic3-1", 10}, {"pic3-2", 11},    {"story-7", 12},
                                {"story-8", 13}};
    if (const int32_t guide = numberOf(guides, call.text(1))) post(messageBeginnerGuide, "%d", guide);
}

// Whether such a thing exists. Coins and the like have no id.
bool isAward(int32_t type, uint32_t id) {
    switch (type) {
    case _AwardTypeNone: return false;
    case _AwardTypeProp:
        // The pointer turns into the answer: null, which known has logged, is false. The other
        // look-ups below work the same way.
        return known("prop", id, [](uint32_t prop) { return PropertyMgr::singleton()->getTemplateByID(prop); });
    case _AwardTypePart: return known("part", id, PartBase::GetPartBase);
    case _AwardTypeGoods: return known("product", id, Product::GetProduct);
    case _AwardTypeTreasure:
        return known("treasure", id,
                     [](uint32_t treasure) { return TreasureMgr::singleton()->getTreasureWithID(treasure); });
    // Coins, gold, reputation, food and sailors come here from obtainItem, and their id is not
    // looked at.
    default: return true;
    }
}

void obtainItem(ScriptCall& call) {
    constexpr Named kinds[] = {{"property", _AwardTypeProp},
                               {"part", _AwardTypePart},
                               {"coin", _AwardTypeCoin},
                               {"gold", _AwardTypeGold},
                               {"reputation", _AwardTypeReputation},
                               {"goods", _AwardTypeGoods},
                               {"food", _AwardTypeSupply},
                               {"sailor", _AwardTypeSailor},
                               {"treasure", _AwardTypeTreasure}};
    // The id is read for every kind, so a script must pass one even for coins: the amount is
    // always the third argument. The fourth is brought down to 0 or 1, and is 0 when left out.
    const uint32_t id = call.id(2);
    const int32_t amount = call.number(3), flag = call.number(4, 0) != 0;
    const int32_t type = numberOf(kinds, call.text(1));
    if (isAward(type, id)) post(messageObtainItem, "%d,%u,%d,%d", type, id, amount, flag);
}

void setCityItem(ScriptCall& call) {
    constexpr Named kinds[] = {{"coin", _AwardTypeCoin}, {"gold", _AwardTypeGold}, {"goods", _AwardTypeGoods}};
    const uint32_t id = call.id(2);
    const int32_t number = call.number(3), extra = call.number(6);
    // The place takes the fourth and fifth arguments, which is why the extra number above is read
    // from the sixth.
    const engine::Point place = placeOf(call, 4);
    const int32_t type = numberOf(kinds, call.text(1));
    if (isAward(type, id))
        post(messageSetCityItem, "%d,%u,%d,%.0f,%.0f,%d", type, id, number, place.x, place.y, extra);
}

void discoverCity(ScriptCall& call) {
    // A missing second argument counts as true: DiscoverCity(12) posts "12,1", and
    // DiscoverCity(12, false) posts "12,0".
    const bool isShown = call.isTrue(2, true);
    if (const City* city = cityOf(call)) post(messageSetShowCity, "%u,%d", city->getID(), isShown);
}

void setSaleGoods(ScriptCall& call) {
    const City* city = cityOf(call);
    const Product* goods = goodsOf(call, 2);
    if (city && goods) post(messageSetShowGoods, "%u,%u,%d", city->getID(), goods->getID(), call.isTrue(3));
}

void setAllSaleGoods(ScriptCall& call) {
    // Sends the same message as setSaleGoods, with 0 where the product's id would be: for city 12
    // and true that is "12,0,1". So 0 stands for all goods there and can't be used as the id of
    // one.
    if (const City* city = cityOf(call)) post(messageSetShowGoods, "%u,0,%d", city->getID(), call.isTrue(2));
}

// --- Somebody speaks, and waits for an answer ---

void ask(ScriptCall& call, Value::Dict speech) {
    // Puts the script to sleep until the player has chosen, then answers with the button. If the
    // game is left meanwhile, ask throws, and callFunction turns that into a Lua error which ends
    // the script.
    call.answer(scripts()->ask(messageScriptDialog, engine::make<engine::ValueObject>(std::move(speech))).button);
}

// With the captions from that argument on, when both are there.
void ask(ScriptCall& call, Value::Dict speech, int32_t captions) {
    // The second caption sits one place after the first, so the call must be longer than the first
    // one's place. For AdjutantDialog, with captions from 2 on, two arguments give no buttons and
    // three give both.
    if (call.size() > captions) {
        speech["button1"] = call.text(captions);
        speech["button2"] = call.text(captions + 1);
    }
    ask(call, std::move(speech));
}

void msgBox(ScriptCall& call) {
    constexpr int32_t confirms = 2;
    Value::Dict speech{{"content", call.text(1)}, {"image", "msgbox"}};
    // Only a 2 as the second argument asks for two buttons; without it the box gets no captions at
    // all.
    if (call.number(2, 1) == confirms) speech["button1"] = speech["button2"] = "default";
    ask(call, std::move(speech));
}

void dialogFree(ScriptCall& call) {
    Value::Dict speech{{"content", call.text(2)}};
    // With nil as the first argument the key is left out altogether, and is not set to an empty
    // image name.
    if (!call.isNil(1)) speech["image"] = call.text(1);
    ask(call, std::move(speech), 3);
}

// Where he appears, and where he belongs; with one to three ships.
template <GameMessage message>
void addPirate(ScriptCall& call) {
    const uint32_t type = call.id(1);
    // A home needs both its coordinates, the fourth and fifth arguments. With fewer than five, the
    // pirate belongs where he appears.
    const engine::Point place = placeOf(call, 2), home = call.size() < 5 ? place : placeOf(call, 4);
    // One ship when the argument is missing; 0 is raised to 1, and 9 is brought down to 3.
    const int32_t ships = std::clamp(call.number(6, 1), 1, 3);
    // Only logs an unknown ship; the question is asked all the same, and the sea decides.
    known("ship", type, ShipBase::GetShipBase);
    const ScriptAnswer added =
        scripts()->ask(message, StringObjectWithFormat("%u,%.0f,%.0f,%.0f,%.0f,%d,1", type, place.x, place.y,
                                                       home.x, home.y, ships));
    // A negative slot means that no pirate was added. The script then gets no answer, which it
    // must check for before it uses the slot.
    if (added.slot < 0) return;
    call.answer(added.slot);
    // AddWaitPirateNPC gives the script a second result after the slot; AddPirateNPC gives the
    // slot alone.
    if (message == messageAddWaitPirate) call.answer(int32_t(added.kind));
}

using enum ScriptFunction::Kind;
using Call = ScriptCall;

// Each row has the name in "bw", the fewest arguments, the kind and the function. The fewest
// leaves out optional ones: StartBattle says 1 but also reads a second. The kind matters as much
// as the function, for run takes the lock and lets a call change things by it alone. Lua keeps the
// addresses of these rows, so they must outlive its state, as a constant at this level does.
constexpr ScriptFunction functions[] = {
    // Scripts, and what quests count
    {"EnableScript", 2, Changes, enableScript},
    {"IsScriptEnded", 1, Tells, isScriptEnded},
    {"GetFinishNewTask", 0, Tells, [](Call& call) { call.answer(scripts()->GetFinishNewTask()); }},
    {"SetKillMonsterTally", 1, Changes, [](Call& call) { scripts()->beginKillCount(call.id(1)); }},
    {"GetKillMonsterTally", 1, Tells, [](Call& call) { call.answer(scripts()->getKillCount(call.id(1))); }},
    {"ClearAndCloseKillMonsterTally", 1, Changes, [](Call& call) { scripts()->clearKillCount(call.id(1)); }},
    {"SetRescueTally", 0, Changes, [](Call&) { scripts()->beginRescueTally(); }},
    {"GetRescueTally", 0, Tells, [](Call& call) { call.answer(scripts()->getRescueTally()); }},
    {"ClearAndCloseRescueTally", 0, Changes, [](Call&) { scripts()->clearRescueTally(); }},

    // What he has, and where he is
    {"FormatNumber", 1, Tells, [](Call& call) { call.answer(FormatNumber(call.number(1))); }},
    {"IsInChallenge", 0, Tells, [](Call& call) { call.answer(challengeDesk().isInChallenge()); }},
    {"GetCurrentChallengeID", 0, Tells,
     [](Call& call) { call.answer(double(challengeDesk().getCurrentChallenge().id)); }},
    {"GetCurrentMapID", 0, Tells, [](Call& call) { call.answer(double(seaDesk().getCurMapID())); }},
    {"GetMyPlayer", 0, Tells, getMyPlayer},
    {"GetFleet", 0, Tells, getFleet},
    {"GetPlayerShips", 0, Tells, [](Call& call) { answerShips(call, player()); }},
    {"GetFleetShips", 0, Tells, [](Call& call) { answerShips(call, player().getFleet()); }},
    {"GetCity", 1, Tells, [](Call& call) { answerCity(call, cityOf(call)); }},
    {"GetCurrentCity", 0, Tells, [](Call& call) { answerCity(call, player().getInCity()); }},
    {"GetCargoQuantity", 1, Tells, [](Call& call) { call.answer(player().getCargoNumberByID(call.id(1))); }},
    {"GetPackageProps", 1, Tells,
     [](Call& call) { call.answer(player().getPackage().countOfPropertyWithID(call.id(1))); }},
    {"IsPackageFull", 0, Tells, [](Call& call) { call.answer(player().isPackageFull()); }},
    {"NumOfTreasuresFound", 0, Tells,
     [](Call& call) { call.answer(TreasureMgr::singleton()->numOfPlayerTreasures()); }},
    {"GetAllSeaEvents", 0, Tells, getAllSeaEvents},
    {"HaveTask", 1, Tells, [](Call& call) { call.answer(TasklogMgr::singleton()->HaveTask(call.text(1))); }},

    // What he gets, and loses
    {"AddCoin", 1, Changes, addCoin},
    {"AddReputation", 1, Changes, addReputation},
    {"AddGold", 1, Changes, addGold},
    {"AddProperty", 1, Changes, addProperty},
    {"AddPart", 1, Changes, addPart},
    {"AddCargo", 1, Changes, addCargo},
    {"ReduceCargo", 1, Changes, reduceCargo},
    {"AddFood", 1, Changes, [](Call& call) { player().getFleet().addSupply(call.number(1)); }},
    {"RemoveShip", 1, Changes, removeShip},
    {"AddCityHotGoods", 3, Changes, addCityHotGoods},
    {"SetTaskSkillPropID", 1, Changes,
     [](Call& call) { PropertyMgr::singleton()->setTaskSkillPropID(call.id(1)); }},
    {"UnlockChallenge", 1, Changes, unlockChallenge},
    {"UnlockFunction", 1, Changes, unlockFunction},

    // The task book
    {"SetTask", 2, Changes,
     [](Call& call) { TasklogMgr::singleton()->replaceTaskLabelAtIndex(call.number(1), call.text(2)); }},
    {"AddTask", 1, Changes, [](Call& call) { TasklogMgr::singleton()->addTaskLabel(call.text(1)); }},
    {"RemoveTask", 1, Changes, [](Call& call) { TasklogMgr::singleton()->delTaskLabelByID(call.text(1)); }},
    {"SetTaskFinish", 1, Changes, [](Call& call) { taskDesk().setTaskFinishByID(call.number(1)); }},

    // The ship, and the sea around her
    {"LeaveCity", 0, Travels, [](Call&) { post(messageSetSailFromCity); }},
    {"ReturnCity", 0, Travels, [](Call&) { post(messageBackToCity); }},
    {"SetWorldActive", 1, Tells, [](Call& call) { scripts()->holdShip(!call.isTrue(1)); }},
    {"SetPlayerPosition", 2, Changes, setPlayerPosition},
    {"StartBattle", 1, Tells, startBattle},
    {"RemovePirateNPC", 1, Tells, removePirateNPC},
    {"AddSeaEvent", 4, Tells, addSeaEvent},
    {"RemoveSeaEvent", 1, Tells, [](Call& call) { post(messageRemoveSeaEvent, "%d", call.number(1)); }},
    {"ShowImageInSea", 3, Tells, showImageInSea},
    {"HideImageInSea", 1, Tells, [](Call& call) { post(messageRemoveCustomImage, "%s", call.text(1)); }},

    // What the screens do
    {"OnOpenEvaluate", 0, Tells, [](Call&) { post(messageAppStoreEvaluate); }},
    {"SetHighlight", 1, Tells, [](Call& call) { post(messageSetHighlight, "%s", call.text(1)); }},
    {"ShowGuide", 1, Tells, showGuide},
    {"ObtainItem", 3, Changes, obtainItem},
    {"SetCityItem", 6, Tells, setCityItem},
    {"DiscoverCity", 1, Changes, discoverCity},
    {"SetSaleGoodsShowInCity", 3, Changes, setSaleGoods},
    {"SetAllSaleGoodsShowInCity", 2, Changes, setAllSaleGoods},
    {"FloatMsg", 1, Tells,
     [](Call& call) {
         // The same message as for the dialogs, but posted without ask, so the script goes on at
         // once and gets no button.
         BWPostMessage(messageScriptDialog, engine::make<engine::ValueObject>(
                                                Value::Dict{{"content", call.text(1)}, {"image", "floatmsg"}}));
     }},

    // Somebody speaks, and waits for an answer
    {"MsgBox", 1, Waits, msgBox},
    {"AdjutantDialog", 1, Waits,
     [](Call& call) {
         ask(call, {{"content", call.text(1)}, {"image", "adjutant"}}, 2);
     }},
    {"DialogFree", 2, Waits, dialogFree},
    {"TaskMsg", 2, Waits,
     [](Call& call) {
         ask(call, {{"title", call.text(1)}, {"content", call.text(2)}, {"image", "taskmsg"}});
     }},
    {"AddPirateNPC", 3, Waits, addPirate<messageAddPirate>},
    {"AddWaitPirateNPC", 6, Waits, addPirate<messageAddWaitPirate>},
};
// Adding or dropping a row stops the build until this number follows.
static_assert(std::size(functions) == 67);

void run(const ScriptFunction& function, ScriptCall& call) {
    // The script isn't ended by this: it gets no result and goes on.
    if (call.size() < function.leastArguments)
        return scripts()->complain(StringWithFormat("lua脚本调用C函数 L%s, 参数不足!", function.name));
    // No lock here, as these wait for the player. Held so long, it would keep everybody else from
    // the model; ScriptMgr::ask takes it for the moment of asking and lets it go before it sleeps.
    if (function.kind == Waits) return function.run(call);
    const ModelLock lock;
    // Under the lock, since leaveGame needs it too: a game that is still on here stays on until
    // the function has returned.
    scripts()->admit(function.kind == Changes);
    function.run(call);
}

int callFunction(lua_State* lua) {
    // The closure's one upvalue is the address of its row, put there by pushScriptFunction.
    const auto& function = *static_cast<const ScriptFunction*>(lua_touserdata(lua, lua_upvalueindex(1)));
    ScriptCall call(lua);
    try {
        // Before the check of the arguments, so that a call which does nothing but log is counted,
        // too. Waiting and travelling also use up the smaller allowance for costly calls.
        scripts()->countCall(call, function.kind == Waits || function.kind == Travels);
        run(function, call);
        // Lua takes this many values from the top of its stack as the results.
        return call.answers();
    } catch (const std::exception& refusal) {
        // An exception must not pass through Lua's own C code, so it ends here and goes on as a
        // Lua error, which lua_pcall catches in ScriptMgr.
        return luaL_error(lua, "%s: %s", function.name, refusal.what());
    }
}

// A wrong name ends the script where it is called. Each one writes a line into the log, and so counts as a call.
int onUnknownName(lua_State* lua) {
    const ScriptCall call(lua);
    try {
        scripts()->countCall(call, false);
    } catch (const std::exception& refusal) {
        return luaL_error(lua, "bw: %s", refusal.what());
    }
    // Lua calls __index with the table and the key, so the name is the second argument. Returning
    // no result makes the entry nil, and calling nil is the error that ends the script.
    scripts()->complain("There is no bw." + call.shown(2));
    return 0;
}

} // namespace

std::span<const ScriptFunction> scriptFunctions() { return functions; }

void pushScriptFunction(lua_State* lua, const ScriptFunction& function) {
    // Light userdata is a bare address that Lua neither copies nor frees. It takes no const
    // pointer, hence the cast; callFunction makes it const again.
    lua_pushlightuserdata(lua, const_cast<ScriptFunction*>(&function));
    lua_pushcclosure(lua, callFunction, 1);
}

void registerGameLibs(lua_State* lua) {
    lua_newtable(lua);
    for (const ScriptFunction& function : functions) {
        pushScriptFunction(lua, function);
        lua_setfield(lua, -2, function.name);
    }
    // The metatable is asked only for keys that "bw" lacks, so known functions are found without
    // passing through onUnknownName.
    lua_newtable(lua);
    lua_pushcfunction(lua, onUnknownName);
    lua_setfield(lua, -2, "__index");
    lua_setmetatable(lua, -2);
    lua_setglobal(lua, "bw");
}
