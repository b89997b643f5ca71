#include "online/BoxAward.h"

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
