#pragma once

#include <string>

#include "model/Award.h"

namespace engine {
class Value;
}

// What a treasure box or an award box may hold, as the server lists it. Without a type it is nothing.
_Award boxAward(const engine::Value& row);
// The same as one thing and its number.
_GameAward asOneAward(const _Award& award);
// As letters and notices show it: marked up, with its picture or its name. Empty for what boxes don't hold.
std::string awardText(const _GameAward& award);
