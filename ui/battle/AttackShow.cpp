/*
 * Turns one attack record into sights and sounds. A table tells which of gunfire, boarding, hit,
 * miss and number a kind calls for, and show() runs those steps in that fixed order on ships it
 * looks up by camp and slot. Particle definitions are read once by the constructor and shared by
 * the shots that follow. Sparks, labels and splashes take themselves off when they are done, so
 * nobody keeps or clears them.
 */
#include "ui/battle/AttackShow.h"

#include <algorithm>
#include <span>

#include "battle/BattleNotices.h"
#include "battle/BattleShip.h"
#include "controller/BattleCommands.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "model/Skills.h"
#include "platform/engine/BitmapFont.h"
#include "ui/battle/Battleground.h"
#include "ui/battle/ShipFigure.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Veil.h"

using namespace engine::actions;
using engine::make;
using engine::Point;

namespace {

constexpr int flashZ = 90, numberZ = 100;
constexpr int32_t numberFont = 6;
constexpr float usualNumber = 0.9f, largeNumber = 1.1f;
constexpr float flight = 0.5f;
// He shall still see the battle.
constexpr engine::Color pain{90, 0, 0};

// What is seen of each kind.
struct Sight {
    // The key by which show() finds its row. A kind without a row shows nothing at all.
    _AttackEffect::Kind kind;
    // The guns of the ship, or of her double.
    bool fires, isGhost;
    // Each flag lets one method run on the target: board(), hit() or miss().
    bool boards, hits, misses;
    // Of the number; 0 for none.
    float number;
};
// A miss has both gunfire and splash in its one row, while a volley has the gunfire alone. A miss
// has 0 for its number because miss() puts up a word instead.
constexpr Sight sights[] = {
    {_AttackEffect::volley, true, false, false, false, false, 0},
    {_AttackEffect::boarding, false, false, true, false, false, usualNumber},
    {_AttackEffect::hit, false, false, false, true, false, usualNumber},
    {_AttackEffect::criticalHit, false, false, false, true, false, largeNumber},
    {_AttackEffect::miss, true, false, false, false, true, 0},
    {_AttackEffect::ghostVolley, true, true, false, false, false, 0},
    {_AttackEffect::ghostHit, false, true, false, true, false, usualNumber},
    {_AttackEffect::ghostMiss, true, true, false, false, true, 0},
    {_AttackEffect::burning, false, false, false, false, false, usualNumber},
};

// The skills that are named beside a loss, in this order.
constexpr int32_t namedForPlayer[] = {skills::shield,      skills::defence,   skills::greatDefence,
                                      skills::greatShield, skills::attack,    skills::greatAttack,
                                      skills::burn,        skills::greatBurn, skills::boarding,
                                      skills::embers,      skills::sweep};
// The player's list without its four shield and defence skills, so what those change in an enemy's
// loss is not named.
constexpr int32_t namedForEnemy[] = {skills::attack,    skills::greatAttack, skills::boarding, skills::burn,
                                     skills::greatBurn, skills::embers,      skills::sweep};

// The minus stands in the format: a loss of 12 is passed as 12 and reads -12.
constexpr const char *playerLoss = "<color=255,0,0>-%d", *enemyLoss = "<color=255,255,255>-%d",
                     *enemyCrewLoss = "<color=0,255,18>-%d";

// "(", each skill's icon with what it has changed, ")"; nothing when none has.
std::string causes(const _AttackEffect& attack, std::span<const int32_t> named) {
    std::string all;
    for (const int32_t skill : named) {
        // A skill that had no part in this attack has no entry and is passed over, so the order
        // comes from the list, not from the attack.
        const auto change = attack.skills.find(skill);
        if (change == attack.skills.end()) continue;
        // The change is rounded to a whole number: 12.4 reads 12.
        all += StringWithFormat("<image=skill-icon-%d.png\nscale=0.4>%.0f", skill, change->second);
    }
    return all.empty() ? all : "(" + all + ")";
}

// How a ship is pushed, by the heading of the one that hit her.
Point pushFrom(int32_t heading) {
    // Drawn for every heading, though only the straight ones use it: a heading to the right or
    // left sways the ship up or down, and the default sways her sideways.
    const float any = float(randomIntBetween(-8, 8));
    switch (heading) {
    case _DirectionUpRight: return {-4, 4};
    case _DirectionDownRight:
    case _DirectionUpLeft: return {4, 4};
    case _DirectionDownLeft: return {-4, -4};
    case _DirectionRight:
    case _DirectionLeft: return {0, any};
    default: return {any, 0};
    }
}

// A random offset in pixels: up to `right` to either side, and between `from` and `to` in height.
Point anywhere(int32_t right, int32_t from, int32_t to) {
    return {float(randomIntBetween(-right, right)), float(randomIntBetween(from, to))};
}

// It rises, and is gone.
void letRise(engine::Node& label, Point way) {
    // The way is given in pixels but moveBy() wants engine units, hence the division. Removal
    // follows the move in the same sequence, so a label lives for half a second.
    label.run(
        sequence({ease(engine::Ease::ExponentialOut, moveBy(flight, way / engine::pixelsPerUnit)), removeSelf()}));
}

void burst(const engine::Ref<engine::ParticleDefinition>& sparks, engine::Node* parent, Point place, float size) {
    const auto cloud = engine::Particles::create(sparks);
    // Without particles the attack goes on, only without these sparks.
    if (!cloud) return;
    cloud->setRemovesWhenFinished(true);
    cloud->setScale(size * g_scale);
    placeNode(parent, cloud, place, flashZ);
}

// One shell's splash. It must stand in its parent before fall() is called, because the drops are
// placed beside it, in that parent, and so may outlast it.
class Splash : public BattleEffect {
public:
    explicit Splash(const engine::Ref<engine::ParticleDefinition>& drops)
        : BattleEffect("attackmissed.amt.plist"), drops(drops) {}
    void fall() {
        SoundManager::singleton()->SoundPlay("sd-missed-00.wav");
        burst(drops, parent(), positionInPixels(), 0.7f);
        playOut();
    }

private:
    const engine::Ref<engine::ParticleDefinition> drops;
};

} // namespace

// The battleground and the screen are held but not owned, so both must outlive this object.
AttackShow::AttackShow(Battleground& waters, engine::Node* screen)
    : waters(waters), screen(screen), powder(engine::Particles::define("ps-attack.plist")),
      shell(engine::Particles::define("ps-underattack.plist")),
      smoke(engine::Particles::define("ps-smoke-0.plist")),
      drops(engine::Particles::define("ps-attackmiss.plist")) {
    // The first hit shall not wait for the letters of its number.
    engine::BitmapFont::get(BWFontBMPName(numberFont));
}

void AttackShow::show(const _AttackEffect& attack) {
    const auto sight = std::ranges::find(sights, attack.kind, &Sight::kind);
    if (sight == std::end(sights)) return;
    if (sight->fires) {
        // A double lies beside her victim.
        const int32_t camp = sight->isGhost ? _CampPlayer + _CampEnemy - attack.attackerCamp : attack.attackerCamp;
        // The sum of both camps less the attacker's leaves the other camp, so a ghost is looked
        // for among the ships opposite. With no such ship, or no ghost, only the gunfire is left
        // out and the target still gets its part.
        const FightShip* place = waters.shipAt(camp, attack.attackerSlot);
        const auto attacker = !place ? nullptr : sight->isGhost ? place->ghost() : place->figure();
        if (attacker) fire(*attacker);
    }
    FightShip* target = waters.shipAt(attack.targetCamp, attack.targetSlot);
    if (!target) return;
    if (sight->boards) board(*target);
    if (sight->hits) hit(attack, *target);
    if (sight->misses) miss(*target);
    if (sight->number > 0) showLoss(attack, *target, sight->number);
}

// The powder is a child of the attacker's figure, so it moves with her.
void AttackShow::fire(ShipFigure& attacker) {
    SoundManager::singleton()->SoundPlay("sd-fire-00.wav");
    burst(powder, &attacker, {20, 20}, 1.5f);
    attacker.fire();
}

// The target must have her figure by now, as also in hit(), miss() and showLoss().
void AttackShow::board(FightShip& target) {
    SoundManager::singleton()->SoundPlay("sd-accessside-00.wav");
    target.figure()->board();
}

void AttackShow::hit(const _AttackEffect& attack, FightShip& target) {
    SoundManager::singleton()->SoundPlay("sd-hit-00.wav");
    const auto& ship = target.figure();
    burst(shell, ship.get(), {20, 20}, 1.5f);
    burst(smoke, ship.get(), {float(randomIntBetween(20, 100)), float(randomIntBetween(20, 30))}, 1);
    ship->burst();
    // Only a hit on the player's own ship tints the screen.
    if (target.camp == _CampPlayer) Veil::singleton()->brightVeilWithParentAndColor(screen, flashZ, pain);
    const FightShip* beside = waters.shipAt(target.camp, attack.attackerSlot);
    ship->recoil(pushFrom(beside ? recordOf(*beside).direction : _DirectionUp));
}

void AttackShow::showLoss(const _AttackEffect& attack, const FightShip& target, float size) {
    const bool isPlayer = target.camp == _CampPlayer;
    // A player's loss is red whatever caused it. Only for an enemy does boarding get a colour of
    // its own.
    const char* loss = isPlayer ? playerLoss : attack.kind == _AttackEffect::boarding ? enemyCrewLoss : enemyLoss;
    const std::string text = StringWithFormat(loss, attack.value) +
                             (isPlayer ? causes(attack, namedForPlayer) : causes(attack, namedForEnemy));
    // The label belongs to the waters and not to the ship, so it rises on its own way whatever her
    // figure does.
    const auto label = placeRichText(&waters, text, target.figure()->positionInPixels(), 300, numberFont,
                                     inks::cream, Align::Center, numberZ);
    label->setScale(size * g_scale);
    letRise(*label, anywhere(100, 40, 100));
}

// --- A shell falls into the water ---

void AttackShow::miss(FightShip& target) {
    const Point place = target.figure()->positionInPixels();
    const auto label = placeText(&waters, "Miss", place, numberFont, inks::cream, Align::Center, 0, numberZ);
    label->setColor({42, 0, 255});
    label->setScale(usualNumber * g_scale);
    letRise(*label, {0, 40});
    const int32_t count = randomIntBetween(1, 3);
    for (int32_t i = 0; i < count; ++i) {
        // A splash starts hidden, so it may be placed now and fall later.
        const auto splash = placeNode(&waters, make<Splash>(drops), place + anywhere(100, -100, 100), flashZ);
        // Three splashes fall after 0, 0.2 and 0.4 seconds.
        splash->run(sequence({wait(0.2f * float(i)), call({splash.get(), &Splash::fall})}));
    }
}
