/*
 * Computes what skills and treasures do to a value of the game. A table row names two functions:
 * the first makes a strength from the owner's attribute, the second applies it to the value. Rows
 * with a gate become battle skills, which keep state: lock starts one, GetCalculateValue asks it,
 * and usedOneRound must run each round to end and cool it. Timed skills also need updateSkill
 * every frame.
 */
#include "model/SkillAlgorithm.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "controller/BattleCommands.h"
#include "controller/GameNotices.h"
#include "foundation/Chance.h"
#include "model/Skill.h"
#include "model/Skills.h"
#include "model/Treasure.h"
#include "model/TreasureMgr.h"

namespace {

// A skill's two numbers, and its owner's attribute.
struct Talent {
    float factor, power, attribute;
};

// --- How strong a skill is ---

float line(const Talent& talent) { return talent.factor * talent.attribute; }
// With a power of 0 this is the factor alone, whatever the attribute. Treasures rely on that.
float curve(const Talent& talent) { return talent.factor * std::pow(talent.attribute, talent.power); }

float wholeLine(const Talent& talent) { return std::trunc(line(talent)); }
float wholeCurve(const Talent& talent) { return std::trunc(curve(talent)); }
// The cap suits chances and shares: above 1, giveRest would fall below 0.
float lineToOne(const Talent& talent) { return std::min(line(talent), 1.f); }
float curveToOne(const Talent& talent) { return std::min(curve(talent), 1.f); }
float curveToFive(const Talent& talent) { return std::min(curve(talent), 5.f); }

// No wind drives a ship faster than the best navigator can use it.
float seamanship(const Talent& talent) {
    // An attribute of 300 counts as 260; the factor and power still apply in full.
    return curve({talent.factor, talent.power, std::min(talent.attribute, 260.f)});
}
// At least 1.1: a line of 0.5 gives 1.1, one of 2.5 gives 2.6.
float windfall(const Talent& talent) { return line(talent) < 1 ? 1.1f : line(talent) + 0.1f; }
// The share taken off the price, for the screens; haggle works out the price itself. With factor
// 1, power 0.5 and attribute 100 the curve is 10, so the discount is 0.9. Below 1 there is none,
// which also avoids dividing by 0.
float discount(const Talent& talent) { return talent.attribute < 1 ? 0 : 1 - curve(talent) / talent.attribute; }
// For skills whose effect does not depend on the attribute.
float nothing(const Talent&) { return 0; }

// --- What it does to a value ---

float raise(float value, float strength, const Talent&) { return value * (1 + strength); }
// The half turns a later cut to a whole number into rounding: 10 raised by 0.07 gives 11.2, which
// is cut to 11.
float raiseAndRound(float value, float strength, const Talent&) { return value * (1 + strength) + 0.5f; }
float lower(float value, float strength, const Talent&) { return value * (1 - strength); }
float lowerToOne(float value, float strength, const Talent&) { return std::max(value * (1 - strength), 1.f); }
// Saves one percent even at strength 0: 200 at a strength of 0.2 becomes about 158. The result
// never falls below 1.
float ration(float value, float strength, const Talent&) {
    return std::max(float(value * (0.99 - double(strength))), 1.f);
}
float add(float value, float strength, const Talent&) { return value + strength; }
float addToOne(float value, float strength, const Talent&) { return std::min(value + strength, 1.f); }
// The screens show whole goods.
float addGoods(float value, float, const Talent& talent) { return value + line(talent); }
// The value is ignored: the strength itself is the answer, as an amount, a chance or a number of
// seconds.
float give(float, float strength, const Talent&) { return strength; }
float giveWhole(float, float strength, const Talent&) { return std::trunc(strength); }
float giveRest(float, float strength, const Talent&) { return 1 - strength; }
// Just above 1, so that it exceeds every chance up to 1.
float giveCertainty(float, float, const Talent&) { return 1.001f; }
// No least price: a meal costs less than a coin.
float haggle(float price, float, const Talent& talent) {
    // The same formula as discount, seen from what is left: in the example there, 200 becomes 20.
    // The strength is not used.
    return talent.attribute < 1 ? price : price * curve(talent) / talent.attribute;
}

// Below 0 when luck strikes.
float strikeAbove(float percent) { return float(randomIntBetween(1, 100)) > percent ? -1.f : 1.f; }
float luck(float, float strength, const Talent&) { return strikeAbove((1 - strength) * 100); }
// Rounds the percentage first: 0.304 gives 70, and 30 rolls strike. Strength 1 always strikes,
// strength 0 never.
float wholeLuck(float, float strength, const Talent&) {
    return strikeAbove(std::trunc((1 - strength) * 100 + 0.5f));
}

// What a rule of the game gets, as long as a battle skill acts and while it doesn't.
enum class Gate {
    always, // no battle skill
    change, // the changed value, else the value
    range,  // the same, but the value is rounded
    amount, // the changed value, else 0
    flag,   // 1, else 0
    timer,  // the same, for some seconds
    shield, // the damage that the shield lets through
};

} // namespace

// Both functions get the talent, because some changes work from the attribute rather than from the
// strength.
struct SkillRule {
    int32_t id;
    float (*strength)(const Talent&);
    float (*change)(float value, float strength, const Talent&);
    Gate gate = Gate::always;
    // Treasures leave this at 0 and bring their own number.
    int32_t rounds = 0;
};

namespace {

// Algorithms keep references to these rows, so the table must outlive them. Timed skills get 99
// rounds so that their seconds, which are their strength, normally run out first.
constexpr SkillRule rules[] = {
    {skills::attack, curve, raise, Gate::change, 1},
    {skills::defence, curve, raiseAndRound, Gate::change, 2},
    {skills::speed, curve, raiseAndRound, Gate::change, 1},
    {skills::range, curve, raise, Gate::range, 1},
    {skills::repair, line, give, Gate::amount, 1},
    {skills::enlist, line, give, Gate::amount, 1},
    {skills::aim, curveToOne, addToOne, Gate::change, 1},
    {skills::doubleShot, nothing, give, Gate::flag, 1},
    {skills::dodge, curve, lower, Gate::change, 1},
    {skills::boarding, curve, raiseAndRound, Gate::change, 1},
    {skills::shield, line, giveWhole, Gate::shield, 2},
    {skills::burn, wholeCurve, give, Gate::change, 2},
    {skills::slow, curve, give, Gate::change, 2},
    {skills::escorts, curve, give, Gate::timer, 99},
    {skills::embers, curveToFive, give, Gate::change, 1},
    {skills::sweep, curve, give, Gate::change, 2},
    {skills::ghost, curveToOne, give, Gate::change, 2},
    {skills::greatAttack, curve, raise, Gate::change, 1},
    {skills::greatDefence, curve, raise, Gate::change, 1},
    {skills::greatSpeed, curve, raiseAndRound, Gate::change, 1},
    {skills::greatRange, curve, raise, Gate::range, 1},
    {skills::greatRepair, line, give, Gate::amount, 1},
    {skills::greatAim, nothing, giveCertainty, Gate::change, 1},
    {skills::greatDoubleShot, nothing, give, Gate::flag, 1},
    {skills::greatShield, line, giveWhole, Gate::shield, 2},
    {skills::greatBurn, wholeCurve, give, Gate::change, 2},
    {skills::greatEscorts, curve, give, Gate::timer, 99},

    {skills::moreTimber, wholeLine, addGoods},
    {skills::moreArms, wholeLine, addGoods},
    {skills::moreStones, wholeLine, addGoods},
    {skills::moreWonders, wholeLine, addGoods},
    {skills::investment, line, raise},
    {skills::lashedCargo, lineToOne, luck},
    {skills::driftwood, windfall, add},
    {skills::insurance, curveToOne, giveRest},
    {skills::masterTimber, wholeLine, addGoods},
    {skills::masterArms, wholeLine, addGoods},
    {skills::masterStones, wholeLine, addGoods},
    {skills::masterWonders, wholeLine, addGoods},

    {skills::scouting, curve, lowerToOne},
    {skills::rations, curve, ration},
    {skills::sailing, seamanship, raiseAndRound},
    {skills::cheapSupplies, discount, haggle},
    {skills::cheapRepairs, discount, haggle},
    {skills::cheapSailors, discount, haggle},
    {skills::storms, curveToOne, wholeLuck},
    {skills::digging, curveToOne, wholeLuck},
    {skills::lookout, curve, raise},
    {skills::songs, curve, give},
    {skills::spoils, curve, give},
    {skills::masterRations, curve, ration},
    {skills::masterSailing, seamanship, raiseAndRound},
    {skills::masterCheapSupplies, discount, haggle},
    {skills::masterCheapRepairs, discount, haggle},

    // Treasures; they last as long as their grade says.
    {skills::treasureAttack, curve, raise, Gate::change},
    {skills::treasureDefence, curve, raise, Gate::change},
    {skills::treasureHull, curve, give, Gate::change},
    {skills::treasureSailors, curve, give, Gate::change},
    {skills::treasureDodge, curve, lower, Gate::change},
};

const SkillRule* ruleOf(int32_t id) {
    const auto rule = std::ranges::find(rules, id, &SkillRule::id);
    return rule == std::end(rules) ? nullptr : rule;
}

// Callers count in 32 bits, and a boss fights by his price.
constexpr float mostStrength = 2'147'483'520;

// For how many rounds each kind has cooled when the battle begins. One that needs more is not ready yet.
constexpr int32_t roundsBeforeBattle[] = {2, 5, 3, 4, 1};

} // namespace

// --- Every skill ---

std::unique_ptr<SkillAlgorithm> SkillAlgorithm::create(const Skill& skill) {
    const SkillRule* rule = ruleOf(skill.getID());
    if (!rule) return nullptr;
    // The gate decides the class: without the battle class, a gated rule would act all the time.
    if (rule->gate != Gate::always) return std::make_unique<MilitaryAlgorithm>(*rule, skill);
    return std::make_unique<SkillAlgorithm>(*rule, skill.getType(), skill.getFactor(), skill.getPower());
}

std::unique_ptr<SkillAlgorithm> SkillAlgorithm::create(const Treasure& treasure) {
    const int32_t fightType = treasure.getFightType();
    // Fight types count from 1 and index roundsBeforeBattle less one: type 2 uses rule 8002 and
    // starts with 5 rounds cooled. Others must be turned away here, before the constructor reads
    // that array. Each type let through needs its row in the table, since the result of ruleOf is
    // used unchecked.
    if (fightType < 1 || fightType > int32_t(std::size(roundsBeforeBattle))) return nullptr;
    return std::make_unique<TreasureAlgorithm>(*ruleOf(TreasureAlgorithm::skillID(fightType)), treasure);
}

float SkillAlgorithm::calculate(float value, int64_t attribute) const {
    const Talent talent{factor, power, float(attribute)};
    // The limit is the largest float that still fits in 32 signed bits; the next one is
    // 2147483648. It bounds the strength, not the result, and haggle and addGoods pass it by.
    return rule.change(value, std::min(rule.strength(talent), mostStrength), talent);
}

float SkillAlgorithm::effectByAdj(const Adjutant* adjutant) const {
    // The strength before any change and without the limit, so a skill that adds a fifth shows as
    // 0.2.
    return adjutant ? rule.strength({factor, power, float(adjutant->getAttribute(type))}) : 0;
}

// --- Battle skills ---

MilitaryAlgorithm::MilitaryAlgorithm(const SkillRule& rule, const Skill& skill)
    : SkillAlgorithm(rule, skill.getType(), skill.getFactor(), skill.getPower()), rounds(rule.rounds),
      coolTimes(skill.getCoolTimes()), roundsSinceUse(coolTimes) {}

// Does not ask canUse; the caller must. Using it again while it acts starts the rounds anew and
// replaces the rest instead of adding to it.
void MilitaryAlgorithm::lock(int64_t military) {
    roundsSinceUse = 0;
    activeRounds = rounds;
    // Taken once, with the attribute at the time of use: the damage a shield can absorb, or the
    // seconds of a timed skill. Other gates do not read it.
    rest = calculate(0, military);
}

// Under the shield gate this is no mere question: each call uses up some of the shield, so it must
// be called once for each hit.
float MilitaryAlgorithm::GetCalculateValue(float value, int64_t military) {
    switch (rule.gate) {
    case Gate::flag:
    case Gate::timer: return isActive();
    case Gate::amount: return isActive() ? calculate(value, military) : 0;
    // The half is added for callers that cut to a whole number; an acting range skill gets none.
    case Gate::range: return isActive() ? calculate(value, military) : value + 0.5f;
    case Gate::shield: return isActive() ? absorb(value) : value;
    default: return isActive() ? calculate(value, military) : value;
    }
}

// A shield of 50 hit by 30 lets nothing through and keeps 20; the next 30 lets 10 through and
// leaves 0. What is left is cut to a whole number, so 20 less 5.5 leaves 14. A spent shield stays
// active until its rounds end, but stops nothing.
float MilitaryAlgorithm::absorb(float damage) {
    const float through = std::max(damage - rest, 0.f);
    rest = std::trunc(std::max(rest - damage, 0.f));
    return through;
}

float MilitaryAlgorithm::updateSkill(float dt) {
    if (rule.gate != Gate::timer || !isActive()) return -1;
    // With 0.25 seconds left and a frame of 0.5 this returns -0.25. The next frame ends the skill
    // and returns 0, and later ones return -1. No notice is sent on this path.
    if (rest >= 0) return rest -= dt;
    activeRounds = 0;
    return 0;
}

void MilitaryAlgorithm::usedOneRound(_CampType camp) {
    // Counts while the skill still acts, so cooling runs from its use, not from its end: with 2
    // rounds of effect and 5 of cooling it ends at the second call and is ready at the fifth.
    ++roundsSinceUse;
    // The order matters: an idle skill returns before the count is lowered, so it never goes below
    // 0 and the notice comes once per use.
    if (!isActive() || --activeRounds > 0) return;
    notices().onMilitarySkillOver({camp, uint32_t(rule.id)});
}

// Ends the skill without a notice and makes it count as cooled, treasures included. The rest may
// stay, because an idle skill does not read it and lock overwrites it.
void MilitaryAlgorithm::makeReady() {
    roundsSinceUse = coolTimes;
    activeRounds = 0;
}

// --- Treasures ---

TreasureAlgorithm::TreasureAlgorithm(const SkillRule& rule, const Treasure& treasure)
    : MilitaryAlgorithm(rule,
                        float(TreasureMgr::singleton()->getEffectWithTypeAndGrade(treasure.getFightType(),
                                                                                  treasure.getFightGrade())) /
                            100,
                        TreasureMgr::getFightEffectLastRound(treasure.getFightGrade()),
                        TreasureMgr::singleton()->getCoolingRoundWithType(treasure.getFightType()),
                        roundsBeforeBattle[treasure.getFightType() - 1]) {}
