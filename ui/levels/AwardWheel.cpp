/*
 * Lays the awards out as a ring of buttons and runs a light along them to a place chosen
 * beforehand. The cells start hidden; the owner shows them one by one, then the board, then calls
 * turn. From there advance calls itself through timed actions, counting position up to target, and
 * reports each place and at last the stop. Chance decides the rounds and pauses, not the award.
 */
#include "ui/levels/AwardWheel.h"

#include "battle/Challenge.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "platform/engine/Action.h"
#include "platform/engine/Particles.h"
#include "platform/engine/Renderer.h"
#include "ui/toolkit/AwardShow.h"

using engine::Point;

namespace {

constexpr Point firstCell{416, 470}, cellStep{110, -110}, firstJewel{482, 404}, jewelStep{76, -66};

// Column and row, clockwise from the upper left.
Point ringPlace(int32_t place) {
    // Five columns and four rows without their middle give 14 places: 0 to 4 along the top, 5 to 7
    // down the right, 8 to 11 back along the bottom, 12 and 13 up the left. Place 6 is column 4,
    // row 2; place 13 is column 0, row 1.
    if (place < 5) return {float(place), 0};
    if (place < 8) return {4, float(place - 4)};
    return place < 12 ? Point{float(11 - place), 3} : Point{0, float(14 - place)};
}

// Rows count downwards, hence the negative y in the steps. Cell 6 lies at 416 + 4 * 110 = 856 and
// 470 - 2 * 110 = 250.
Point at(Point first, Point step, int32_t place) {
    const Point ring = ringPlace(place);
    return first + Point{step.x * ring.x, step.y * ring.y};
}

// Where lights burn around the board, and how far they spread.
constexpr struct {
    Point place, spread;
} lights[] = {{{482, 306}, {0, 90}}, {{790, 306}, {0, 90}}, {{636, 404}, {150, 0}}, {{636, 208}, {150, 0}}};

} // namespace

AwardWheel::AwardWheel(const std::vector<_Award>& awards, const engine::Callback& onTouch) : onTouch(onTouch) {
    const auto menu = placeMenu(this);
    for (const _Award& award : awards) placeAward(menu, award);
}

void AwardWheel::placeAward(const engine::Ref<engine::Menu>& menu, const _Award& award) {
    constexpr Point middle{53, 53}, corner{72, 18};
    // Taken before the cell is added, so the tag is the cell's own index; onCellTouched hands it
    // out as the place.
    const int32_t place = int32_t(cells.size());
    const auto cell =
        placeButton(menu, "ernie-icon-bg.png", at(firstCell, cellStep, place), {this, &AwardWheel::onCellTouched});
    cells.push_back(cell);
    cell->setTag(place);
    cell->setVisible(false);
    const _GameAward named = namedAward(award);
    if (named.type != _AwardTypeNone) placePicture(cell.get(), awardPicture(named), middle, 1);
    if (named.number <= 1) return;
    placePicture(cell.get(), "quantity-bar.png", corner, 2);
    placeText(cell.get(), FormatNumber(named.number), corner, fonts::small, inks::cream, Align::Center, 52, 3);
}

void AwardWheel::showBoard() {
    placePicture(this, "ernie-button-bg-1.png", {636, 306}, -1);
    for (int32_t place = 0; place < places; ++place)
        placePicture(this, StringWithFormat("challenge-jewelry-%d.png", randomIntBetween(1, 6)),
                     at(firstJewel, jewelStep, place));
    for (const auto& row : lights) {
        const auto sparks = engine::Particles::create("ps-battle-line.plist");
        if (!sparks) continue;
        // The variance is in engine units, the table in layout pixels.
        sparks->setPositionVariance(row.spread / engine::pixelsPerUnit);
        sparks->setBlend({engine::Blend::sourceAlpha, engine::Blend::one});
        placeNode(this, sparks, row.place);
    }
}

// --- The light runs ---

void AwardWheel::light(int32_t place, bool on) {
    // The place may count on over several rounds. The remainder is always by 14, so there must be
    // 14 awards before the light runs.
    cells[size_t(place % places)]->setPicture(on ? "ernie-icon-bg-select.png" : "ernie-icon-bg.png");
}

void AwardWheel::turn(int32_t drawn, const engine::Callback& step, const engine::Callback& stop) {
    constexpr int32_t fewest = 3, most = 5;
    light(position, false);
    position = 0;
    // Whole rounds do not change the place: drawn 5 with 4 rounds gives 61, and 61 % 14 is 5
    // again. At least three rounds also keep the target well ahead of the first step.
    target = drawn + places * randomIntBetween(fewest, most);
    delay = 0;
    onStep = step;
    onStop = stop;
    advance();
}

void AwardWheel::advance() {
    constexpr float slower = 0.15f, lastStep = 0.5f;
    light(position++, false);
    light(position, true);
    SoundManager::singleton()->SoundPlay("sd-joy-00.wav");
    onStep(position % places);
    const int32_t left = target - position;
    if (left == 0) return onStop();
    // The delay only grows during a turn. The random limit lets the slowing begin at a different
    // distance each time. If it begins two places before the end, the waits are 0.15 and then 0.3
    // plus 0.5 to 1.5 seconds.
    if (left < randomIntBetween(3, 6)) delay += slower;
    // Will it reach the last one?
    if (left == 1) delay += lastStep + float(randomIntBetween(0, 1000)) / 1000;
    run(engine::actions::sequence(
        {engine::actions::wait(delay), engine::actions::call({this, &AwardWheel::advance})}));
}
