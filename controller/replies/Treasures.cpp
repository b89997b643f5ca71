#include "controller/MessageTable.h"
#include "model/Storage.h"
#include "model/TreasureSwapMgr.h"

// Treasures that players swap, and the storage in which the server keeps them. Their answers say inside which one
// they are.

using engine::Value;

namespace {

constexpr MessageHandler replies[] = {
    {3, 0, [](const Value& reply) { TreasureSwapMgr::singleton()->DealWithTreasureSwapData(reply); }},
    {4, 0, [](const Value& reply) { Storage::singleton()->DealWithStorageData(reply); }},
};

} // namespace

constinit const MessageTable treasureReplies = replies;
