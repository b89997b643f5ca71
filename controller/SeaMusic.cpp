/*
 * Picks the tune for a sea from its map and the season, and plays it over and over.
 */
#include "controller/SeaMusic.h"

#include "foundation/Format.h"
#include "foundation/SoundManager.h"
#include "model/GameModel.h"
#include "model/Time.h"

std::string seaMusic(uint32_t mapID, uint32_t season) {
    switch (mapID) {
    // These seas share one set: in season 2 it gives bgm-04-02.mp3.
    case 4:
    case 6:
    case 7:
    case 8: return StringWithFormat("bgm-04-%02u.mp3", season);
    case 9: return StringWithFormat("bgm-09-%02u.mp3", season);
    default: return StringWithFormat("bgm-%02u.mp3", season);
    }
}

void playSeaMusic(uint32_t mapID) {
    const uint32_t season = GameModel::singleton()->getTime()->getSeason();
    SoundManager::singleton()->MusicPlayImmediately(seaMusic(mapID, season), true);
}
