/*
 * Shows how a battle ended and, after a defeat, offers to restore the fleet for gold. The
 * constructor fetches the result, builds the whole picture and starts the title's action. From its
 * end a chain of callbacks runs: showTitleEnd(), then addReceive() again and again until each drop
 * is shown, then checkOnEffectEnd(). Two counters, for drops revealed and for rolls, carry the
 * state from one step to the next. After a defeat the close button stays locked until that chain
 * is through.
 */
#include "ui/battle/BattleEndLayer.h"

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/AdjutantCommands.h"
#include "controller/BagCommands.h"
#include "controller/BattleCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/PartCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/ShopCommands.h"
#include "controller/TreasureCommands.h"
#include "foundation/Lettering.h"
#include "foundation/SoundManager.h"
#include "model/GameModel.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"
#include "online/CVipManager.h"
#include "platform/engine/Particles.h"
#include "ui/frame/ShareBar.h"
#include "ui/officers/Officer.h"
#include "ui/sea/ShipBars.h"
#include "ui/sea/ShipSprite.h"
#include "ui/toolkit/AdjutantSprite.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/WindowBackground.h"

using namespace engine::actions;
using engine::make;
using engine::Point;

namespace {

constexpr int titleZ = 90, storeZ = 100;

// The picture of a drop rolls so often before it shows itself, at this pace.
constexpr int32_t rollsPerDrop = 5;
constexpr float pace = 0.05f;

// None for what the game no longer has.
std::string iconOf(const NPCDrop& drop) {
    switch (drop.kind) {
    case NPCDrop::goods: return StringWithFormat("goods-icon-%u.png", drop.id);
    case NPCDrop::prop: return bagDesk().gamePropertyWithID(drop.id).icon;
    case NPCDrop::treasure: return treasureDesk().gameTreasureWithID(drop.id).icon;
    case NPCDrop::part:
        // An id of 0 marks a part the desk does not know. Without this check a picture's name
        // would be made up for it all the same.
        return partDesk().gamePartWithID(drop.id).id ? StringWithFormat("component-icon-%u.png", drop.id) : "";
    default: return "";
    }
}

_BattleResult knownResult() {
    _BattleResult result = battleDesk().SetBattleReshult();
    // Drops without a picture go before anything is counted, so those that remain fill the trays
    // from the first one on without a gap.
    std::erase_if(result.drops, [](const NPCDrop& drop) { return iconOf(drop).empty(); });
    return result;
}

} // namespace

BattleEndLayer::BattleEndLayer(const engine::Callback& onQuit)
    : onQuit(onQuit), result(knownResult()), hasWon(battleDesk().GetBattleOverType() == _OverWon),
      hasLost(battleDesk().GetBattleOverType() == _OverLost) {
    setVisible(false);
    engine::SpriteFrames::load("gui-battleEnded.plist");
    setTargetShowStyleReverseHide(this, _ShowStyleSlideUp, true);
    addChild(WindowBackground::window());
    const auto menu = placeMenu(this);
    close = placeButton(menu, "close.png", {908, 586}, onQuit);
    // After a defeat the player must wait until checkOnEffectEnd() unlocks it.
    close->setEnabled(!hasLost);
    placeOfficer();
    placeFleet();
    placeLosses();
    // The trays stand at 402, 512, 622 and so on. They must be there before placeTitle() starts
    // the chain that fills them by index.
    for (int i = 0; i < 5; ++i) trays.push_back(placeNode(this, make<ItemSlot>(), {402 + 110 * float(i), 140}));
    placeTitle();
    addChild(make<ShareBar>(dialogPriority));
    tellExtras();
}

// --- What stands there ---

void BattleEndLayer::placeTitle() {
    // Running out of time gets the picture of defeat, but hasLost stays false: the close button is
    // free and no revival is offered.
    const bool isDefeat = hasLost || battleDesk().GetBattleOverType() == _OverTimeUp;
    const char* picture = hasWon     ? "result-title-succeed.png"
                          : isDefeat ? "result-title-failed.png"
                                     : "result-title-away.png";
    const auto title = placePicture(this, BWLocalizedStringNeedPrefix(picture), {520, 570}, titleZ);
    // Both branches must end with this call, for it starts the showing of the drops and, after a
    // defeat, leads to the unlocking of the close button.
    const auto end = call({this, &BattleEndLayer::showTitleEnd});
    if (hasWon) {
        // The title drops from five times its size to the usual scale, a little past it and back.
        title->setScale(5);
        title->run(sequence({ease(engine::Ease::BackOut, scaleTo(0.8f, g_scale)), end}));
        if (const auto sparks = engine::Particles::create("ps-battle-win.plist"))
            placeNode(this, sparks, {520, 570}, titleZ);
    } else {
        title->setOpacity(0);
        title->run(sequence({fadeIn(2), end}));
    }
}

void BattleEndLayer::placeFleet() {
    for (int32_t slot = 0; slot < BattleSide::places; ++slot) {
        // Slot 0 stands at 434, slot 1 at 620, each next one 186 further.
        const float x = 434 + 186 * float(slot);
        placePicture(this, "fleet-ship-bg.png", {x, 400});
        if (slot == 0) placePicture(this, "fleet-flagship-icon.png", {x - 70, 492});
        else {
            placePicture(this, "fleet-place-icon.png", {x - 70, 492});
            placeText(this, FormatNumber(slot), {x - 70, 492}, fonts::normal, inks::cream);
        }
        const _GameFightShip ship = battleDesk().GameFightShipInPlayerAtIndex(slot);
        // An id of 0 is an empty place. Its frame and its number or flag are drawn already, and
        // stay.
        if (ship.id == 0) continue;
        const auto sails = placeNode(this, make<ShipSprite>(ship.imageID), {x, 380});
        sails->setHeading(_DirectionLeft);
        placeText(this, ship.name, {x + 14, 490}, fonts::small, inks::cream, Align::Center, 120);
        placeNode(this, make<ShipBars>(ShipBars::Look::Hull), {x, 304})->setHull(ship.durable, ship.durableMax);
        // A sunk ship keeps her sails and her bar; the mark is added after them.
        if (ship.state == BattleShip::sunk) placePicture(this, "fleet-ship-die.png", {x, 390});
    }
}

// What there is of them stands side by side.
void BattleEndLayer::placeLosses() {
    // Reputation counts only after a victory; supplies and sailors are lost whatever the outcome.
    const struct {
        const char* icon;
        const char* format;
        int64_t number;
    } lines[] = {
        {"reputation-icon.png", "%+d", hasWon ? result.reputation : 0},
        {"food-icon.png", "-%d", result.supplyLost},
        {"sailor-icon.png", "-%d", result.sailorsLost},
    };
    float x = 390;
    for (const auto& line : lines) {
        // A line that is skipped does not move x: without reputation, food stands at 390 and
        // sailors at 590.
        if (line.number <= 0) continue;
        placePicture(this, line.icon, {x, 238});
        placeText(this, StringWithFormat(line.format, line.number), {x + 34, 238}, fonts::large, inks::brown,
                  Align::Left, 140);
        x += 200;
    }
}

void BattleEndLayer::placeOfficer() {
    const _GameAdjutant officer = adjutantDesk().gameAdjutantInFleet();
    if (const auto portrait = AdjutantSprite::spriteOfFleet()) placeNode(this, portrait, {190, 300});
    // Without an officer no label is made for experience, and showTitleEnd() has to do without it.
    if (officer.id == 0) return;
    placeText(this, officer.name, {190, 510}, fonts::normal, inks::brown, Align::Center, 200);
    showQuality(placePicture(this, "", {100, 544}), officer.quality);
    experience = placeText(this, StringWithFormat("Exp +%d", hasWon ? result.experience : 0), {190, 60},
                           fonts::normal, inks::brown);
    experience->setColor({0, 125, 0});
}

void BattleEndLayer::tellExtras() {
    const std::string gains = hasWon ? BattleScene::singleton()->getGainString() : "";
    if (!gains.empty()) FloatMessage::showContent(gains);
    const float premium = SkillTotalMgr::forPlayer(skills::insurance, 1);
    // The premium is the part still to be borne: 0.75 is told as 25 percent. At 0, at 1 or beyond,
    // or when no ship was lost, there is nothing to tell.
    if (premium > 0 && premium < 1 && BattleScene::singleton()->shipsLost > 0)
        FloatMessage::showContent(
            StringWithFormat(BWLocalizedString("ADJUTANTSKILL_INSURANCE"), (1 - premium) * 100));
    const int32_t vip = shopDesk().getPlayerVipLevel();
    if (vip <= 0) return;
    // The scale is in percent of the usual experience, so 120 is told as 20.
    const std::string text =
        StringWithFormat(BWLocalizedString("STRING_02022"), vip, shopDesk().getPlayerVipData(vip).expScale - 100);
    placeText(this, text, {800, 540}, fonts::small, inks::cream, Align::Center, 180)->setColor(signals::crimson);
}

// --- What was found ---

void BattleEndLayer::showTitleEnd() {
    if (experience)
        experience->run(ease(engine::Ease::ExponentialOut, moveBy(0.3f, Point{0, 50} / engine::pixelsPerUnit)));
    // This wait runs beside the label's rise, so the first drop begins half a second after the
    // title's end.
    run(sequence({wait(0.5f), call({this, &BattleEndLayer::addReceive})}));
}

// One step: the picture rolls on, or shows what it is.
void BattleEndLayer::addReceive() {
    // With nothing found this is reached on the very first step, so a defeat is always followed
    // up.
    if (revealed >= result.drops.size()) return checkOnEffectEnd();
    const NPCDrop& drop = result.drops[revealed];
    // Rolls 1 to 5 change the picture and the sixth step reveals the drop.
    if (++rolls <= rollsPerDrop) {
        const char* reel = drop.kind == NPCDrop::goods ? "goods-icon-120%d.png" : "goods-icon-110%d.png";
        // Rolls 1 to 5 give the pictures 3, 4, 5, 2 and 3.
        trays[revealed]->setIcon(StringWithFormat(reel, rolls % 4 + 2));
    } else {
        reveal(drop);
        // The next drop must begin its own five rolls, so the count is cleared before moving on.
        rolls = 0;
        ++revealed;
    }
    run(sequence({wait(pace), call({this, &BattleEndLayer::addReceive})}));
}

// Must run before addReceive() raises `revealed`, which still points to this drop's tray.
void BattleEndLayer::reveal(const NPCDrop& drop) {
    ItemSlot& tray = *trays[revealed];
    SoundManager::singleton()->SoundPlay("sd-getpoints-01.wav");
    tray.setIcon(iconOf(drop));
    if (const auto sparks = engine::Particles::create("ps-seaevent-end.plist")) {
        sparks->setRemovesWhenFinished(true);
        sparks->setStartColor({255, 255, 0});
        sparks->setScale(1.2f * g_scale);
        placeNode(this, sparks, tray.positionInPixels(), titleZ);
    }
    // Treasures and parts show their picture alone, without a number.
    const bool isCounted = drop.kind == NPCDrop::goods || drop.kind == NPCDrop::prop;
    if (!isCounted || drop.count == 0) return;
    const std::string text = StringWithFormat("%+d", drop.count);
    if (drop.count < 0) tray.setLine(text, signals::crimson);
    else tray.setLine(text, inks::green);
}

void BattleEndLayer::checkOnEffectEnd() {
    if (!hasLost) return;
    // Unlocked before the offer is made, so whoever declines can still leave.
    close->setEnabled(true);
    GameModel::singleton()->setGuidePending(true);
    offerRevival();
}

// --- A second chance ---

void BattleEndLayer::offerRevival() {
    MessageBox::showConfirmCancel(
        StringWithFormat(BWLocalizedString("STRING_6023"), BattleCommands::goldForRevival),
        {this, &BattleEndLayer::onSureReviveClick});
}

void BattleEndLayer::onSureReviveClick() {
    // The gold is read anew at each click, since a visit to the store may have changed it.
    if (playerDesk().gamePlayer().gold >= BattleCommands::goldForRevival) {
        battleDesk().revivePlayerFleet();
        return onQuit();
    }
    // During a challenge the store is not offered; the player only gets a message.
    if (challengeDesk().isInChallenge()) return FloatMessage::showContent(BWLocalizedString("STRING_05005"));
    MessageBox::showConfirmCancel(
        StringWithFormat(BWLocalizedString("STRING_6014"), BattleCommands::goldForRevival),
        {this, &BattleEndLayer::openStore});
}

void BattleEndLayer::openStore() {
    // Kept as a member so that onGoldStoreReturn() can take it off again.
    store = make<BuyGoldLayer>(engine::Callback{this, &BattleEndLayer::onGoldStoreReturn});
    addChild(store, storeZ);
    store->show();
}

void BattleEndLayer::onGoldStoreReturn() {
    store->removeFromParent();
    store = nullptr;
    // The question is put again whether or not gold was bought, and onSureReviveClick() then
    // checks the purse once more.
    offerRevival();
}
