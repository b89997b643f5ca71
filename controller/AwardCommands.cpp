/*
 * Hands out awards of many types and translates them to and from the server's letters, texts and
 * pictures. A table holds what differs between types as plain data, while a switch does the
 * giving; a new type needs both. gainAward and pickupItem each give first and notify the type's
 * listeners afterwards, so that these read the new amounts. Types whose ids name something
 * particular get their names from the desk in charge of them, the others from the table.
 */
#include "controller/AwardCommands.h"

#include <algorithm>
#include <iterator>

#include "controller/BagCommands.h"
#include "controller/GameRecord.h"
#include "controller/MarketCommands.h"
#include "controller/Notify.h"
#include "controller/PartCommands.h"
#include "controller/TreasureCommands.h"
#include "foundation/Global.h"
#include "foundation/JsonText.h"
#include "model/AdjutantMgr.h"
#include "model/Award.h"
#include "model/GameModel.h"
#include "model/Part.h"
#include "model/Player.h"
#include "model/PropertyMgr.h"
#include "model/TreasureMgr.h"
#include "platform/engine/Value.h"

namespace {

struct AwardKind {
    _AwardType type;
    // Who hears that the player has picked it up; `count` for nobody.
    ListenerKind listeners;
    // In letters from the server; some write the second.
    std::string_view name, otherName;
    // The text for what has no id.
    const char* title;
    // In the common sheet, and in a file with the award's id.
    const char *iconFrame, *iconFile;
};
// Rows are found by type or name, so their order carries no meaning for a lookup by type. Supply,
// sailors and material have no name: awardToText writes an empty type for them, and awardFromDict
// can't bring them back.
constexpr AwardKind awardKinds[] = {
    {_AwardTypeProp, ListenerKind::Package, "prop", "property", "", "", ""},
    {_AwardTypePart, ListenerKind::Part, "part", "", "", "", "component-icon-%u.png"},
    {_AwardTypeCoin, ListenerKind::Player, "coin", "", "STRING_01019", "coin-icon.png", "coin-icon.png"},
    {_AwardTypeGold, ListenerKind::Player, "gold", "", "STRING_01018", "gold-icon.png", "gold-icon.png"},
    {_AwardTypeReputation, ListenerKind::Player, "rep", "reputation", "STRING_02003", "reputation-icon.png",
     "reputation-icon.png"},
    {_AwardTypeGoods, ListenerKind::HoldGoods, "goods", "", "", "", "goods-icon-%u.png"},
    {_AwardTypeSupply, ListenerKind::Fleet, "", "", "STRING_2075", "food-icon.png", ""},
    {_AwardTypeSailor, ListenerKind::Fleet, "", "", "STRING_2077", "sailor-icon.png", ""},
    {_AwardTypeTreasure, ListenerKind::count, "treasure", "", "", "", "treasure-icon-%u.png"},
    {_AwardTypeMaterial, ListenerKind::Package, "", "", "", "", ""},
    {_AwardTypeExperience, ListenerKind::Adjutant, "exp", "", "STRING_01008", "", ""},
};

const AwardKind& kindOf(int32_t type) {
    // Static, because a reference to it is returned. Its empty texts and silent listeners let
    // callers use the result unchecked, as for treasure boxes, which have no row.
    static constexpr AwardKind unknown{_AwardTypeNone, ListenerKind::count, "", "", "", "", ""};
    const auto kind = std::ranges::find(awardKinds, type, &AwardKind::type);
    return kind == std::end(awardKinds) ? unknown : *kind;
}

void tellOf(int32_t type) {
    const ListenerKind listeners = kindOf(type).listeners;
    if (listeners != ListenerKind::count) notify(listeners);
}

// Coins and the like can also be taken.
void give(int32_t type, uint32_t id, int64_t number) {
    switch (type) {
    case _AwardTypeProp: player().addProperty(id, false, number); break;
    // Each part is an object of its own, so the loop is cut at Player::maxParts: a huge number
    // can't keep it running. A number below 1 adds none.
    case _AwardTypePart:
        for (int64_t i = std::min<int64_t>(number, Player::maxParts); i > 0; --i)
            player().addPart(Part::createPartWithAddAppend(id, false));
        break;
    case _AwardTypeCoin: player().addCoins(number); break;
    case _AwardTypeGold:
        // ChangeGold wants a direction and an unsigned amount: -30 becomes _Sub with 30. The
        // amount must fit into 32 bits.
        GameModel::singleton()->ChangeGold(number < 0 ? _Sub : _Add, uint32_t(std::abs(number)));
        break;
    case _AwardTypeReputation: player().addReputation(number); break;
    case _AwardTypeGoods: player().addCargo(id, number, 0); break;
    case _AwardTypeSupply: player().getFleet().addSupply(number); break;
    case _AwardTypeSailor: player().getFleet().addSailor(number); break;
    case _AwardTypeTreasure: TreasureMgr::singleton()->addTreasureWithID(id, number); break;
    case _AwardTypeMaterial: player().addMaterialProperty(id, number); break;
    case _AwardTypeExperience: AdjutantMgr::singleton()->addExp(number); break;
    // Treasure boxes put their award boxes into the bag themselves.
    default: break;
    }
}

} // namespace

std::string AwardCommands::awardTypeToString(int32_t type) { return std::string(kindOf(type).name); }

_AwardType AwardCommands::awardStringToType(std::string_view name) {
    // Names in the table are in small letters, so the wanted one is brought to that form: "Coin"
    // finds coin.
    const std::string wanted = StringLower(std::string(name));
    // Needed because unused names in the table are empty texts. Without this check an empty name
    // would match the second name of the part row and turn into a part.
    if (wanted.empty()) return _AwardTypeNone;
    const auto kind = std::ranges::find_if(
        awardKinds, [&](const AwardKind& each) { return each.name == wanted || each.otherName == wanted; });
    return kind == std::end(awardKinds) ? _AwardTypeNone : kind->type;
}

_GameAward AwardCommands::awardFromDict(const engine::Value& dict) {
    if (!dict.isDict()) return {};
    return {awardStringToType(dict["type"].text()), dict["id"].toUnsigned(), dict["number"].toInt()};
}

JsonText AwardCommands::awardToText(const _GameAward& award) {
    // The same three keys that awardFromDict reads; change them together.
    return {{"type", awardTypeToString(award.type)}, {"id", award.subID}, {"number", int64_t{award.number}}};
}

std::string AwardCommands::nameWithAward(int32_t type, uint32_t id) const {
    switch (type) {
    case _AwardTypeProp: return bagDesk().gamePropertyWithID(id).name;
    case _AwardTypePart: return partDesk().gamePartWithID(id).name;
    case _AwardTypeGoods: return marketDesk().gameGoodsByID(id).name;
    case _AwardTypeTreasure: return treasureDesk().gameTreasureWithID(id).name;
    default: return BWLocalizedString(kindOf(type).title);
    }
}

std::string AwardCommands::iconFrameNameWithAward(int32_t type, uint32_t) const { return kindOf(type).iconFrame; }

std::string AwardCommands::iconFileNameWithAward(int32_t type, uint32_t id) const {
    // Props and boxes have their icon in the prop's template. The table has no file for the one
    // and no row for the other.
    if (type == _AwardTypeProp || type == _AwardTypeBox) return bagDesk().gamePropertyWithID(id).icon;
    // The table's text is the format: part 12 gives component-icon-12.png, while coins have no
    // placeholder and give coin-icon.png whatever the id.
    return StringWithFormat(kindOf(type).iconFile, id);
}

std::string AwardCommands::iconTextWithAward(const _GameAward& award) const {
    // The common sheet goes first. Gold becomes a sprite with gold-icon.png; part 12 has no frame
    // and becomes an image at half size; experience has neither and gives no text.
    const std::string frame = iconFrameNameWithAward(award.type, award.subID);
    if (!frame.empty()) return "<sprite=" + frame + ">";
    const std::string file = iconFileNameWithAward(award.type, award.subID);
    return file.empty() ? "" : "<image=" + file + "\nscale=0.5>";
}

void AwardCommands::gainAward(const _GameAward& award) {
    // Nothing can be taken away by this path; for numbers below 0 there is pickupItem.
    if (award.number < 1) return;
    give(award.type, award.subID, award.number);
    tellOf(award.type);
}

void AwardCommands::gainForGood(const _GameAward& award) {
    gainAward(award);
    GameRecord::singleton()->rememberAward(award);
}

void AwardCommands::pickupItem(_AwardType type, uint32_t id, int32_t count, bool notForSale) {
    // Props go in one by one so that a full bag ends the loop: of 5 with room for 3, three are
    // added and two are dropped. Only props heed notForSale; for other types it is ignored. A
    // count below 1 adds no prop, but for coins it goes on to give with its sign.
    if (type == _AwardTypeProp) {
        // As many as the bag takes.
        while (count > 0 && player().addProperty(id, notForSale, 1)) --count;
    } else {
        give(type, id, count);
    }
    tellOf(type);
}
