/*
 * Draws one page of the mine waters with its islands, their flags and the player's ship, and finds
 * the islands near a finger. The rest follows from page: showShip and turn set it, and
 * updateMineIcon then rebuilds icons, arrows, label and ship. islandsAt looks through the icons of
 * the current page only, and choose remembers the touched island until the page is rebuilt.
 */
#include "ui/sea/MineChart.h"

#include <cmath>

#include "controller/MineCommands.h"
#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "ui/sea/ChartPlace.h"
#include "world/CMineLotCollect.h"
#include "world/MineIsland.h"

using engine::Point;

namespace {

constexpr float pageSize = 2048;
constexpr Point pageCorner{70, 100};
// Island numbers run in rows of ten over the whole sea; a page shows five columns and five rows of
// them.
constexpr int32_t islandsInRow = 10, islandsOnPage = 5;
constexpr float reach = 40;

// Pages are numbered from the lower left on, two in a row.
constexpr struct {
    const char* picture;
    Point place;
    int32_t step;
} ways[] = {{"gui-mine-left.png", {57, 336}, -1},
            {"gui-mine-right.png", {919, 336}, 1},
            {"gui-mine-up.png", {488, 578}, 2},
            {"gui-mine-down.png", {488, 94}, -2}};

bool isRight(int32_t page) { return page % 2 == 0; }
bool isUpper(int32_t page) { return page > 2; }

// Sideways steps are 1 and -1, the others 2 and -2. On page 1, which is left and lower, 1 and 2
// lead on, while -1 and -2 would leave the chart.
bool leadsOn(int32_t page, int32_t step) {
    return std::abs(step) == 1 ? isRight(page) == (step < 0) : isUpper(page) == (step < 0);
}

_MineislandData dataOf(int32_t island) {
    return mineDesk().getIslandDataByIndexWithGrade(mineDesk().getIslandCurrentGrade(), island);
}

const char* flagOf(const _MineislandData& island) {
    if (island.roleID == 0) return "gui-mine-nooccupy.png";
    return island.roleID == playerDesk().getPlayerRoleID() ? "gui-mine-myIcon.png" : "gui-mine-time.png";
}

CityListLayer::Entry entryOf(int32_t number) {
    const _MineislandData island = dataOf(number);
    switch (island.state) {
    case _islandFree: return {number, BWLocalizedString("STRING_4059"), false, "gui-mine-nooccupy.png"};
    case _islandMine: return {number, BWLocalizedString("STRING_4045"), false, "gui-mine-myIcon.png"};
    default: break;
    }
    const std::string holder =
        island.nickname.empty() ? StringWithFormat("ID:%qi", island.roleID) : island.nickname;
    return {number, getStringWithLength(holder, 10), false,
            island.state == _islandFighting ? "gui-mine-battletag.png" : "gui-mine-time.png"};
}

} // namespace

MineChart::MineChart(const engine::Ref<engine::Menu>& menu)
    : label(placeText(this, "", {488, 58}, fonts::large, inks::bronze)),
      ship(placePicture(this, "myship-icon.png", {}, 3)),
      marker(placePicture(this, "gui-mine-clicked.png", {}, 2)) {
    marker->setVisible(false);
    // showShip reads the tag of each arrow, so all four must exist before it is called.
    for (size_t i = 0; i < arrows.size(); ++i) {
        arrows[i] = placeButton(menu, ways[i].picture, ways[i].place, {this, &MineChart::turn});
        arrows[i]->setTag(ways[i].step);
        // Clear of the sea's name, the islands and the number of the page.
        arrows[i]->setScale(0.85f);
    }
    showShip();
}

MineChart::Page MineChart::getUserPage() {
    const Point ship = playerDesk().gamePlayer().position;
    // Adds 1 for the right half and 2 for the upper one: a ship at 2500, 100 is on page 2, one at
    // 2500, 3000 on page 4. The border at 2048 belongs to the right and upper pages.
    return Page(1 + (ship.x >= pageSize) + 2 * (ship.y >= pageSize));
}

Point MineChart::getShowPoint(Point onMap) const {
    const Point corner{isRight(page) ? pageSize : 0, isUpper(page) ? pageSize : 0};
    // The place within the page as a share of its size. On page 2 an x of 3072 gives (3072 - 2048)
    // / 2048 = 0.5, the middle of the drawn sea.
    const Point share = (onMap - corner) / pageSize;
    return pageCorner + Point{share.x * ChartPlace::sea.width, share.y * ChartPlace::sea.height};
}

void MineChart::showShip() {
    page = getUserPage();
    updateMineIcon();
}

void MineChart::turn(Button* arrow) {
    // The range isn't checked here: leadsOn has hidden the arrows that would lead below 1 or above
    // 4.
    page = Page(page + arrow->tag());
    updateMineIcon();
}

void MineChart::updateMineIcon() {
    for (const auto& icon : icons) icon->removeFromParent();
    icons.clear();
    marker->setVisible(false);
    // Forgotten with the old icons, so after a turn the first touch marks an island again instead
    // of confirming it.
    chosen = -1;
    const int32_t column = isRight(page) ? islandsOnPage : 0, row = isUpper(page) ? islandsOnPage : 0;
    for (int32_t i = 0; i < islandsOnPage * islandsOnPage; ++i) {
        // Counts the page row by row. On page 4 row and column start at 5, so i = 7 gives (5 + 1)
        // * 10 + 5 + 2 = 67.
        const int32_t number = (row + i / islandsOnPage) * islandsInRow + column + i % islandsOnPage;
        const CMineLotCollect::Lot lot = CMineLotCollect::singleton()->getpostion(number);
        if (lot.picture == 0) continue;
        const auto icon =
            placePicture(this, "gui-mine-mainicon.png", getShowPoint({float(lot.x), float(lot.y)}), 1);
        icon->setTag(number);
        placePicture(icon.get(), "gui-mine-background.png", {22, 18}, -1);
        placePicture(icon.get(), flagOf(dataOf(number)), {40, 34}, 1);
        icons.push_back(icon);
    }
    for (const auto& arrow : arrows) arrow->setVisible(leadsOn(page, int32_t(arrow->tag())));
    label->setText(StringWithFormat("%d/4", page));
    // getShowPoint reckons from the corner of the shown page, so the ship's point fits only on its
    // own page.
    ship->setVisible(page == getUserPage());
    ship->setPositionInPixels(getShowPoint(playerDesk().gamePlayer().position));
}

std::vector<CityListLayer::Entry> MineChart::islandsAt(Point finger) const {
    std::vector<CityListLayer::Entry> found;
    for (const auto& icon : icons) {
        const Point way = icon->positionInPixels() - finger;
        // A square of 80 x 80 around the finger, edges included, so several neighbours can be
        // found at once.
        if (std::abs(way.x) <= reach && std::abs(way.y) <= reach) found.push_back(entryOf(int32_t(icon->tag())));
    }
    return found;
}

bool MineChart::choose(int32_t island) {
    if (island == chosen) return true;
    chosen = island;
    for (const auto& icon : icons) {
        if (icon->tag() != island) continue;
        marker->setPositionInPixels(icon->positionInPixels() + Point{0, 12});
        marker->setVisible(true);
    }
    return false;
}
