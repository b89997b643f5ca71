/*
 * Turns an officer's id and quality into what a screen draws: a picture name, a name wrapped in
 * colour marks, and a flag.
 */
#include "ui/officers/Officer.h"

#include "controller/AdjutantCommands.h"
#include "foundation/Format.h"

std::string officerIcon(uint32_t id) { return StringWithFormat("adjutant-icon-%u.png", id); }

std::string markedName(const _GameAdjutant& officer) {
    const char* const color = officer.quality == 3   ? "<color=0,0,255>"
                              : officer.quality == 4 ? "<color=141,75,187>"
                                                     : nullptr;
    return color ? color + officer.name + "<color=default>" : officer.name;
}

// Below quality 3 the flag is just hidden and keeps its last picture.
void showQuality(const engine::Ref<engine::Sprite>& flag, int32_t quality) {
    flag->setVisible(quality >= 3);
    if (quality >= 3) flag->setPicture(quality == 3 ? "hero-icon-flag.png" : "special-hero-icon-flag.png");
}
