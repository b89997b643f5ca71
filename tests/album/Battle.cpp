/*
 * Stages sea battles and photographs them. putToSea begins a game with a chosen fleet and officer
 * and sails out; meet puts enemies into the one BattleScene and opens the field. From there the
 * rooms tap as a player would, or set phases, hulls and outcomes directly to reach a moment that
 * play alone would not bring reliably. Scene, skills and fleet are shared singletons, so a fleet
 * must be at sea before meet is called, and gains or losses must be set before end shows them.
 */
#include "battle/BattleCentres.h"
#include "battle/BattleNotices.h"
#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/BattleCommands.h"
#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "controller/RecordCommands.h"
#include "controller/SeaCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "model/AdjutantMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/SkillTotalMgr.h"
#include "platform/engine/Director.h"
#include "platform/engine/Random.h"
#include "tests/OpenEverything.h"
#include "tests/album/Album.h"
#include "ui/frame/GameView.h"
#include "ui/sea/WorldLayer.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"

// Battles, from the first look at the field to what they have brought.

namespace {

using engine::Point;

// These go into the player's fleet through muster; the numbers in the next line are used for
// enemies.
constexpr uint32_t cruiser = 133009, trader = 113007, frigate = 132006, hoy = 111001;
constexpr uint32_t sisters = 434050, widows = 434113, admiral = 434033;

BattleScene& scene() { return *BattleScene::singleton(); }
GameController& controller() { return *GameController::singleton(); }

// Waits with the album until something has happened.
struct Witness : GameListener {
    // The controller gets the address of this object, so the events reach this one and not a copy.
    Witness() { controller().addObserver(ObserverKind::Battle, this); }
    // Only the latest effect is kept. When several fall into one frame, a condition asked between
    // frames sees just the last.
    void eventAttackEffectResult(const _AttackEffect& attack) override { last = attack.kind; }
    void eventRoundOver() override { ++rounds; }

    int32_t last = _AttackEffect::none, rounds = 0;
};

// --- Who fights ---

void muster(std::initializer_list<uint32_t> ships) {
    Fleet& fleet = player().getFleet();
    // Capacity comes before the ships. Sailors and supplies come last, because their maxima are
    // read from the fleet as it then stands.
    fleet.increaseCapacity(2);
    for (const uint32_t type : ships) player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(type));
    fleet.changeSailor(fleet.getSailorMax());
    fleet.changeSupply(fleet.getSupplyMax());
}

void teach(std::initializer_list<int32_t> skills) {
    Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    // Slots are filled from 0 in the order of the list, and later slots are left alone: after
    // hire, teach({1002}) replaces 1001 in slot 0 and does not touch 1003 and 1005. An officer
    // must already be appointed.
    for (int32_t slot = 0; const int32_t skill : skills) officer->setSkillIDByIndex(slot++, skill);
    SkillTotalMgr::singleton()->updatePlayerSkills();
}

void hire() {
    auto officer = std::make_unique<Adjutant>();
    officer->setID(11101);
    officer->setName("Ann O'Hara");
    officer->setMilitary(80);
    officer->setCurMaxExp(100'000);
    AdjutantMgr::singleton()->addAdjutant(std::move(officer));
    // Has to come before teach, which asks for the fleet's officer.
    AdjutantMgr::singleton()->appointFleetAdjutant(0);
    teach({1001, 1003, 1005});
}

void putToSea(Album& album, std::initializer_list<uint32_t> ships) {
    // A fixed seed before the game begins makes chance fall the same way in each run, so pictures
    // can be compared.
    engine::seedRandom(3);
    album.beginGame([&] {
        // The fleet and its officer are made inside beginGame, after its reset.
        muster(ships);
        hire();
    });
    album.setSail();
    album.play(2);
}

void meet(Album& album, uint32_t type, int32_t count, _BattleCreateType kind = _BattlePirate) {
    const Point ship = GameModel::singleton()->getMyPlayer()->position;
    SkillTotalMgr::singleton()->updateNpcSkills();
    const Point field = battleCentre(seaDesk().getCurMapID(), BattleCentre::anyone);
    // The scene is filled before the field is shown. It gets the field's centre on the current map
    // and a point 100 to the side of the player's own ship.
    scene().InitScene(type, field, ship + Point{100, 0}, count, kind);
    battleDesk().showBattle(0);
    // Short on purpose, so the caller can still catch the opening of the battle, as showOrders
    // does with "sweep".
    album.play(0.2f);
}

// --- A battle ---

void showOrders(Album& album) {
    const Point flagship{280, 320};
    album.save("sweep");
    album.play(4);
    album.save("orders");
    album.tap(flagship);
    album.save("chosen");
    engine::Director& director = engine::Director::singleton();
    // Album::drag would lift the finger at the end, but "dragged" needs it still down. The
    // director is called directly, so the layout points are halved here: {430, 370} becomes {215,
    // 185}.
    director.touchDown(0, flagship / 2);
    director.touchMove(0, Point{430, 370} / 2);
    album.play(0.1f);
    album.save("dragged");
    director.touchUp(0, Point{430, 370} / 2);
    album.tap({430, 270});
    album.save("heading");
}

void showBattle(Album& album) {
    putToSea(album, {cruiser, trader, frigate});
    meet(album, sisters, 3);
    Witness witness;
    showOrders(album);
    const std::pair<_AttackEffect::Kind, const char*> moments[] = {{_AttackEffect::volley, "broadside"},
                                                                   {_AttackEffect::hit, "hit"},
                                                                   {_AttackEffect::miss, "miss"},
                                                                   {_AttackEffect::boarding, "boarding"}};
    album.press("Sail!");
    for (const auto& [kind, name] : moments) {
        album.playUntil([&] {
            // The condition also plays the captain: whenever the battle waits for orders, the
            // player's living ships get theirs from the pirates' AI and planning starts. So round
            // follows round until the wanted effect is seen, or playUntil loses patience.
            if (scene().getPhase() == _BattleOrders) {
                for (BattleShip* ship : scene().side(_CampPlayer).live()) ship->pirateAttackAI();
                scene().setPhase(_BattlePlanning);
            }
            return witness.last == kind;
        });
        // Four frames on, the effect has had time to unfold.
        album.play(0.13f);
        album.save(name);
    }
    // At least one enemy must still be afloat. It is sunk by hand, so the picture does not depend
    // on how the fight went.
    BattleShip* lost = scene().side(_CampEnemy).live().front();
    lost->hull = 0;
    lost->SetDead();
    album.play(0.4f);
    album.save("sinking");
}

const Room battle{"Battle", showBattle};

void showGuide(Album& album) {
    putToSea(album, {hoy});
    meet(album, sisters, 1);
    GameView::singleton()->world()->showFightGuide();
    album.play(3);
    album.save("1");
    album.tapAndSave({480, 60}, "2");
    album.tap({480, 60});
    album.play(1);
    // The guide is led on by what the player does: this taps the ship, the drag below gives it a
    // heading, and the other taps fall on an empty place at {480, 60}.
    album.tap({280, 320});
    album.play(0.2f);
    album.save("3");
    album.drag({280, 320}, {340, 360});
    album.play(1);
    album.save("4");
    album.tap({480, 60});
    album.play(1);
    album.tap({480, 60});
    album.play(0.5f);
    album.save("5");
}

const Room guide{"Guide", showGuide};

// Enemies are counted in this level, and time is short.
void showLevel(Album& album) {
    putToSea(album, {cruiser, frigate});
    BWPostMessage(messageEnterChallenge, StringObjectWithFormat("19,0,0,1,-1"));
    // This battle is started by the message and not by meet, so the room waits until the scene is
    // active.
    album.playUntil([] { return scene().active; });
    // Eight pictures, 0 to 7, two seconds apart, follow the first 16 seconds.
    for (int i = 0; i < 8; ++i) {
        album.play(2);
        album.save(std::to_string(i));
    }
}

const Room level{"CountedLevel", showLevel};

void showWorldBoss(Album& album) {
    putToSea(album, {cruiser, frigate, cruiser});
    // The scene must be filled before the view enters it; the battlefield itself opens three
    // seconds later.
    scene().InitWorldBossScene();
    GameView::singleton()->enterWorldBossBattleScene();
    album.play(3);
    GameView::singleton()->world()->enterBattlefield();
    album.play(3);
    album.save("1");
}

const Room worldBoss{"Fortress", showWorldBoss};

// --- Cards ---

void showCards(Album& album) {
    putToSea(album, {cruiser, trader, frigate});
    player().addCargo(2001, 10, 1);
    player().addCargo(2002, 7, 1);
    // Takes the place of the ship the player would tap; its tag tells the click handlers which one
    // is meant.
    const auto touched = engine::make<engine::MenuItem>(nullptr);
    const Point here = GameModel::singleton()->getMyPlayer()->position;
    PirateShipMgr::singleton()->addStoryPirate(sisters, here, here, 3);
    // Becomes the index of the first pirate slot in use: with slots 0 and 1 empty and 2 taken it
    // is 2. The search stops at the last slot, so the index stays within the range even if none is
    // taken.
    int32_t pirate = 0;
    while (pirate + 1 < PirateShipMgr::maxPirates && seaDesk().pirateShipAtIndex(pirate).id == 0) ++pirate;
    touched->setTag(pirate);
    WorldLayer* sea = GameView::singleton()->world();
    // Gives the card a second to appear, saves it, then taps and waits again before the next card
    // is asked for.
    const auto take = [&](const char* name) {
        album.play(1);
        album.save(name);
        album.tap({706, 544});
        album.play(1);
    };
    sea->onCheckPlayerShipClick(touched.get());
    take("own");
    sea->onCheckPirateShipClick(touched.get());
    take("pirates");
    touched->setTag(0);
    sea->onCheckBossShipClick(touched.get());
    take("boss");
    sea->onCheckRobotShipClick(touched.get());
    take("merchants");
}

const Room cards{"Cards", showCards};

// --- Skills ---

void showSkills(Album& album) {
    putToSea(album, {cruiser, trader});
    for (const int32_t skill : {1001, 1002, 1003, 1005, 1012, 1013, 1014, 1015, 1017}) {
        // Must come before meet, so the battle opens with the new skill in the officer's first
        // slot.
        teach({skill});
        meet(album, sisters, 2);
        album.play(2.2f);
        album.tap({58, 54});
        album.play(0.5f);
        // The casting itself is photographed for the first skill only; the effect of each one
        // follows 1.3 seconds after the tap.
        if (skill == 1001) album.save("cast");
        album.play(0.8f);
        album.save(std::to_string(skill));
        const int32_t skills[] = {skill};
        // Has to follow meet, which updates the enemies' skills without a list and would undo this
        // choice.
        SkillTotalMgr::singleton()->updateNpcSkills(skills, 80);
        battleDesk().npcUseMiliSkill(skill);
        album.play(0.6f);
        album.save(std::to_string(skill) + "-enemy");
        // Clears the field and goes back to sea, so that the next skill meets fresh enemies.
        scene().reset();
        GameView::singleton()->exitBattlefield(_BattlePirate, _OverWon);
        album.play(0.2f);
    }
}

const Room skills{"Skills", showSkills};

// --- After it ---

void end(Album& album, _BattleOverType outcome, const std::string& name) {
    // The outcome is written before the phase changes, so whoever reacts to the end of the battle
    // finds it already there.
    scene().over = outcome;
    scene().setPhase(_BattleOver);
    album.play(1);
    album.save(name + "-news");
    album.tap({480, 320});
    album.playUntil([] { return GameView::singleton()->isInBattleEndView(); });
    album.play(2);
}

void showVictory(Album& album) {
    putToSea(album, {cruiser, trader, frigate});
    meet(album, widows, 2);
    // Gains, reputation and the seven missing sailors are set by hand before end, so the result
    // pages have something of each kind to show.
    scene().gains = {{NPCDrop::goods, 2001, 12}, {NPCDrop::prop, 4001, 1}, {NPCDrop::part, 1103, 1}};
    scene().reputation = 24;
    scene().GetBattleShip(_CampPlayer, 0)->sailors -= 7;
    end(album, _OverWon, "won");
    album.save("won-drops");
    album.play(3);
    album.save("won");
    album.tap({908, 586});
    album.playUntil([] { return !recordDesk().isBattleRunning(); });
    album.play(1);
    album.save("won-sea");
}

void showDefeat(Album& album) {
    putToSea(album, {hoy});
    openEverything();
    meet(album, widows, 3);
    // A negative count stands for goods that are lost, here twelve of 2001.
    scene().gains = {{NPCDrop::goods, 2001, -12}};
    scene().supplyLost = 130;
    BattleShip& ship = *scene().GetBattleShip(_CampPlayer, 0);
    ship.hull = 0;
    ship.SetDead();
    end(album, _OverLost, "lost");
    album.play(3);
    album.save("lost-offer");
    album.press("No");
    album.play();
    album.save("lost");
    album.tap({908, 586});
    // Defeat leads back to the port, where showVictory ends at sea.
    album.playUntil([] { return GameView::singleton()->getShown() == GameView::Screen::City; });
    album.play(1);
    album.save("lost-port");
    // His ship would sink in the next first round.
    player().setMoney(50'000);
    album.tap({908, 586});
    album.play(2);
    album.press("Set sail");
    album.play(1);
    for (const char* wish : {"Sailors", "Supplies", "To sea!"}) {
        // Each press throws when its words are not on the screen, so the three steps are checked
        // in this order too.
        album.press(wish);
        album.play(1);
    }
    album.save("lost-hull");
}

void showEscape(Album& album) {
    putToSea(album, {cruiser});
    // The only meeting of the boss kind here; it ends drawn, with neither side set as winner.
    meet(album, admiral, 1, _BattleBoss);
    album.save("boss");
    end(album, _OverDrawn, "away");
    album.play(2);
    album.save("away");
}

const Room won{"Won", showVictory};
const Room lost{"Lost", showDefeat};
const Room away{"Away", showEscape};

} // namespace
