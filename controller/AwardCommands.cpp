#include "controller/AwardCommands.h"

#include <algorithm>
#include <iterator>

#include "controller/GameController.h"
#include "foundation/Global.h"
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
    // In letters from the server; some write the second.
    std::string_view name, otherName;
    // In the common sheet, and in a file with the award's id.
    const char *iconFrame, *iconFile;
    // Of the text that names it.
    const char* nameKey;
};
constexpr AwardKind awardKinds[] = {
    {_AwardTypeProp, "prop", "property", "", "", "PROPERTY_NAME_%u"},
    {_AwardTypePart, "part", "", "", "component-icon-%u.png", "COMPONENT_NAME_%u"},
    {_AwardTypeCoin, "coin", "", "coin-icon.png", "coin-icon.png", "STRING_01019"},
    {_AwardTypeGold, "gold", "", "gold-icon.png", "gold-icon.png", "STRING_01018"},
    {_AwardTypeReputation, "rep", "reputation", "reputation-icon.png", "reputation-icon.png", "STRING_02003"},
    {_AwardTypeGoods, "goods", "", "", "goods-icon-%u.png", "GOODS_NAME_%u"},
    {_AwardTypeSupply, "", "", "food-icon.png", "", "STRING_2075"},
    {_AwardTypeSailor, "", "", "sailor-icon.png", "", "STRING_2077"},
    {_AwardTypeTreasure, "treasure", "", "", "treasure-icon-%u.png", "TREASURE_NAME_%u"},
    {_AwardTypeExperience, "exp", "", "", "", "STRING_01008"},
};

const AwardKind& kindOf(int32_t type) {
    static constexpr AwardKind unknown{_AwardTypeNone, "", "", "", "", ""};
    const auto kind = std::ranges::find(awardKinds, type, &AwardKind::type);
    return kind == std::end(awardKinds) ? unknown : *kind;
}

} // namespace

std::string AwardCommands::awardTypeToString(int32_t type) { return std::string(kindOf(type).name); }

_AwardType AwardCommands::awardStringToType(std::string_view name) {
    const std::string wanted = StringLower(std::string(name));
    if (wanted.empty()) return _AwardTypeNone;
    const auto kind = std::ranges::find_if(
        awardKinds, [&](const AwardKind& each) { return each.name == wanted || each.otherName == wanted; });
    return kind == std::end(awardKinds) ? _AwardTypeNone : kind->type;
}

_GameAward AwardCommands::awardFromDict(const engine::Value& dict) {
    if (!dict.isDict()) return {};
    return {awardStringToType(dict["type"].text()), dict["id"].toUnsigned(), dict["number"].toInt()};
}

std::string AwardCommands::nameWithAward(int32_t type, uint32_t id) const {
    const char* key = kindOf(type).nameKey;
    return *key ? BWLocalizedString(StringWithFormat(key, id)) : "";
}

std::string AwardCommands::iconFrameNameWithAward(int32_t type, uint32_t) const { return kindOf(type).iconFrame; }

std::string AwardCommands::iconFileNameWithAward(int32_t type, uint32_t id) const {
    if (type == _AwardTypeProp || type == _AwardTypeBox)
        return GameController::singleton()->gamePropertyWithID(id).icon;
    return StringWithFormat(kindOf(type).iconFile, id);
}

std::string AwardCommands::iconTextWithAward(const _GameAward& award) const {
    const std::string frame = iconFrameNameWithAward(award.type, award.subID);
    if (!frame.empty()) return "<sprite=" + frame + ">";
    const std::string file = iconFileNameWithAward(award.type, award.subID);
    return file.empty() ? "" : "<image=" + file + "\nscale=0.5>";
}

void AwardCommands::gainAward(const _GameAward& award) {
    const int64_t number = award.number;
    if (number == 0) return;
    GameModel* model = GameModel::singleton();
    switch (award.type) {
    case _AwardTypeProp: player().addProperty(award.subID, false, number); break;
    case _AwardTypePart:
        for (int64_t i = std::min<int64_t>(number, Player::maxParts); i > 0; --i)
            player().addPart(Part::createPartWithAddAppend(award.subID, false));
        break;
    case _AwardTypeCoin: player().addCoins(number); break;
    case _AwardTypeGold: model->ChangeGold(_Add, uint32_t(number)); break;
    case _AwardTypeReputation: player().addReputation(number); break;
    case _AwardTypeGoods: player().addCargo(award.subID, number, 0); break;
    case _AwardTypeSupply: player().getFleet().addSupply(number); break;
    case _AwardTypeSailor: player().getFleet().addSailor(number); break;
    case _AwardTypeTreasure: TreasureMgr::singleton()->addTreasureWithID(award.subID, number); break;
    case _AwardTypeMaterial: player().addMaterialProperty(award.subID, number); break;
    case _AwardTypeExperience: AdjutantMgr::singleton()->addExp(number); break;
    // Treasure boxes put their award boxes into the bag themselves.
    case _AwardTypeBox:
    case _AwardTypeNone: break;
    }
}
