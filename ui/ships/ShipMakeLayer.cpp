/*
 * Lets the player pick a blueprint and an officer, has the desk build the ship, and then plays a
 * timed show of her growth. The build, its luck and the saved record are settled in
 * onStartMakeClick before the show begins, so update merely reveals them. growth is set while the
 * show runs, and updateFromPackage leaves the panel alone during that time. endShow undoes what
 * showBuilding started, either when the time is up or when the window leaves the stage.
 */
#include "ui/ships/ShipMakeLayer.h"

#include "controller/AdjutantCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/CityCommands.h"
#include "controller/RecordCommands.h"
#include "controller/ShipCommands.h"
#include "controller/ShopCommands.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "foundation/SoundManager.h"
#include "model/FunctionMgr.h"
#include "platform/engine/Action.h"
#include "script/ScriptMgr.h"
#include "ui/officers/AdjutantCommission.h"
#include "ui/officers/Officer.h"
#include "ui/ships/ShipyardView.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/WindowBackground.h"

using namespace engine::actions;

namespace {

constexpr int dialogZ = 50;
// The percentage gains 10 a second and luck has ten strokes, so both are through at 10; the last
// second leaves the finished ship in view.
constexpr float buildSeconds = 11;
constexpr const char* sawsAndHammers = "sd-making-01.wav";

// What luck can make better, by its kind.
constexpr struct {
    const char* name;
    // A pointer to a member lets addLuck raise the same field in both the ship and the bonus. The
    // row is the stroke's kind: kind 2 is speed.
    int32_t _AppendAttrib::*attribute;
} improved[] = {
    {"STRING_2070", &_AppendAttrib::attack}, {"STRING_2071", &_AppendAttrib::defense},
    {"STRING_2072", &_AppendAttrib::speed},  {"STRING_2074", &_AppendAttrib::durable},
    {"STRING_2063", &_AppendAttrib::burden}, {"STRING_2075", &_AppendAttrib::supply},
};

// A blueprint in the list.
class PaperCell : public XSTableViewCell {
public:
    void show(const _GameBoat& plan, bool chosen) {
        bar->setVisible(chosen);
        icon->setPicture(plan.paperIcon);
        name->setText(plan.name);
    }

private:
    const engine::Ref<engine::Sprite> bar = placePicture(this, "sel-ship-bar.png", {95, 92});
    const engine::Ref<engine::Sprite> strip = placePicture(this, "ship-list-cell.png", {95, 20}, 1);
    // The scale is set once here; show changes nothing but the picture.
    const engine::Ref<engine::Sprite> icon = [this] {
        const auto picture = placePicture(this, "", {95, 100}, 1);
        picture->setScale(1.4f);
        return picture;
    }();
    const engine::Ref<engine::Label> name =
        placeText(this, "", {95, 22}, fonts::small, inks::dark, Align::Center, 164, 2);
};

} // namespace

// How far she has grown, what she is by now, and what of it is luck.
struct ShipMakeLayer::Growth {
    uint32_t shipID;
    // ship starts as the plan and bonus as nothing; both gain the same strokes, one to show the
    // sums and the other to colour them.
    _GameBoat ship, bonus;
    float time = 0;
    // How many strokes have been shown, and so the index of the next one in luck.
    size_t seconds = 0;
};

// Defaulted here and not in the header, because unique_ptr needs the complete Growth to delete it.
ShipMakeLayer::~ShipMakeLayer() = default;

ShipMakeLayer::ShipMakeLayer(ShipyardView& yard) : yard(yard) {
    setTouchPriority(-158);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStyleNone);
    hear({ListenerKind::Package, ListenerKind::Boat, ListenerKind::Player});
    addChild(WindowBackground::window());
    placePicture(this, "build-ship-bar.png", {204, 370});
    count = placeText(this, "", {204, 66}, fonts::normal, inks::brown, Align::Center, 290);
    noPaper = placeText(this, BWLocalizedString("STRING_2320"), {540, 510}, fonts::normal, inks::brown,
                        Align::Center, 330);

    // Holds the name, the numbers and the materials, so that they vanish together when there is no
    // blueprint.
    panel = placeNode(this, engine::make<engine::Node>(), {});
    placePicture(panel.get(), "ship-name-bar.png", {530, 552}, 1);
    name = placeText(panel.get(), "", {530, 584}, fonts::small, inks::cream, Align::Center, 250, 2);
    attributes = placeNode(panel.get(), engine::make<ShipAttributeBar>(false), {370, 268});
    materials = placeNode(panel.get(), engine::make<ShipStuffBar>(true), {400, 132});
    percent = placeText(this, "", {204, 470}, fonts::large, inks::leather, Align::Center, 0, 3);
    bonusText = placeText(this, "", {204, 400}, fonts::normal, inks::darkGreen, Align::Center, 270, 3);

    placePicture(this, "ship-list-bar.png", {810, 300});
    placeText(this, BWLocalizedString("STRING_2033"), {810, 570}, fonts::normal, inks::dark, Align::Center, 130);
    list = placeListWithoutFrame(this, this, {716, 56, 190, 488});
    list->setCellHighlight(false);

    const auto menu = placeMenu(this, engine::Menu::defaultPriority, 10);
    officerButton =
        placeButton(menu, "sel-adjutant-button.png", {204, 160}, {this, &ShipMakeLayer::onAdjutantClick});
    placeText(officerButton.get(), BWLocalizedString("STRING_2031"), {196, 58}, fonts::normal, inks::dark,
              Align::Center, 180, 1);
    officerIcon = placePicture(officerButton.get(), "", {54, 60}, 1);
    start = placeButton(menu, "common-button-bg-2.png", {536, 86}, {this, &ShipMakeLayer::onStartMakeClick},
                        BWLocalizedString("STRING_2032"));
    buyPaper = placeButton(menu, "common-button-bg-2.png", {536, 440}, {this, &ShipMakeLayer::onBuyPaperClick},
                           BWLocalizedString("STRING_2321"));
    placeButton(menu, "close.png", {900, 580}, {this, &ShipMakeLayer::onCloseClick});
    // The discount is written times ten: 0.9 appears as 9.
    if (const int32_t vip = shopDesk().getPlayerVipLevel(); vip > 0)
        placeText(
            this,
            StringWithFormat(BWLocalizedString("STRING_02024"), vip, double(shopDesk().getShipMakeDiscount()) * 10),
            {204, 545}, fonts::small, inks::red, Align::Center, 290);
}

// Returns false for a key that names neither button. The click handlers of the two buttons put the
// highlight out again.
bool ShipMakeLayer::setHighlight(std::string_view key) {
    if (key == "startmakeship") BWSetSpriteHighlight(start->sprite(), true);
    else if (key == "makesetadj") BWSetSpriteHighlight(officerButton->sprite(), true);
    else return false;
    return true;
}

// --- The blueprints ---

uint32_t ShipMakeLayer::numberOfCellsInTableView(XSTableView*) { return uint32_t(shipDesk().numOfPaper()); }

engine::Ref<XSTableViewCell> ShipMakeLayer::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<PaperCell>();
    cell->show(shipDesk().gamePapersAtIndex(int32_t(index)), table->selectedRow() == index);
    return cell;
}

void ShipMakeLayer::tableCellTouched(XSTableView*, XSTableViewCell* cell) { showPaper(int32_t(cell->objectID())); }

void ShipMakeLayer::updateFromBoat() {
    const int32_t ships = shipDesk().numOfBoat(), most = shipDesk().maxnumOfBoat();
    count->setText(BWLocalizedString("STRING_2009") + StringWithFormat(" %d/%d", ships, most));
    count->setColor(ships < most ? BWForegroundColor(inks::leather) : signals::red);
}

void ShipMakeLayer::updateFromPackage() {
    officerButton->setVisible(FunctionMgr::singleton()->isOpen(Function::DelegateAdjutant));
    list->refresh();
    // During the show the panel belongs to the growing ship, and showPaper would write a
    // blueprint's numbers over hers.
    if (growth) return;
    const int32_t papers = shipDesk().numOfPaper();
    panel->setVisible(papers > 0);
    noPaper->setVisible(papers == 0);
    buyPaper->setVisible(papers == 0);
    buyPaper->setEnabled(FunctionMgr::singleton()->isOpen(Function::BuyPaper));
    // Off until showPaper finds enough materials, so it stays off when there is no blueprint.
    start->setEnabled(false);
    if (papers > 0) showPaper(chosen < papers ? chosen : 0);
}

void ShipMakeLayer::showPaper(int32_t index) {
    chosen = index;
    list->select(uint32_t(index));
    list->refresh();
    const _GameBoat plan = shipDesk().gamePapersAtIndex(index);
    name->setText(plan.name);
    attributes->updateShipAttribute(plan);
    // An empty change turns the numbers brown again after the luck of an earlier ship.
    attributes->updateColorWithAttribute({});
    materials->updateShipStuff(plan);
    // Lack of room leaves the button on, so that a press can explain it with a message.
    start->setEnabled(shipDesk().tryToBuildShip(index) != yardAnswers::materialsShort);
}

void ShipMakeLayer::onBuyPaperClick() {
    hide();
    yard.showStoreForPapers();
}

void ShipMakeLayer::onCloseClick() {
    hide();
    ScriptMgr::singleton()->onCloseBuildShip(cityDesk().gameCity().id);
}

// --- Who builds ---

void ShipMakeLayer::onAdjutantClick() {
    BWSetSpriteHighlight(officerButton->sprite(), false);
    if (!officers)
        addChild(officers = engine::make<AdjutantCommission>(engine::Callback{this, &ShipMakeLayer::onSelAdjutant}),
                 dialogZ);
    // officer is -1 until one is chosen, and goes to buildShip like that too.
    officers->setTaken(officer);
    officers->show();
}

void ShipMakeLayer::onSelAdjutant(int index) {
    officer = index;
    // The leading :: reaches the free function, which the member of the same name hides.
    officerIcon->setPicture(::officerIcon(adjutantDesk().gameAdjutantAtIndex(index).id));
    officers->hide();
}

// --- She is built ---

void ShipMakeLayer::onStartMakeClick() {
    const int32_t refusal = shipDesk().tryToBuildShip(chosen);
    if (refusal == yardAnswers::noRoom) MessageBox::showOK(BWLocalizedString("STRING_2316"));
    // Of the refusals, lack of room alone has a message; the others end here silently.
    if (refusal != yardAnswers::done) return;
    BWSetSpriteHighlight(start->sprite(), false);
    const _GameBoat plan = shipDesk().gamePapersAtIndex(chosen);
    // Must be set before buildShip, so that package updates from then on find growth and return
    // early. It holds a copy of the plan, so the show doesn't depend on what becomes of the
    // blueprint.
    growth = std::make_unique<Growth>(Growth{.shipID = plan.id, .ship = plan, .bonus = {}});
    luck = {};
    list->select({});
    shipDesk().buildShip(officer, chosen, luck);
    recordDesk().saveRecord();
    recordDesk().sendGoldOnly();
    showBuilding();
}

void ShipMakeLayer::showBuilding() {
    picture = engine::make<engine::FillSprite>(engine::SpriteFrames::picture(shipPicture(growth->ship.imageID)));
    picture->setScale(1.4f);
    placeNode(this, picture, {204, 370}, 1);
    panel->setVisible(true);
    materials->setNull();
    // Asks for 12 seconds, one more than the show lasts; endShow ends it.
    hold.begin(buildSeconds + 1);
    SoundManager::singleton()->SoundPlay(sawsAndHammers, true);
    scheduleUpdate();
}

void ShipMakeLayer::update(float seconds) {
    if (!growth) return;
    growth->time += seconds;
    // At 4.25 seconds the picture is filled to 42.5 and the text says 42%; from 10 seconds on both
    // stay at 100.
    const float share = std::min(100.0f, growth->time * 10);
    picture->setPercent(share);
    percent->setText(StringWithFormat("%d%%", int32_t(share)));
    // Adds at most one stroke in a call: at 3.02 seconds with two shown, passed is 3 and luck[2]
    // is added. The upper bound keeps the index inside the ten entries.
    if (const size_t passed = size_t(growth->time); passed > growth->seconds && passed <= luck.size())
        addLuck(luck[growth->seconds++]);
    if (growth->time < buildSeconds) return;

    // Copied out because endShow destroys growth.
    const uint32_t ship = growth->shipID;
    endShow();
    // Must follow endShow, since it returns early while growth is set; now the panel goes back to
    // the blueprints.
    updateFromPackage();
    // The script is asked first, and the challenge only if the script returns false. If either
    // returns true, the question below is left out.
    if (ScriptMgr::singleton()->onBuildShipEnd(ship) || challengeDesk().onShipMakeCompleted()) return;
    MessageBox::showConfirmCancel(BWLocalizedString("STRING_2313"), {this, &ShipMakeLayer::onBuildCompleted});
}

// She becomes better than her plan.
void ShipMakeLayer::addLuck(const _ShipMakeResult& stroke) {
    // A stroke without a bonus, or of a kind outside the table, adds nothing and hides the text.
    const bool helps = stroke.bonus != 0 && stroke.kind >= 0 && stroke.kind < int(std::size(improved));
    bonusText->setVisible(helps);
    if (!helps) return;
    const auto& row = improved[stroke.kind];
    growth->ship.attributes.*row.attribute += stroke.bonus;
    growth->bonus.attributes.*row.attribute += stroke.bonus;
    bonusText->setText(StringWithFormat("%s + %d", BWLocalizedString(row.name), stroke.bonus));
    // The move is relative, so the text goes back to 380 and the old move is stopped; otherwise it
    // would climb 40 higher with each stroke.
    bonusText->setPositionInPixels({204, 380});
    bonusText->stopActions();
    bonusText->run(ease(engine::Ease::BackOut, moveBy(0.5f, engine::Point{0, 40} / engine::pixelsPerUnit)));
    attributes->updateShipAttribute(growth->ship);
    attributes->updateColorWithAttribute(growth->bonus);
}

void ShipMakeLayer::endShow() {
    // A window that closes after a finished show comes here again through onExit, when picture is
    // already null.
    if (!growth) return;
    growth = nullptr;
    unscheduleUpdate();
    hold.end();
    SoundManager::singleton()->SoundStop(sawsAndHammers);
    picture->removeFromParent();
    picture = nullptr;
    percent->setText("");
    bonusText->setVisible(false);
}

void ShipMakeLayer::onExit() {
    // Leaving in mid-show would otherwise leave the sound, the hold and the updates running.
    endShow();
    Listening::onExit();
}

void ShipMakeLayer::onBuildCompleted() {
    hide();
    yard.showNewShip();
    // The challenge already returned false in update, or the question would not have come; it is
    // told again once the new ship is shown, and its answer is ignored.
    challengeDesk().onShipMakeCompleted();
}
