/*
 * Lays out a popup from a FleetCard that the constructor takes once and keeps unchanged. Header,
 * mood, ships and cargo are placed one after the other, and the attack button follows only where
 * the card allows an attack. The place methods share isOwn, which chooses between two layouts: a
 * taller box with names and bars for the player's fleet, a lower one with larger ships for others.
 * A veil lies behind the card for as long as it is on the stage.
 */
#include "ui/sea/ShipInfoLayer.h"

#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "ui/sea/ShipBars.h"
#include "ui/sea/ShipSprite.h"
#include "ui/toolkit/Honour.h"
#include "ui/toolkit/ItemSlot.h"
#include "ui/toolkit/Pages.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Stars.h"
#include "ui/toolkit/Veil.h"

using engine::make;
using engine::Point;

namespace {

constexpr float height = 500, left = 262, width = 436, middle = 480;

// Indexed by the value of FleetCard::Mood, so the rows must keep the order of that enumeration.
// placeMood leaves out Mood::None before it looks here.
constexpr struct {
    const char* text;
    int32_t color;
} moods[] = {
    {"", inks::cream}, {"STRING_2086", inks::brown}, {"STRING_20871", inks::green}, {"STRING_2087", inks::red}};

// "Who: what", from this place on.
void placePair(engine::Node* parent, const char* caption, const std::string& words, int32_t color, Point place) {
    // The words start 8 points behind the measured width of the caption, so a longer translation
    // pushes them on and does not run into them. A caption 60 wide at 266 puts them at 334.
    const auto who = placeText(parent, BWLocalizedString(caption), place, fonts::small, inks::brown, Align::Left);
    placeText(parent, words, place + Point{who->contentSizeInPixels().width + 8, 0}, fonts::small, color,
              Align::Left);
}

} // namespace

ShipInfoLayer::ShipInfoLayer(_shipCategory category, int32_t slot, const engine::Callback& onAttack,
                             const engine::Callback& onClosed)
    : Popup(height), onClosed(onClosed), card(cardOf(category, slot)), isOwn(category == _shipOwnFleet) {
    engine::SpriteFrames::load("gui-onSea-shipInfo.plist");
    placeHeader();
    placeMood();
    placeShips();
    placeThings();
    if (!card.canBeAttacked) return;
    const auto attack = placeButton(menu, "pirateShip-fight.png", {middle, 104}, onAttack);
    placeText(attack.get(), BWLocalizedString("STRING_2080"), {92, 31}, fonts::normal, inks::cream, Align::Center,
              96, 2);
    attack->setTag(slot);
}

void ShipInfoLayer::onEnter() {
    Popup::onEnter();
    // The veil goes into the card's own parent, one step beneath it, so the card must already have
    // been added there. onExit takes the veil away before Popup::onExit, in the reverse order.
    Veil::singleton()->showBackVeilWithParent(parent(), z() - 1);
}

void ShipInfoLayer::onExit() {
    Veil::singleton()->hideBackVeil(parent());
    Popup::onExit();
}

// --- What stands there ---

void ShipInfoLayer::placeHeader() {
    // Without a title the line at 500 stays empty, and the name moves 12 points down towards it.
    const Point place{middle, card.title.empty() ? 516.0f : 528.0f};
    if (card.isPlayer) placeWords(this, card.name, place, 380, sizes::normal, inks::brown, Align::Center);
    else placeText(this, card.name, place, fonts::normal, inks::brown, Align::Center, 380);
    placeNode(this, make<Honour>(card.title, inks::brown, 380.0f), {middle, 500});
}

void ShipInfoLayer::placeMood() {
    constexpr float line = 474;
    if (isOwn) {
        const std::string size = StringWithFormat(BWLocalizedString("STRING_20691"), shipDesk().numOfShipInFleet(),
                                                  shipDesk().getFleetCapacity());
        placeText(this, size, {middle, line}, fonts::small, inks::brown);
    }
    if (card.mood != FleetCard::Mood::None) {
        const auto& mood = moods[size_t(card.mood)];
        placePair(this, "STRING_2085", BWLocalizedString(mood.text), mood.color, {left + 4, line});
    }
    // A negative strength means that there is none to tell. From 0 upwards the number picks the
    // text, as 3 picks STRING_2066-3.
    if (card.strength >= 0)
        placePair(this, "STRING_2088", BWLocalizedString(StringWithFormat("STRING_2066-%d", card.strength)),
                  inks::red, {middle + 4, line});
}

void ShipInfoLayer::placeShips() {
    // Both boxes end at 460, just beneath the line of the mood; only the lower edge differs. What
    // placeThings puts below must keep clear of 276 or 322.
    const engine::Rect box{left, isOwn ? 276.0f : 322.0f, width, isOwn ? 184.0f : 138.0f};
    placeFrame(this, box);
    for (size_t i = 0; i < card.ships.size(); ++i) {
        const FleetCard::Ship& ship = card.ships[i];
        // Each ship stands in the middle of one of several equal columns. Four ships get 109
        // points each, and the first stands at 262 + 54.5 = 316.5. Without ships the loop does not
        // run, so nothing is divided by zero.
        const float x = left + width * (float(i) + 0.5f) / float(card.ships.size());
        const auto sails = placeNode(this, make<ShipSprite>(ship.imageID), {x, box.y + (isOwn ? 90 : 40)});
        sails->setHeading(isOwn ? _DirectionLeft : _DirectionRight);
        // Room for her name, and for her masts.
        sails->setScale((isOwn ? 1.0f : 1.3f) * g_scale);
        // Level 0 still gets its row of stars; only a negative level leaves it out.
        if (ship.level >= 0)
            placeNode(this, make<Stars>(int32_t(ship.level), Stars::Places::All), {x, box.y + (isOwn ? 54 : 14)});
        if (isOwn) placeOwnShip(ship, i, x);
    }
}

// The ship at place 0 gets the flag in place of a number, so the one after it is marked 1. The
// name and the bars stand at fixed heights that fit only the taller box of the player's fleet.
void ShipInfoLayer::placeOwnShip(const FleetCard::Ship& ship, size_t place, float x) {
    constexpr float top = 446;
    // Her star stands in the picture's upper corner.
    if (place == 0) placePicture(this, "pirateShip-flag.png", {x - 28, top - 18});
    else placeText(this, FormatNumber(int64_t(place)), {x - 60, top}, fonts::normal, inks::brown);
    const auto name = placeText(this, ship.name, {x + 14, top}, fonts::small, inks::bronze, Align::Center, 100);
    if (ship.level == 4) name->setColor({10, 10, 255});
    if (ship.level == 5) name->setColor(engine::black);
    const auto bars = placeNode(this, make<ShipBars>(ShipBars::Look::Card), {x, 302});
    bars->setCrew(ship.sailors, ship.sailorsMax);
    bars->setHull(ship.hull, ship.hullMax);
}

void ShipInfoLayer::placeThings() {
    constexpr engine::Size page{width, 166};
    const float bottom = isOwn ? 86 : 148, captionY = isOwn ? 254 : 306;
    // An empty caption means that the card has no such section. The pointer is read at once, so it
    // must not be null.
    if (!*card.caption) return;
    placeText(this, BWLocalizedString(card.caption), {left + 4, captionY}, fonts::small, inks::brown, Align::Left);
    if (card.things.empty()) {
        if (*card.nothing)
            placeText(this, BWLocalizedString(card.nothing), {middle, bottom + 74}, fonts::small, inks::brown);
        return;
    }
    // The trays are made by index into card.things, and the card says how many go on one page.
    const auto pages = pagesOf(card.things.size(), card.thingsPerPage, page, [&](size_t i) {
        const FleetCard::Thing& thing = card.things[i];
        const auto tray = make<ItemSlot>(thing.icon);
        tray->setLine(thing.name);
        tray->setCount(thing.count);
        if (thing.isUnknown) placePicture(tray.get(), "pirateShip-unknown.png", {});
        return tray;
    });
    const auto pager = placePager(this, pages, {left, bottom, page.width, page.height});
    pager->addArrowTo(false, this, 50, {left - 14, bottom + 84});
    pager->addArrowTo(true, this, 50, {left + width + 14, bottom + 84});
}
