/*
 * Builds the list of mine islands once from a file of positions, and works out the grade and ore
 * of a mine port.
 */
#include "world/CMineLotCollect.h"

#include <algorithm>
#include <sstream>

#include "controller/MineCommands.h"
#include "foundation/Lookup.h"
#include "platform/engine/Files.h"
#include "world/MineRecords.h"

namespace {

constexpr int32_t lowestY = 80;

// The lowest row looks a little different.
constexpr int32_t rowLength = 10, islands = 100;
constexpr int32_t lowestPictures[rowLength] = {1, 1, 1, 1, 3, 2, 1, 2, 1, 3};
constexpr int32_t otherPictures[rowLength] = {1, 2, 1, 2, 3, 2, 1, 2, 1, 3};

} // namespace

CMineLotCollect::CMineLotCollect() {
    std::istringstream file(engine::Files::read("assets/Mapdat/gui-mine-pos.dat").value_or(""));
    // There are a hundred lots whatever the file holds: a missing or broken line leaves x and y at
    // 0, and then y is raised to 80.
    for (int32_t i = 0; i < islands; ++i) {
        std::string text;
        std::getline(file, text);
        std::istringstream line(text);
        Lot lot;
        if (!(line >> lot.x >> lot.y)) lot = {};
        lot.y = std::max(lot.y, lowestY);
        // The first ten lots are the lowest row: lot 1 gets picture 1, while lot 11 in the same
        // column gets 2.
        lot.picture = (i < rowLength ? lowestPictures : otherPictures)[i % rowLength];
        lots.push_back(lot);
    }
}

CMineLotCollect* CMineLotCollect::singleton() {
    static CMineLotCollect lots;
    return &lots;
}

CMineLotCollect::Lot CMineLotCollect::getpostion(int32_t index) const {
    const Lot* lot = elementAt(lots, index);
    return lot ? *lot : Lot();
}

int32_t CMineLotCollect::getGradeByCityID(uint32_t cityID) { return cityID == 1991 ? 1 : cityID == 1992 ? 2 : 0; }

uint32_t CMineLotCollect::getMineMaterailID(uint32_t cityID) {
    const auto grade = _mineIslandGrade(getGradeByCityID(cityID));
    const auto& lines = mineDesk().mineDataByGrade(grade).lines;
    // The first material line counts; other kinds of output are passed over.
    const auto ore = std::ranges::find(lines, _outputMaterial, &_uintOutput::type);
    return ore == lines.end() ? 0 : ore->materialID;
}
