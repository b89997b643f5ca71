/*
 * Shows position, food and sailors on a plank and leads to exploring, the chart and the player's
 * island. The constructor places signs and buttons, and the listeners then fill in the numbers.
 * Exploring is a chain: the explore button opens the quest layer, its callback opens the digging
 * layer, and that one's callback clears both away and sets the sailing, the drawer and the music
 * going again.
 */
#include "ui/frame/SailingBar.h"

#include "controller/DigCommands.h"
#include "controller/MineCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/SeaCommands.h"
#include "controller/SeaMusic.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "foundation/TrackMgr.h"
#include "script/ScriptMgr.h"
#include "ui/frame/ContinueSailBar.h"
#include "ui/frame/GameView.h"
#include "ui/frame/RoundButton.h"
#include "ui/frame/Tooltip.h"
#include "ui/items/ExcavateLayer.h"
#include "ui/sea/QuestLayer.h"
#include "world/ResourceFight.h"

using engine::Point;

// By their places on the plank: the lower left corner of the sign, and where its number begins.
struct SailingBar::Thing {
    const char *picture, *tip;
    Point place, number;
    // A pointer to a member, so that the static table can say which label of a bar its row fills.
    engine::Ref<engine::Label> SailingBar::*label;
    float room;
};

namespace {

constexpr int windowZ = 50;
// The digging layer is placed at the negative of this, -312, 4, so that the two cancel out and it
// starts at the origin of the bar's parent.
constexpr Point home{312, -4};

} // namespace

SailingBar::SailingBar(engine::Node* drawer, const engine::Callback& onMap)
    : drawer(drawer), onMap(onMap), menu(placeMenu(this)) {
    setPositionInPixels(home);
    hear({ListenerKind::SailAction, ListenerKind::Fleet, ObserverKind::MineIslandUpdateGoMyIsland});
    placePicture(this, "sailing-bar.png", {0, 0}, -1)->setAnchor(Align::LowerLeft);
    placeThings();
    placeButtons();
    placeNode(this, engine::make<ContinueSailBar>(), {500, 0});
}

void SailingBar::placeThings() {
    static constexpr Thing things[] = {
        {"coord-icon.png", "TIPS_1006", {32, 6}, {90, 18}, &SailingBar::place, 124},
        {"food-icon.png", "TIPS_1007", {220, 6}, {276, 18}, &SailingBar::food, 62},
        {"sailor-icon.png", "TIPS_1008", {342, 8}, {404, 18}, &SailingBar::sailors, 62},
    };
    // The table must keep the order of its tips: the tag is the row, and showTips() adds it to
    // 1006. The sailors in row 2 thus get TIPS_1008.
    for (const Thing& thing : things) {
        const auto sign = placeButton(menu, thing.picture, thing.place, {this, &SailingBar::showTips});
        sign->setAnchor(Align::LowerLeft);
        sign->setTag(&thing - things);
        this->*thing.label =
            placeText(this, "", thing.number, fonts::normal, inks::cream, Align::LowerLeft, thing.room);
    }
}

void SailingBar::placeButtons() {
    // Both buttons are made, almost on the same spot, and only the one that suits these waters is
    // visible.
    const bool amongMines = seaDesk().isLotMap();
    explore = placeRoundButton(menu, "explore-button.png", {518, 52}, {this, &SailingBar::onExploreClicked},
                               BWLocalizedString("STRING_1021"));
    explore->setVisible(!amongMines);
    myIsland = placeRoundButton(menu, "gui-mine-myland.png", {513, 52}, {this, &SailingBar::onGoMyIsland},
                                BWLocalizedString("STRING_4045"));
    myIsland->setVisible(amongMines);
    map = placeRoundButton(menu, "map-button.png", {614, 52}, {this, &SailingBar::onMapClicked},
                           BWLocalizedString("STRING_1022"));
}

void SailingBar::showTips(Button* thing) {
    constexpr float above = 60;
    showTooltip(this, thing, BWLocalizedString(StringWithFormat("TIPS_%d", 1006 + int32_t(thing->tag()))), above);
}

// --- What it tells ---

void SailingBar::updateFromFleet(const _GameFleet& fleet) {
    food->setText(std::to_string(fleet.supply));
    sailors->setText(std::to_string(fleet.sailor));
}

void SailingBar::updateFromSailAction() {
    constexpr float tile = 16;
    // The position is divided by the size of a tile: 1604 becomes 100.25 and is shown as 100.
    const Point ship = playerDesk().gamePlayer().position / tile;
    place->setText(StringWithFormat("%.0f : %.0f", ship.x, ship.y));
}

bool SailingBar::setHighlight(std::string_view key) {
    // Other keys find no button, and the caller gets false.
    const auto& button = key == "explore" ? explore : key == "map" ? map : nullptr;
    if (!button) return false;
    BWSetSpriteHighlight(button->sprite(), true);
    return true;
}

// --- His own island ---

void SailingBar::envetMineIslandUpdateMyIsland() {
    if (seaDesk().isLotMap()) myIsland->setEnabled(mineDesk().getBShowSelfIslandFlag());
}

void SailingBar::onGoMyIsland() {
    const int32_t island = ResourceFight::singleton()->getMyIslandInfo().islandID;
    // The flag is asked again at the press, and a negative id means that there is no island to go
    // to.
    if (island >= 0 && mineDesk().getBShowSelfIslandFlag()) mineDesk().putShipToIsland(island);
}

// --- The chart, and what there is to find ---

void SailingBar::onMapClicked() {
    // The pointer to the button has done its work once the button is pressed. The scripts hear of
    // the chart only after the callback has run.
    BWSetSpriteHighlight(map->sprite(), false);
    onMap();
    ScriptMgr::singleton()->onOpenChart();
}

void SailingBar::onExploreClicked() {
    TrackMgr::singleton()->addTrackAction(_TrackExplore);
    BWSetSpriteHighlight(explore->sprite(), false);
    // A quest layer left from an earlier press goes first, so that there is only one at a time.
    if (quest) quest->removeFromParent();
    quest = engine::make<QuestLayer>(engine::Callback{this, &SailingBar::onGoExcavation});
    addChild(quest, windowZ);
    quest->show();
}

void SailingBar::onExploreReturn() {
    // Also reached from onExcavationQuit(), where the quest layer is still there, merely hidden.
    if (quest) quest->removeFromParent();
    quest = nullptr;
    GameView::singleton()->setSailingActive(true, holds::shared);
}

void SailingBar::onGoExcavation() {
    // Only hidden for now; onExploreReturn() removes it when the digging is over.
    if (quest) quest->hide();
    dig = engine::make<ExcavateLayer>(engine::Callback{this, &SailingBar::onExcavationQuit});
    placeNode(this, dig, Point{} - home, windowZ);
    // The drawer isn't owned here and may be gone by now, hence the lock.
    if (const auto bar = drawer.lock()) bar->setVisible(false);
    dig->show();
    SoundManager::singleton()->MusicStopAll();
}

void SailingBar::onExcavationQuit() {
    if (dig) dig->removeFromParent();
    dig = nullptr;
    // Removes the hidden quest layer and lets the ship sail again, which the end of the digging
    // needs just as the end of the quest does.
    onExploreReturn();
    digDesk().quitExcavation();
    if (const auto bar = drawer.lock()) bar->setVisible(true);
    // The music was stopped when the digging began, so it has to be started anew.
    playSeaMusic(seaDesk().getCurMapID());
}
