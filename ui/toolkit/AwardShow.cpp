/*
 * Picks the picture for an award and starts the flight of icons that shows a gain.
 */
#include "ui/toolkit/AwardShow.h"

#include "controller/AwardCommands.h"
#include "ui/toolkit/Effects.h"

namespace {

// One for each digit.
int32_t iconsFor(const _GameAward& award) {
    int32_t icons = 0;
    // Goods are divided by 5, others by 10: 30 goods go 30, 6, 1 and give 3 icons, as do 250 of
    // another kind. A number of 0 or less gives none.
    for (int64_t rest = award.number; rest > 0; rest /= award.type == _AwardTypeGoods ? 5 : 10) ++icons;
    return icons;
}

} // namespace

std::string awardPicture(const _GameAward& award) {
    // A frame goes before a file here, while showGain() passes on the file name alone.
    const std::string frame = awardDesk().iconFrameNameWithAward(award.type, award.subID);
    return frame.empty() ? awardDesk().iconFileNameWithAward(award.type, award.subID) : frame;
}

void showGain(engine::Node* screen, const _GameAward& award, const engine::Callback& onEnd, int z) {
    const std::string icon = awardDesk().iconFileNameWithAward(award.type, award.subID);
    screen->addChild(engine::make<Effects>(award.type, iconsFor(award), award.number, icon, onEnd), z);
}
