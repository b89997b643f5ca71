/*
 * Runs the wheel of an award box around two places: drawn, where the current turn will stop, and
 * award, what waits for the player, with -1 for none. The lever leads through a Purchase to
 * draw(), which fills drawn, and on to turn(), which only plays the result out. onErnieOver() then
 * makes drawn the award or gives back the cost, and showRest() frees what can be pressed. Taking
 * the award ends in close(), which removes the layer and tells the caller.
 */
#include "ui/shop/MohoErnieLayer.h"

#include "controller/AwardCommands.h"
#include "controller/BagCommands.h"
#include "controller/BoxCommands.h"
#include "controller/PlayerCommands.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "model/Property.h"
#include "online/BoxAward.h"
#include "online/CFloatMsg.h"
#include "online/MohoMgr.h"
#include "platform/engine/Action.h"
#include "ui/frame/Purchase.h"
#include "ui/frame/TopBar.h"
#include "ui/shop/MohoDetailLayer.h"
#include "ui/toolkit/AwardShow.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"

using engine::Point;

namespace {

constexpr Point middle{480, 320};
// On the wheel's picture.
constexpr Point hub{288, 295};
// Clockwise from the top: of the sectors and of the lamps, seen from the hub.
constexpr Point sectors[] = {{60, 151},   {151, 60},   {151, -60}, {60, -151},
                             {-60, -151}, {-151, -60}, {-151, 60}, {-60, 151}};
constexpr Point lamps[] = {{32, 80}, {80, 32}, {80, -32}, {32, -80}, {-32, -80}, {-80, -32}, {-80, 32}, {-32, 80}};
constexpr float sectorAngle = 45;

constexpr float turnTime = 6;
constexpr const char *rattle = "sd-moho-ernie.wav", *fanfare = "sd-levelup-00.wav";

enum Depth { veilZ = 52, wheelZ = 55, buttonsZ = 58, pointerZ = 60, barZ = 70, cardZ = 90 };

constexpr Refusal refusals[] = {{_MohoBagFull, "STRING_2323", Refusal::Passing},
                                {_MohoGoldShort, "STRING_6019", Refusal::GoldShort},
                                {_MohoNoKey, "STRING_02004-18", Refusal::Passing}};

} // namespace

MohoErnieLayer::MohoErnieLayer(int32_t box, const engine::Callback& onChange) : box(box), onChange(onChange) {
    setTouchPriority(dialogPriority);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStyleNone);
    hear({ObserverKind::Moho});
    addChild(engine::make<engine::ColorLayer>(engine::black, 166), veilZ);
    placeWheel();
    placeMachine();
    addChild(card = engine::make<AwardCard>(), cardZ);
    showRest();
}

void MohoErnieLayer::placeWheel() {
    wheel = placePicture(this, "gui-moho-lunpan.png", middle, wheelZ);
    const engine::Size size = wheel->contentSizeInPixels();
    // The anchor is a fraction of the picture, so this puts the hub, and not the picture's centre,
    // on the middle of the screen: for a width of 640 it would be 288 / 640 = 0.45.
    wheel->setAnchor({hub.x / size.width, hub.y / size.height});
    for (size_t i = 0; i < lights.size(); ++i)
        lights[i] =
            placePicture(wheel.get(), StringWithFormat("gui-moho-light%d.png", int32_t(i) + 1), hub + lamps[i], 1);
    pointer = placePicture(this, "gui-moho-pointer.png", middle, pointerZ);
    pointer->setAnchor({0.4035f, 0.3409f});
}

void MohoErnieLayer::placeMachine() {
    addChild(engine::make<TopBar>(), barZ);
    way = engine::make<LeaveBar>(engine::Menu::defaultPriority,
                                 engine::Callback{this, &MohoErnieLayer::onCloseClick});
    addChild(way, buttonsZ);
    const auto menu = placeMenu(this, engine::Menu::defaultPriority, buttonsZ);
    lever = engine::MenuItem::create("gui-moho-hand.png", "", "", {this, &MohoErnieLayer::onHandClick});
    // Held at its lower edge, so the flip in turn() swings it down around that point.
    lever->setAnchor({0.5f, 0});
    placeNode(menu.get(), lever, middle + Point{308, 0});
    take = engine::MenuItem::create("gui-moho-get-nor.png", "gui-moho-get-down.png", "gui-moho-get-disabel.png",
                                    {this, &MohoErnieLayer::onGetAwardClick});
    placeNode(menu.get(), take, {138 + 64, 114 + 61});
    placeText(take.get(), BWLocalizedString("STRING_0022"), {64, 8}, fonts::raisedNormal, inks::cream,
              Align::Center, 150, 1);
    const bool wantsMedals = box == MohoMgr::keyBox;
    // The port's words shine through.
    placeNode(this, FrameBackground::dark({380, 36}), {262, 2}, wheelZ + 1);
    placeText(this,
              wantsMedals ? BWLocalizedString("STRING_02004-16")
                          : StringWithFormat(BWLocalizedString("STRING_02004-10"), FormatNumber(MohoMgr::goldCost)),
              {452, 20}, fonts::normal, inks::cream, Align::Center, 360, wheelZ + 1);
}

void MohoErnieLayer::onEnter() {
    Listening::onEnter();
    if (boxDesk().getIsDownloadMohoData()) loadItem();
    else contents.order([] { boxDesk().requestMohoData(); });
}

void MohoErnieLayer::onExit() {
    // The layer may go in the middle of a turn, before onErnieOver() has stopped the sound.
    SoundManager::singleton()->SoundStop(rattle);
    contents.forget();
    Listening::onExit();
}

void MohoErnieLayer::eventGetMohoDataFinish() {
    if (contents.arrive()) loadItem();
}

// --- The awards around the hub ---

_GameAward MohoErnieLayer::awardAt(int32_t number) const {
    return asOneAward(boxDesk().getAwardInMohoByIndex(box, number));
}

void MohoErnieLayer::loadItem() {
    for (int32_t i = 0; i < int32_t(std::size(sectors)); ++i)
        if (const _GameAward each = awardAt(i); each.type != _AwardTypeNone) placeSector(i, each);
    // The lever stays locked until isMohoInit() holds for the box, so it is looked at again now
    // that the data is here.
    showRest();
}

void MohoErnieLayer::placeSector(int32_t number, const _GameAward& each) {
    const auto menu = placeMenu(wheel.get(), engine::Menu::defaultPriority, 2);
    const auto sector = placeButton(menu, "", hub + sectors[number], {this, &MohoErnieLayer::onItemClick});
    sector->setContentSize(engine::Size{120, 140} / engine::pixelsPerUnit);
    // Turned to the middle of its sector: number 0 by 22.5 degrees, number 7 by 337.5.
    sector->setRotation(sectorAngle * (float(number) + 0.5f));
    sector->setTag(number);
    const bool isThing = each.type == _AwardTypeProp;
    placePicture(sector.get(), awardPicture(each), {60, 52})->setScale(isThing ? 0.75f : 1.2f);
    const std::string name = isThing ? awardDesk().nameWithAward(each.type, each.subID) : FormatNumber(each.number);
    placeText(sector.get(), isThing && each.number > 1 ? StringWithFormat("%s*%d", name, each.number) : name,
              {60, 112}, fonts::small, inks::cream, Align::Center, 140);
}

void MohoErnieLayer::onItemClick(Button* sector) { card->explain(awardAt(int32_t(sector->tag()))); }

// --- A turn ---

void MohoErnieLayer::onHandClick() {
    Purchase purchase{
        .command = [this] { return draw(award >= 0); }, .refusals = refusals, .onBought = [this] { turn(); }};
    // Without a won award this is the first turn: it is bought without a question, and draw() is
    // called with false. A further turn has its own price, so the player is asked first.
    if (award < 0) return buyNow(purchase);
    purchase.question = box == MohoMgr::keyBox ? BWLocalizedString("STRING_02004-17")
                                               : StringWithFormat(BWLocalizedString("STRING_02004-7"),
                                                                  FormatNumber(MohoMgr::goldCost));
    askToBuy(this, purchase);
}

int32_t MohoErnieLayer::draw(bool again) { return boxDesk().openMohoById(box, again, drawn); }

void MohoErnieLayer::turn() {
    using namespace engine::actions;
    lever->setScale(1, -1);
    // Nothing here may be pressed until onErnieOver(): a second draw would change drawn, and
    // taking would clear award, while the pointer still moves.
    lever->setEnabled(false);
    take->setEnabled(false);
    way->setVisible(false);
    before = pointer->rotation();
    pointer->setRotation(0);
    // Ten full turns, then the sector, then 5 to 40 of its 45 degrees, so that the pointer does
    // not stop on an edge. With drawn 2 it ends at 3695 to 3730, which is 95 to 130 within the
    // sector from 90 to 135. The sum counts from 0, hence the reset above.
    const float end = 3600 + sectorAngle * float(drawn) + float(randomIntBetween(5, 40));
    pointer->run(
        sequence({ease(engine::Ease::InOut, rotateTo(turnTime, end)), call({this, &MohoErnieLayer::onErnieOver})}));
    schedule({this, &MohoErnieLayer::updateLight}, 0.5f);
    const auto sparks = engine::Particles::create("ps-moho-ernie.plist");
    if (sparks) {
        sparks->setRemovesWhenFinished(true);
        placeNode(this, sparks, middle + Point{7, -12}, wheelZ);
    }
    SoundManager::singleton()->SoundPlay(rattle);
    // award still has the value from before this turn, so below 0 means the first one, by which
    // the box has left the bag.
    if (award < 0) onChange();
}

// They run around the hub.
void MohoErnieLayer::updateLight(float) {
    // Each light moves on by one lamp, and past the last to the first: with lit 3, light 6 stands
    // on lamp (3 + 6) % 8 = 1.
    lit = (lit + 1) % int32_t(lights.size());
    for (size_t i = 0; i < lights.size(); ++i)
        lights[i]->setPositionInPixels(hub + lamps[(size_t(lit) + i) % lights.size()]);
}

void MohoErnieLayer::onErnieOver() {
    unschedule({this, &MohoErnieLayer::updateLight});
    SoundManager::singleton()->SoundStop(rattle);
    lever->setScale(1, 1);
    // Only a permitted turn replaces award. Until here it held the earlier one, so the way back
    // below has nothing to restore but the pointer and the cost.
    if (MohoMgr::singleton()->getPermitState() == _MohoPermitted) {
        SoundManager::singleton()->SoundPlay(fanfare);
        award = drawn;
        return showRest();
    }
    // He has back what it cost, and whatever he had won before.
    pointer->setRotation(before);
    MessageBox::showOK(BWLocalizedString("STRING_02004-19"));
    MohoMgr::singleton()->restoreOpenCost();
    if (award < 0) close();
    else showRest();
}

void MohoErnieLayer::showRest() {
    lever->setEnabled(boxDesk().isMohoInit(box));
    take->setEnabled(award >= 0);
    way->setVisible(true);
}

// --- How it ends ---

void MohoErnieLayer::onGetAwardClick() {
    // Read before award is cleared, since won() looks it up by that number. The -1 also locks the
    // take button in showRest(), so the same award is not taken twice.
    const _GameAward prize = won();
    award = -1;
    showRest();
    // showRest() has just freed these two. They are shut again because only close() follows, once
    // showGain() calls back.
    lever->setEnabled(false);
    way->setVisible(false);
    MohoMgr::singleton()->takeAward(prize);

    // Anything that is not a property looks up id 0, and the test for id 0 below keeps it from
    // being announced.
    const _GameProp thing = bagDesk().gamePropertyWithID(prize.type == _AwardTypeProp ? prize.subID : 0);
    if (thing.id != 0 && thing.kind == _PropertyPaper)
        CFloatMsg::singleton()->PushFloatMsg(
            StringWithFormat(BWLocalizedString("STRING_02004-8"), playerDesk().socialPlayer(),
                             bagDesk().gamePropertyWithID(uint32_t(box)).name, thing.name));
    FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_02004-4"), awardText(prize)));
    showGain(this, prize, {this, &MohoErnieLayer::close}, barZ);
}

void MohoErnieLayer::onCloseClick() {
    // With an award waiting, leaving is offered only together with taking it: the confirmation
    // runs the same steps as the take button.
    if (award < 0) return close();
    const _GameAward prize = won();
    MessageBox::showConfirmCancel(StringWithFormat(BWLocalizedString("STRING_02004-9"),
                                                   awardDesk().iconTextWithAward(prize),
                                                   FormatNumber(prize.number)),
                                  {this, &MohoErnieLayer::onGetAwardClick});
}

void MohoErnieLayer::close() {
    removeFromParent();
    onChange();
}
