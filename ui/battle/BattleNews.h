#pragma once

struct _BattleInfo;

// What the player is told of a battle while it runs: who leads now, what is lost, what was found.
void tellBattleNews(const _BattleInfo& news);
