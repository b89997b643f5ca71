/*
 * Joins the sea's view, the ships, the orders and the shows of a battle, and passes events between
 * them. At first the sweep moves the view; once it is over, touches either give orders or pan the
 * map, and orders are taken just in the state _BattleOrders. The begin button ends that state and
 * eventRoundOver prepares the next orders. The board may not exist until the sweep is done, so
 * event handlers test hud first. Once isClosed is set, the frame update, new attacks and the end
 * of a round are ignored.
 */
#include "ui/battle/BattlefieldLayer.h"

#include <algorithm>
#include <set>

#include "battle/BattleScene.h"
#include "controller/AdjutantCommands.h"
#include "controller/BattleCommands.h"
#include "controller/RivalMessage.h"
#include "controller/ShipCommands.h"
#include "platform/engine/PictureReader.h"
#include "platform/engine/Touch.h"
#include "ui/battle/BattleNews.h"
#include "ui/battle/ShipFigure.h"
#include "ui/sea/SceneMapLayer.h"
#include "ui/sea/ShipSprite.h"
#include "ui/toolkit/BurstingIcon.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/Place.h"

using engine::make;
using engine::Point;
using engine::Rect;

namespace {

constexpr int hudZ = 10, iconZ = 60;

constexpr const char* sheetNames[] = {"gui-battlefield", "attack-1", "1015"};

std::vector<engine::Ref<engine::Texture>> loadSheets() {
    std::vector<engine::Ref<engine::Texture>> loaded;
    for (const std::string sheet : sheetNames) loaded.push_back(engine::SpriteFrames::load(sheet + ".plist"));
    return loaded;
}

// The view may leave the battlefield by so much. It stays where it is when it is larger than that.
float heldIn(float wanted, float now, float length, float start, float whole) {
    constexpr float margin = 200;
    // With a field from 0 to 1000 and a view of 800, the view may start between -200 and 400. A
    // view of 1500 would give -200 and -300, and std::clamp must not be called with its limits
    // reversed.
    const float first = start - margin, last = start + whole + margin - length;
    return first > last ? now : std::clamp(wanted, first, last);
}

} // namespace

void BattlefieldLayer::readPicturesAhead(const std::vector<uint32_t>& shipTypes) {
    std::vector<std::string> pictures{"battle-font-large.png"};
    for (const std::string sheet : sheetNames) pictures.push_back(sheet + ".png");
    // A set, since several ships may share an image and it need be read but once.
    std::set<int32_t> ships;
    for (const uint32_t type : shipTypes) ships.insert(shipDesk().gameBoatWithID(type).imageID);
    for (int32_t i = 0; i < shipDesk().numOfShipInFleet(); ++i)
        ships.insert(shipDesk().gameShipInFleetAtIndex(i).imageID);
    for (const int32_t image : ships) pictures.push_back(ShipSprite::pictureFile(image));
    engine::PictureReader::begin(pictures);
}

// The members are built in the order of their declaration: the sheets before the nodes that
// follow, and waters before attacks, skills and orders, which are handed a reference to it.
BattlefieldLayer::BattlefieldLayer(SceneMapLayer& sea)
    : sea(sea), sheets(loadSheets()), sweep(sea), waters(placeNode(this, make<Battleground>(), {})),
      attacks(*waters, this), skills(*waters, this), orders(*waters) {
    hear({ObserverKind::Battle, ObserverKind::Adjutant, ObserverKind::Countdown, ObserverKind::GameCenterSelf});
    setSubtreeAlphaTest(true);
    // This lays the waters on the map before the first frame. With 0 seconds the sweep does not
    // advance.
    update(0);
    // Without sights the board is there at once, but touches give no orders until the sweep's
    // short rest is over.
    if (!sweep.hasSights()) showHud();
    scheduleUpdate();
}

// Three ships in line, with their arrows, need more room than a ship at sea: between the round's number and the cards.
void BattlefieldLayer::onEnter() {
    constexpr float fromFartherAway = 0.8f;
    Listening::onEnter();
    sea.setZoom(fromFartherAway);
}

void BattlefieldLayer::onExit() {
    // The sea outlives this screen's zoom, so it is put back here.
    sea.setZoom(1);
    Listening::onExit();
}

void BattlefieldLayer::showHud() {
    hud = placeNode(this,
                    make<BattleHud>(BattleHud::Orders{{this, &BattlefieldLayer::onRoundBeginClick},
                                                      {this, &BattlefieldLayer::onShipListClick},
                                                      {this, &BattlefieldLayer::onSkillClick}}),
                    {}, hudZ);
}

// If the sweep still runs, the wish is just noted and update calls this again when it is over. By
// then the board exists, whose begin button the guide needs.
void BattlefieldLayer::showGuide() {
    isGuideWanted = !isSwept;
    const FightShip* flagship = waters->flagship(_CampPlayer);
    if (isGuideWanted || !flagship) return;
    guide = placeNode(this, make<BattleGuide>(flagship->figure().get(), waters.get(), hud->beginButton()), {});
}

void BattlefieldLayer::update(float seconds) {
    if (isClosed) return;
    if (!isSwept && seconds > 0 && sweep.advance(seconds)) {
        isSwept = true;
        if (!hud) showHud();
        if (isGuideWanted) showGuide();
    }
    // The order matters: the sweep has moved the sea, lieOn takes over its view and map height,
    // and followShips uses that height to place the ships.
    waters->lieOn(sea);
    waters->followShips();
    if (hud) hud->followShips();
    if (battleDesk().getBattleState() == _BattleExecuting) skills.follow();
}

// --- The finger ---

Point BattlefieldLayer::onSea(const engine::Touch& touch) const {
    // From the screen to the map: at a zoom of 0.8, a finger 80 pixels from the view's corner is
    // 100 map units from it.
    return touch.location() * engine::pixelsPerUnit / sea.zoom() + Point{sea.viewRect().x, sea.viewRect().y};
}

bool BattlefieldLayer::touchBegan(engine::Touch& touch) {
    lastTouch = touch.location();
    if (!isSwept || battleDesk().getBattleState() != _BattleOrders) return true;
    const int32_t before = orders.selected();
    // The guide counts a touch as an order if the same ship was chosen before and after it;
    // choosing a ship is not one. orders.touchBegan stands first in the condition so that it runs
    // even when no ship was chosen.
    const bool isOrder = orders.touchBegan(onSea(touch)) && before >= 0 && before == orders.selected();
    if (guide && isOrder) {
        guide->onOrderTouched();
        // A turn is complete with the touch itself, while a drag is complete when the finger
        // leaves.
        if (!orders.isDragging()) guide->onOrderGiven();
    }
    hud->markShip(orders.selected());
    return true;
}

void BattlefieldLayer::touchMoved(engine::Touch& touch) {
    // Old place minus new, so the map goes along with the finger.
    const Point way = lastTouch - touch.location();
    lastTouch = touch.location();
    if (orders.isDragging()) orders.touchMoved(onSea(touch));
    else if (isSwept) pan(way * engine::pixelsPerUnit / sea.zoom());
}

void BattlefieldLayer::touchEnded(engine::Touch&) {
    if (!orders.isDragging()) return;
    orders.touchEnded();
    if (guide) guide->onOrderGiven();
}

void BattlefieldLayer::pan(Point way) {
    const Rect view = sea.viewRect(), field = battleDesk().getGameBattlefieldRange().area;
    const Point corner{heldIn(view.x + way.x, view.x, view.width, field.x, field.width),
                       heldIn(view.y + way.y, view.y, view.height, field.y, field.height)};
    // moveTo takes the middle of the view, hence half its size is added to the corner.
    sea.moveTo(corner + Point{view.width, view.height} / 2);
}

// --- Rounds ---

void BattlefieldLayer::onShipListClick(engine::Node* card) {
    if (battleDesk().getBattleState() != _BattleOrders) return;
    orders.select(int32_t(card->tag()));
    // The choice is asked for again rather than taken from the card, as select ignores a ship
    // without orders.
    hud->markShip(orders.selected());
}

void BattlefieldLayer::onRoundBeginClick() {
    if (battleDesk().getBattleState() != _BattleOrders) return;
    // Leaving _BattleOrders first keeps further taps on the sea, the cards and this button from
    // giving orders.
    battleDesk().SetBattleState(_BattlePlanning);
    orders.give();
    hud->markShip(-1);
    hud->slideOut();
}

void BattlefieldLayer::eventRoundOver() {
    if (isClosed) return;
    orders.begin();
    if (hud) hud->slideIn();
    for (FightShip* ship : waters->shipsOf(_CampPlayer)) ship->measureGuns(recordOf(*ship));
}

void BattlefieldLayer::eventExcavationCountdown(int32_t seconds) {
    if (hud) hud->showCountdown(seconds);
}

// --- Attacks and skills ---

void BattlefieldLayer::eventAttackEffectResult(const _AttackEffect& attack) {
    if (!isClosed) attacks.show(attack);
}

void BattlefieldLayer::eventBattleSceneInfo(const _BattleInfo& news) { tellBattleNews(news); }

void BattlefieldLayer::onSkillClick(engine::Node* button) {
    // The slot is kept because the skill takes effect when the icon has burst, and that callback
    // brings no argument. The button is disabled right now, not then.
    castSlot = int32_t(button->tag());
    const _AdjutantSkill skill =
        adjutantDesk().gameSkillByID(adjutantDesk().gameAdjutantInFleet().skills.at(size_t(castSlot)));
    hud->disableSkill(castSlot);
    skills.cast(skill.id);
    addChild(
        make<BurstingIcon>(skill.icon, 0.2f, 0.45f, engine::Callback{this, &BattlefieldLayer::onSkillEffectEnd}),
        iconZ);
}

void BattlefieldLayer::onSkillEffectEnd() {
    const int32_t skillID = adjutantDesk().gameAdjutantInFleet().skills.at(size_t(castSlot));
    battleDesk().playerUseMiliSkill(castSlot);
    skills.begin(_CampPlayer, skillID);
}

void BattlefieldLayer::eventEnmemyUseMilitarySkill(const _skillUse& use) {
    skills.begin(_CampType(use.camp), int32_t(use.skillID));
}

void BattlefieldLayer::eventMilitarySkillOver(const _skillUse& use) {
    skills.end(_CampType(use.camp), int32_t(use.skillID));
}

void BattlefieldLayer::eventInviteGameMessage(const _Message& message) {
    if (hud) hud->showRivalKills(message.value);
}

// --- The end ---

void BattlefieldLayer::worldBossFightFinish() {
    if (battleDesk().GetBattleCreateType() != _BattleWorldBoss) return;
    // Set before the box opens, so the battle stands still behind it; endBattle follows when the
    // player has answered.
    isClosed = true;
    MessageBox::showOK(BWLocalizedString("STRING_DEFEND_10024"), {this, &BattlefieldLayer::onBossLeft});
}

void BattlefieldLayer::onBossLeft() { battleDesk().endBattle(); }

void BattlefieldLayer::eventEndBattle() {
    isClosed = true;
    setTouchEnabled(false);
}
