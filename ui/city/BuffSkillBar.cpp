/*
 * A bar at the right edge that slides out to show up to four helpers and how long each stays. The
 * handles start slide(), and what must wait for the end of the movement, such as swapping the
 * handles and taking touches, is done in onExpandEnd() and onFoldEnd(). An icon opens a detail
 * layer; buying closes it, asks the shop and, on success, lets update() count the cell's number
 * up. cells is keyed by helper id, which each button also carries as its tag.
 */
#include "ui/city/BuffSkillBar.h"

#include <algorithm>

#include "controller/ShopCommands.h"
#include "foundation/Global.h"
#include "platform/engine/Action.h"
#include "platform/engine/Touch.h"
#include "script/ScriptMgr.h"
#include "ui/city/BuffDetailLayer.h"
#include "ui/frame/GameView.h"
#include "ui/frame/GoldStore.h"
#include "ui/toolkit/MessageBox.h"

using namespace engine::actions;

namespace {

constexpr size_t mostCells = 4;
constexpr float cellWidth = 116, handle = 64, height = 300;
constexpr int32_t speedUp = 1;
constexpr int shadeZ = 50, boardZ = 55, detailZ = 90;
// Open it lies over all that stands around the screen; its handle lies under every window.
constexpr int openZ = 80, foldedZ = 15;

// How much longer he stays, in days or in battles.
std::string restText(int32_t id, int32_t rest) {
    return StringWithFormat(
        BWLocalizedString(shopDesk().gameBuffById(id).term == 2 ? "STRING_05102" : "STRING_05101"), rest);
}

} // namespace

BuffSkillBar::BuffSkillBar() {
    hear({ObserverKind::BuffSkill});
    setTouchPriority(-178);
    setZ(foldedZ);
    shade = placePicture(this, "masker.png", {480, 320}, shadeZ);
    shade->setScale(8.1f * g_scale);
    shade->setColor({166, 166, 166});
    // The source colour counts for nothing in this blend; the picture's alpha alone darkens what
    // lies beneath.
    shade->setBlend({engine::Blend::zero, engine::Blend::oneMinusSourceAlpha});
    shade->setVisible(false);
    board = placePicture(this, "buff_skill_bg.png", {960 - handle, height}, boardZ);
    // With the lower left corner as anchor, x is the board's left edge; slide() and touchEnded()
    // rely on it.
    board->setAnchor({0, 0});
    menu = placeMenu(board.get());
    unfold = placeButton(menu, "buff_skill_leftrow.png", {22, 85}, {this, &BuffSkillBar::onExpandClick});
    fold = placeButton(menu, "buff_skill_rightrow.png", {22, 85}, {this, &BuffSkillBar::onFoldClick});
    fold->setVisible(false);
    recreateCell();
}

void BuffSkillBar::recreateCell() {
    // Buttons and texts hang on the menu and the board, so clearing the map alone would leave them
    // on the screen.
    for (const auto& [id, cell] : cells) {
        cell.button->removeFromParent();
        cell.rest->removeFromParent();
    }
    cells.clear();
    std::vector<int32_t> offers = shopDesk().getBuffIds();
    offers.resize(std::min(offers.size(), mostCells));
    // cells.size() is the number already placed, so the cells stand at 136, 252, 368 and 484. The
    // ids must differ, or two would share a cell.
    for (const int32_t id : offers) placeCell(id, 76 + 60 + cellWidth * float(cells.size()));
    // With nothing on offer the handle goes too, being on the board.
    board->setVisible(!cells.empty());
}

void BuffSkillBar::placeCell(int32_t id, float x) {
    std::string picture = StringWithFormat("buff-skill-icon-%d.png", id);
    if (!engine::SpriteFrames::picture(picture)) picture = "unknown-sprite.png";
    Cell& cell = cells[id];
    cell.button = placeButton(menu, picture, {x, 92}, {this, &BuffSkillBar::onItemClick});
    cell.button->setTag(id);
    cell.rest = placeText(board.get(), "", {x, 35}, fonts::small, inks::dark, Align::Center, cellWidth - 8);
    showRest(id);
}

void BuffSkillBar::showRest(int32_t id) {
    Cell& cell = cells[id];
    // Making both equal also ends a count that is still running.
    cell.shown = cell.goal = shopDesk().gameBuffById(id).rest;
    cell.rest->setText(restText(id, cell.shown));
}

// By tenths.
void BuffSkillBar::countRest(int32_t id) {
    Cell& cell = cells[id];
    cell.goal = shopDesk().gameBuffById(id).rest;
    // From 3 to 33 the step is 3, which takes ten frames; from 3 to 8 it is 1, which takes five. A
    // lower goal is reached in one frame, by the min in update().
    cell.step = std::max(1, (cell.goal - cell.shown) / 10);
    scheduleUpdate();
}

void BuffSkillBar::update(float) {
    bool counts = false;
    for (auto& [id, cell] : cells) {
        if (cell.shown == cell.goal) continue;
        cell.shown = std::min(cell.goal, cell.shown + cell.step);
        cell.rest->setText(restText(id, cell.shown));
        counts = true;
    }
    if (!counts) unscheduleUpdate();
}

// False for an unknown key, or when the helper it asks for isn't among the cells.
bool BuffSkillBar::setHighlight(std::string_view key) {
    const auto helper = cells.find(speedUp);
    if (key == "buffButton") BWSetSpriteHighlight(unfold->sprite(), true);
    else if (key == "speedUpBuff" && helper != cells.end())
        BWSetSpriteHighlight(helper->second.button->sprite(), true);
    else return false;
    return true;
}

// --- It unfolds, and folds away ---

void BuffSkillBar::slide(bool open) {
    // Folded, the edge is at 896; open with three cells it is at 896 - 348 = 548.
    const float x = 960 - handle - (open ? cellWidth * float(cells.size()) : 0);
    // Keeps an interrupted slide from still calling its end.
    board->stopActions();
    const auto onEnd = open ? engine::Callback{this, &BuffSkillBar::onExpandEnd}
                            : engine::Callback{this, &BuffSkillBar::onFoldEnd};
    board->run(sequence(
        {ease(engine::Ease::Out, moveTo(0.5f, engine::Point{x, height} / engine::pixelsPerUnit)), call(onEnd)}));
    shade->stopActions();
    shade->setVisible(true);
    shade->run(fadeTo(0.5f, open ? 255 : 0));
}

void BuffSkillBar::onExpandClick() {
    BWSetSpriteHighlight(unfold->sprite(), false);
    // The numbers may have changed while the bar was folded.
    for (const auto& [id, cell] : cells) showRest(id);
    shade->setOpacity(0);
    setZ(openZ);
    slide(true);
    ScriptMgr::singleton()->onOpenBuffView();
}

void BuffSkillBar::onExpandEnd() {
    unfold->setVisible(false);
    fold->setVisible(true);
    setTouchEnabled(true);
    // onFoldEnd() makes the opposite call with the same holds::helpers, so the two must stay a
    // pair.
    BWSetActive(false, holds::helpers);
}

void BuffSkillBar::onFoldClick() {
    slide(false);
    ScriptMgr::singleton()->onCloseBuffView();
}

void BuffSkillBar::touchEnded(engine::Touch& touch) {
    // Left of the board's edge; a touch on the board itself doesn't fold it.
    if (board->toNodeSpace(touch.location()).x < 0) onFoldClick();
}

void BuffSkillBar::onFoldEnd() {
    fold->setVisible(false);
    unfold->setVisible(true);
    shade->setVisible(false);
    setZ(foldedZ);
    setTouchEnabled(false);
    BWSetActive(true, holds::helpers);
}

// --- One of them ---

void BuffSkillBar::onItemClick(engine::Object* item) {
    const auto* button = dynamic_cast<const Button*>(item);
    // One detail layer at a time.
    if (!button || detail) return;
    BWSetSpriteHighlight(button->sprite(), false);
    const _GameBuff buff = shopDesk().gameBuffById(int32_t(button->tag()));
    if (buff.id == 0) return;
    detail = engine::make<BuffDetailLayer>(buff, engine::Callback{this, &BuffSkillBar::onBuyClick},
                                           engine::Callback{this, &BuffSkillBar::onCancelClick});
    addChild(detail, detailZ);
    detail->show();
    ScriptMgr::singleton()->onClickedBuffIcon();
}

void BuffSkillBar::onCancelClick() {
    if (detail) detail->removeFromParent();
    detail = nullptr;
}

void BuffSkillBar::onBuyClick() {
    if (!detail) return;
    // Read first, for onCancelClick() lets go of the layer.
    const int32_t id = detail->buffID;
    onCancelClick();
    switch (shopDesk().buyBuffSkill(id)) {
    case buffAnswers::bought:
        // Without the check countRest() would make an empty cell for an id that isn't shown, and
        // update() would then write to its missing text.
        if (cells.contains(id)) countRest(id);
        return ScriptMgr::singleton()->onBuyBuffProp();
    case buffAnswers::goldShort: return GoldStore::offer(BWLocalizedString("STRING_6019"));
    case buffAnswers::reputationShort: return (void)MessageBox::showOK(BWLocalizedString("STRING_6022"));
    case buffAnswers::coinsShort: return (void)MessageBox::showOK(BWLocalizedString("STRING_6012"));
    default: return;
    }
}
