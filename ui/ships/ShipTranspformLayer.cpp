/*
 * Lets the player turn an owned ship into another type. The page in the pager decides the plan
 * that remaking() finds, and nearly all the show methods start from that plan and do nothing
 * without one. Two more choices, the ship given and coins or gold, decide what is kept and what is
 * paid; a new page resets both. The remake button leads through an optional question to
 * RemakeShip(), and success ends with the yard closing this window and opening the list of ships.
 */
#include "ui/ships/ShipTranspformLayer.h"

#include "controller/PlayerCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "model/CShipRemaker.h"
#include "model/Player.h"
#include "script/ScriptMgr.h"
#include "ui/frame/GoldStore.h"
#include "ui/ships/ShipCommission.h"
#include "ui/ships/ShipPlace.h"
#include "ui/ships/ShipyardView.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/ValueBackground.h"
#include "ui/toolkit/WindowBackground.h"

namespace {

constexpr int dialogZ = 50;

// A material is known by its place in the plan's list, and its property ID follows from that:
// place 2 is firstMaterial + 2.
int64_t inBag(size_t material) {
    return player().getPackage().countOfPropertyWithID(CRemakeData::firstMaterial + uint32_t(material));
}

// What the new ship keeps of the old one: sailors and supply, too, but no guns and no places.
constexpr struct {
    ShipNumber number;
    // A pointer to the member lets showKept() read all eight attributes in one loop.
    int32_t _AppendAttrib::*attribute;
} kept[] = {
    {_ShipAttack, &_AppendAttrib::attack},  {_ShipDefence, &_AppendAttrib::defense},
    {_ShipSpeed, &_AppendAttrib::speed},    {_ShipRange, &_AppendAttrib::range},
    {_ShipHull, &_AppendAttrib::durable},   {_ShipLoad, &_AppendAttrib::burden},
    {_ShipSailors, &_AppendAttrib::sailor}, {_ShipSupply, &_AppendAttrib::supply},
};

// Used twice: as a mere warning when a damaged ship is chosen, and as the answer when RemakeShip()
// refuses her.
void warnOfDamage(const _GameShip& ship) {
    FloatMessage::showContent(
        StringWithFormat(BWLocalizedString("STRING_4069"), ship.name, starsText(ship.forgeLevel)));
}

} // namespace

ShipTranspformLayer::ShipTranspformLayer(ShipyardView& yard)
    : yard(yard), targets(shipDesk().GetRemakeShipIDList()) {
    setTouchPriority(-148);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStyleNone);
    hear({ListenerKind::Player});
    addChild(WindowBackground::window());
    coins = placeNode(this, engine::make<CoinBar>(CoinBar::Big), {260, 566});
    gold = placeNode(this, engine::make<GoldBar>(GoldBar::Big), {480, 566});
    const auto menu = placeMenu(this, engine::Menu::defaultPriority, 30);
    placeNumbers();
    placePrices(menu);
    placeNeeds(menu);
    remake = placeButton(menu, "common-button-bg-2.png", {234, 112}, {this, &ShipTranspformLayer::onSureTranspform},
                         BWLocalizedString("STRING_4062"));
    placePricedButton(menu, "cost-gold-button.png", {720, 580}, {this, &ShipTranspformLayer::onMorePlaces},
                      BWLocalizedString("STRING_2078"));
    placeButton(menu, "close.png", {900, 580}, {this, &ShipTranspformLayer::onCloseClick});
    // This must come last: it ends in onShowPage(), which writes to the labels, prices, needs and
    // the remake button placed above.
    placeTarget();
}

void ShipTranspformLayer::placeTarget() {
    placePicture(this, "gui-stren-bg1.png", {230, 306});
    placePicture(this, "ship-name-bar.png", {230, 484}, 1);
    name = placeText(this, "", {230, 514}, fonts::small, inks::cream, Align::Center, 250, 2);
    std::vector<engine::Ref<engine::Layer>> pages;
    // One page for each target in the same order, so that remaking() can go from the page back to
    // the type.
    for (const uint32_t target : targets) {
        pages.push_back(engine::make<engine::Layer>());
        placeShip(pages.back().get(), shipDesk().gameBoatWithID(target).imageID, {160, 150}, 1.3f);
    }
    // Without targets there is no pager, and remaking() answers null from then on.
    if (pages.empty()) return;
    pager = placePager(this, pages, {70, 160, 320, 300}, 0, 20);
    pager->setPageShownCallback({this, &ShipTranspformLayer::onShowPage});
    pager->addArrowTo(false, this, 50, {76, 310});
    pager->addArrowTo(true, this, 50, {384, 310});
    // Fills the window for the first page. shownPlan is still null, so the plan counts as a new
    // one.
    onShowPage();
}

void ShipTranspformLayer::placeNumbers() {
    placePicture(this, "gui-transpform-right-background.png", {680, 396});
    for (int32_t i = 0; i < numberOfShipNumbers; ++i) {
        // Two columns, filled line by line: i = 3 lies at 506 + 212 = 718 and 508 - 44 = 464.
        const engine::Point place{506 + 212 * float(i % 2), 508 - 44 * float(i / 2)};
        // The guns may take more room because nothing is ever written beside them: their value
        // reaches from 32 to 124, past the 116 where the kept amount would begin.
        const bool isWide = i == _ShipGuns;
        placePicture(this, signOf(ShipNumber(i)), place, 1);
        placeNode(this, ValueBackground::valueBarWithWidth(isWide ? 110 : 88), place + engine::Point{22, -14}, 1);
        rows[size_t(i)] = {
            placeText(this, "", place + engine::Point{32, 0}, fonts::small, inks::leather, Align::Left,
                      isWide ? 92 : 70, 2),
            placeText(this, "", place + engine::Point{116, 0}, fonts::small, inks::green, Align::Left, 64, 2)};
    }
}

void ShipTranspformLayer::placePrices(const engine::Ref<engine::Menu>& menu) {
    placePicture(this, "gui-transpform-money-background.png", {680, 266});
    // Each price is itself a button. Its golden frame is returned with the amount, so that
    // payWith() can show the frame of the chosen one only.
    const auto option = [&](const char* icon, float x, void (ShipTranspformLayer::*onPress)()) {
        const auto button = placeButton(menu, "gui-transpform-coins.png", {x, 266}, {this, onPress});
        placePicture(button.get(), icon, {26, 25}, 1);
        return Price{placePicture(button.get(), "gui-transpform-golds.png", {87, 25}, 2),
                     placeText(button.get(), "", {98, 26}, fonts::normal, inks::white, Align::Center, 112, 1)};
    };
    inCoins = option("coin-icon-small.png", 587, &ShipTranspformLayer::onCoinTranspformClick);
    inGold = option("gold-icon-small.png", 768, &ShipTranspformLayer::onGoldTranspformClick);
}

void ShipTranspformLayer::placeNeeds(const engine::Ref<engine::Menu>& menu) {
    placePicture(this, "gui-transpform-buttom-background.png", {680, 140});
    placeText(this, BWLocalizedString("STRING_4061"), {680, 202}, fonts::small, inks::red, Align::Center, 400, 1);
    for (size_t i = 0; i < needs.size(); ++i) {
        const float y = 150 - 44 * float(i);
        needs[i] = {placeNode(this, ValueBackground::valueBarWithWidth(56), {590, y - 14}, 1),
                    placeText(this, "", {478, y}, fonts::small, inks::brown, Align::Left, 108, 1),
                    placeText(this, "", {602, y}, fonts::small, inks::brown, Align::Left, 40, 2)};
    }
    placePicture(this, "gui-transpform-shipbg.png", {708, 126}, 1);
    ship =
        placeButton(menu, "gui-transpform-shipbg.png", {708, 126}, {this, &ShipTranspformLayer::onChooseShipClick});
    placeText(this, BWLocalizedString("STRING_2218"), {828, 164}, fonts::small, inks::brown, Align::Center, 120, 1);
    // Holds the name of the type that is asked for until a ship is chosen, and then the name of
    // that ship.
    needed = placeText(this, "", {828, 130}, fonts::small, inks::brown, Align::Center, 130, 1);
    placeText(this, BWLocalizedString("STRING_4063"), {828, 94}, fonts::small, inks::brown, Align::Center, 130, 1);
}

void ShipTranspformLayer::onMorePlaces() { ShipPlace::offer(); }
void ShipTranspformLayer::onCloseClick() {
    // The yard gives up its reference to this layer here, so no member may be used afterwards; the
    // next line needs none.
    yard.closeRemaking();
    ScriptMgr::singleton()->onCloseRemake();
}

void ShipTranspformLayer::updateFromPlayer(const _GamePlayer& player) {
    coins->updateCoins(player.coins, true);
    gold->updateGolds(player.gold, true);
    // The colours of the prices depend on the purse, so they are worked out again with each change
    // of the player.
    showPrices();
}

// --- What she will be ---

const CRemakeData* ShipTranspformLayer::remaking() const {
    // The pager counts from 1, so page 1 is targets[0]. Without a pager the index is set to
    // targets.size(), which is out of range and gives null.
    const size_t page = pager ? size_t(pager->getCurrentPage() - 1) : targets.size();
    return page < targets.size() ? CShipRemaker::singleton()->FindRemakeData(targets[page]) : nullptr;
}

void ShipTranspformLayer::onShowPage() {
    const CRemakeData* plan = remaking();
    // It may have been pulled a little, and sprung back.
    if (!plan || plan == std::exchange(shownPlan, plan)) return;
    const _GameBoat target = shipDesk().gameBoatWithID(plan->getDestID());
    name->setText(target.name);
    for (int32_t i = 0; i < numberOfShipNumbers; ++i)
        rows[size_t(i)].value->setText(numberOf(target, ShipNumber(i)));
    // The chosen ship belonged to the former plan and may be of the wrong type for this one, so
    // each new page begins with no ship and with coins.
    forget();
    payWith(false);
}

void ShipTranspformLayer::forget() {
    // This comes before the show methods below, since showKept() and showReady() read it.
    given = -1;
    if (shipPicture) shipPicture->removeFromParent();
    shipPicture = nullptr;
    if (const CRemakeData* plan = remaking()) needed->setText(shipDesk().gameBoatWithID(plan->getSrcShipId()).name);
    showNeeds();
    showKept();
    showReady();
}

void ShipTranspformLayer::payWith(bool isGold) {
    paysGold = isGold;
    inCoins.frame->setVisible(!isGold);
    inGold.frame->setVisible(isGold);
    showPrices();
    // Coins and gold have separate rules for what is kept, so the kept amounts change with the
    // payment.
    showKept();
}

void ShipTranspformLayer::showPrices() {
    const CRemakeData* plan = remaking();
    if (!plan) return;
    const _GamePlayer purse = playerDesk().gamePlayer();
    inCoins.amount->setText(FormatNumber(plan->getCost()));
    // Red only when the purse holds less than the price: 500 coins for a price of 500 stay white.
    inCoins.amount->setColor(BWForegroundColor(purse.coins < plan->getCost() ? inks::red : inks::white));
    inGold.amount->setText(FormatNumber(plan->getGold()));
    inGold.amount->setColor(BWForegroundColor(purse.gold < plan->getGold() ? inks::red : inks::white));
}

// Until he chooses the ship, nobody knows how much.
void ShipTranspformLayer::showKept() {
    const CRemakeData* plan = remaking();
    if (!plan) return;
    using Remaker = CShipRemaker;
    const uint32_t source = plan->getSrcShipId();
    // Without a ship the rules are asked by type, with one by her place among the player's own.
    // The first answer serves only to tell which numbers will be kept at all.
    const _AppendAttrib stays = given < 0 ? (paysGold ? Remaker::GetInheritAttrByGoldShipId(plan, source)
                                                      : Remaker::GetInheritAttrByCoinShipId(plan, source))
                                          : (paysGold ? Remaker::GetInheritAttrByGold(plan, given)
                                                      : Remaker::GetInheritAttrByCoin(plan, given));
    for (const auto& row : kept) {
        const int32_t value = stays.*row.attribute;
        // Nothing kept leaves the field blank. A value of 12 reads "+?" before a ship is chosen
        // and "+12" after.
        rows[row.number].kept->setText(value <= 0 ? "" : given < 0 ? "+?" : StringWithFormat("+%d", value));
    }
}

// --- What it takes ---

void ShipTranspformLayer::showNeeds() {
    const CRemakeData* plan = remaking();
    if (!plan) return;
    // Counts the filled lines apart from the materials, because a count of zero takes no line.
    // With {0, 3, 0, 5} the two lines show places 1 and 3, and their names and bag counts still go
    // by i, not by the line.
    size_t used = 0;
    for (size_t i = 0; i < plan->getMaterials().size() && used < needs.size(); ++i) {
        const int64_t count = plan->getMaterials()[i];
        if (count < 1) continue;
        const Need& need = needs[used++];
        need.bar->setVisible(true);
        need.name->setText(BWLocalizedString(StringWithFormat("PROPERTY_NAME_%d", CRemakeData::firstMaterial + i)));
        need.count->setText(FormatNumber(count));
        need.count->setColor(BWForegroundColor(inBag(i) < count ? inks::red : inks::brown));
    }
    // Lines that this plan does not fill may still hold the needs of the former page.
    for (; used < needs.size(); ++used) {
        needs[used].bar->setVisible(false);
        needs[used].name->setText("");
        needs[used].count->setText("");
    }
}

// The button needs a plan, a chosen ship and enough of every material in the list. Coins and gold
// are not looked at here; RemakeShip() reports when they are short.
void ShipTranspformLayer::showReady() {
    const CRemakeData* plan = remaking();
    bool isReady = plan && given >= 0;
    for (size_t i = 0; plan && i < plan->getMaterials().size(); ++i) isReady &= inBag(i) >= plan->getMaterials()[i];
    remake->setEnabled(isReady);
}

void ShipTranspformLayer::onChooseShipClick() {
    const CRemakeData* plan = remaking();
    if (!plan) return;
    std::vector<int32_t> candidates;
    // Gathers places among the player's ships, not IDs, since several ships may be of the wanted
    // type.
    for (int32_t i = 0; i < shipDesk().numOfBoat(); ++i)
        if (shipDesk().gameShipAtIndex(i).id == plan->getSrcShipId()) candidates.push_back(i);
    // The dialog is built anew at every press, so that its list fits the present page and the
    // ships now owned.
    if (ships) ships->removeFromParent();
    ships = engine::make<ShipCommission>(engine::Callback{this, &ShipTranspformLayer::onShipSelect});
    ships->offer(std::move(candidates));
    placeNode(this, ships, {40, 0}, dialogZ);
    ships->show();
}

void ShipTranspformLayer::onShipSelect(int row) {
    // This must come before the new choice is stored, as it sets given back to -1 and takes away
    // the former picture.
    forget();
    // The row counts within the offered list, which holds the places: with {2, 5} on offer, row 1
    // gives 5.
    given = ships->getOffered()[size_t(row)];
    ships->hide();
    const _GameShip old = shipDesk().gameShipAtIndex(given);
    shipPicture = placeShip(ship.get(), old.imageID, {50, 50}, 0.5f, 1);
    needed->setText(old.name);
    showKept();
    showReady();
    // She stays chosen all the same; the player is only told early.
    if (old.curDurable < old.attributes.durable) warnOfDamage(old);
}

// --- To do it ---

void ShipTranspformLayer::onSureTranspform() {
    if (given < 0) return;
    // A ship that was never forged goes ahead at once, any other needs a confirmation first.
    if (shipDesk().gameShipAtIndex(given).forgeLevel == 0) return onTranspformClick();
    MessageBox::showConfirmCancel(BWLocalizedString("STRING_2093"),
                                  {this, &ShipTranspformLayer::onTranspformClick});
}

void ShipTranspformLayer::onTranspformClick() {
    const CRemakeData* plan = remaking();
    // Tested again, because a confirmation comes only after onSureTranspform() has returned.
    if (!plan || given < 0) return;
    // Copied before RemakeShip(), so that the warning below can still name her.
    const _GameShip old = shipDesk().gameShipAtIndex(given);
    switch (shipDesk().RemakeShip(plan->getDestID(), paysGold, given)) {
    case RemakeShipResult::Remade:
        // The ship has been used. Clearing the choice also disables the button, and a further call
        // stops at given < 0. The other results keep the choice, so the player can try again.
        forget();
        MessageBox::showConfirmCancel(
            StringWithFormat(BWLocalizedString("STRING_4066"), shipDesk().gameBoatWithID(plan->getDestID()).name),
            {this, &ShipTranspformLayer::onTransCompleted});
        return;
    case RemakeShipResult::CoinsShort: return FloatMessage::showContent(BWLocalizedString("STRING_4065"));
    case RemakeShipResult::GoldShort: return GoldStore::offer(BWLocalizedString("STRING_6019"));
    case RemakeShipResult::ShipDamaged: return warnOfDamage(old);
    default: MessageBox::showOK(BWLocalizedString("STRING_4067"));
    }
}

void ShipTranspformLayer::onTransCompleted() {
    // The reference is copied out first: closeRemaking() drops the yard's hold on this layer, and
    // its member yard may be gone when openNewShip() is called.
    ShipyardView& home = yard;
    home.closeRemaking();
    home.openNewShip();
}
