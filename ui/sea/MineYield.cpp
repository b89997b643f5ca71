/*
 * Builds the table of one mine grade once, in the constructor: the mine desk gives the lines,
 * lookOf turns each into caption and icon, and they are set from the top down.
 */
#include "ui/sea/MineYield.h"

#include "controller/MineCommands.h"
#include "foundation/Global.h"
#include "ui/toolkit/Place.h"
#include "world/MineRecords.h"

namespace {

struct Look {
    std::string caption, icon;
};

Look lookOf(const _uintOutput& line) {
    switch (line.type) {
    case _outputCoin: return {BWLocalizedString("coin"), "coin-icon.png"};
    case _outputExperience: return {BWLocalizedString("STRING_01008"), "gui-mine-exp.png"};
    case _outputMaterial: break;
    }
    // Materials, and types the switch doesn't know, take caption and icon from the material's
    // number.
    return {BWLocalizedString(StringWithFormat("PROPERTY_NAME_%u", line.materialID)),
            StringWithFormat("property-icon-%u.png", line.materialID)};
}

} // namespace

MineYield::MineYield(_mineIslandGrade grade) {
    constexpr float step = 42, iconSize = 36;
    // A grade out of range leaves the node empty but usable.
    if (grade < 0 || grade >= numberOfMineGrades) return;
    // Three lines stand at 42, 0 and -42, so the middle one is on the node's own place.
    float y = step;
    for (const _uintOutput& line : mineDesk().mineDataByGrade(grade).lines) {
        const Look look = lookOf(line);
        const auto icon = placePicture(this, look.icon, {-130, y});
        const engine::Size size = icon->contentSizeInPixels();
        // Brings icons to one height: one of 72 pixels is scaled by 0.5. The test keeps an empty
        // picture from dividing by zero.
        if (size.height > 0) icon->setScale(iconSize / size.height);
        placeText(this, look.caption, {-104, y}, fonts::normal, inks::dark, Align::Left, 155);
        placeText(this, StringWithFormat("%s/%ds", FormatNumber(line.unitCount), line.intervalTime), {150, y},
                  fonts::normal, inks::dark, Align::Right, 92);
        y -= step;
    }
}
