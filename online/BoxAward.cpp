/*
 * Turns a server row for a box's content into an award, and an award into text for the player.
 * boxAward picks the field to fill from the row's type, asOneAward brings those fields down to one
 * id and one number, and awardText makes marked-up text of that. An award without a known type
 * passes through the first two as an empty one.
 */
#include "online/BoxAward.h"

#include "foundation/Global.h"
#include "model/Property.h"
#include "model/PropertyMgr.h"
#include "platform/engine/Value.h"

_Award boxAward(const engine::Value& row) {
    const std::string& type = row["itemtype"].text();
    const Count number = row["itemnum"].toInt();
    if (type == "coin") return {.type = _AwardTypeCoin, .coin = int64_t{number}};
    if (type == "rep") return {.type = _AwardTypeReputation, .reputation = uint32_t(number)};
    if (type != "prop" && type != "mohe") return {};
    return {
        .type = type == "prop" ? _AwardTypeProp : _AwardTypeBox,
        .propID = row["itemid"].toUnsigned(),
        .quantity = uint32_t(number),
    };
}

_GameAward asOneAward(const _Award& award) {
    switch (award.type) {
    case _AwardTypeProp:
    case _AwardTypeBox: return {award.type, award.propID, award.quantity};
    case _AwardTypeCoin: return {award.type, _GameAward::noID, int64_t{award.coin}};
    case _AwardTypeReputation: return {award.type, _GameAward::noID, award.reputation};
    default: return {};
    }
}

std::string awardText(const _GameAward& award) {
    constexpr const char* amount = "<sprite=%s><color=0,208,0>%s<color=default>";
    switch (award.type) {
    case _AwardTypeCoin: return StringWithFormat(amount, "coin-icon-small.png", FormatNumber(award.number));
    case _AwardTypeReputation: return StringWithFormat(amount, "reputation-icon.png", FormatNumber(award.number));
    default: break;
    }
    // Types other than coins and reputation are looked up by subID; when the manager knows no such
    // property, the text is empty.
    const Property* prop = PropertyMgr::singleton()->getTemplateByID(award.subID);
    return prop ? StringWithFormat("<color=0,208,0>%s*%d<color=default>", prop->getName(), award.number) : "";
}
