#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/engine/Value.h"

class Database;
struct Backroom;
struct Visitor;

// What captains are to each other: a name, an id among friends, and a showcase of what they have.

// Smaller roles belong to the house's own captains.
constexpr int64_t firstPlayer = 10001;

// What others call him. In statements, the view `known` has it, and his id below.
std::string nameOf(Database& database, int64_t role);

// The friends' platform knows captains by these ids. 0 when there is none.
int64_t roleOfPlatformID(Database& database, std::string_view id);
// Whether it is the one that he has bound.
bool ownsPlatformID(Visitor& visitor, std::string_view id);

// The few things of an upload that others ask for, so that nobody reads whole records for a board or a visit.
void keepShowcase(Database& database, int64_t role, const engine::Value& upload);

// The tables' own captains, so that a lone player has rivals.
void seatHouseCaptains(Backroom& room);
