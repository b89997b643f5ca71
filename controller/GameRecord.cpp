#include "controller/GameRecord.h"

namespace {

GameRecord own;

} // namespace

GameRecord* GameRecord::inUse = &own;

void GameRecord::use(GameRecord* record) { inUse = record ? record : &own; }
