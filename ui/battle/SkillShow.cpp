/*
 * Turns a skill's course into sound, colour, sparks and messages. The table of looks says which
 * call a skill gets, what is seen on the ships and how its strength is told; the methods find the
 * row by the skill's id. begin() tells the player, dresses the ships and may fade the flagship,
 * and end() takes sparks and doubles away again. The flagship's fading isn't undone there but in
 * countDown() or follow().
 */
#include "ui/battle/SkillShow.h"

#include <algorithm>

#include "model/Skills.h"
#include "controller/AdjutantCommands.h"
#include "controller/BattleCommands.h"
#include "foundation/SoundManager.h"
#include "model/SkillTotalMgr.h"
#include "platform/engine/Particles.h"
#include "ui/battle/Battleground.h"
#include "ui/battle/ShipFigure.h"
#include "ui/battle/ShipPanel.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/Veil.h"

namespace {

constexpr int flashZ = 90;
constexpr uint8_t hidden = 125, wholly = 255;

// The officer's call, by what a skill is for.
enum Call : uint8_t { ForSpeed, ForDefence, ForAttack, ForRepair };
// Indexed by Call, so the entries must keep the order of that enum: ForAttack is 2, which gives
// the red flash.
constexpr struct {
    const char* sound;
    engine::Color flash;
} calls[] = {
    {"sd-cast-00.wav", {0, 0, 255}},
    {"sd-cast-01.wav", {255, 255, 0}},
    {"sd-cast-02.wav", {255, 0, 0}},
    {"sd-cast-03.wav", {0, 255, 0}},
};

// What of its strength the player is told.
enum class Tells : uint8_t { Nothing, Strength, Percent, OfAllShips, Seconds };

struct Look {
    int32_t id;
    Call call;
    const char* sparks;
    Tells tells;
    // It is seen on the other side's ships.
    bool onFoes = false;
    // The player reads something else when it is the enemy's.
    bool hasEnemyText = false;
};
constexpr Look looks[] = {
    {skills::attack, ForAttack, "ps-skill-02.plist", Tells::Nothing},
    {skills::defence, ForDefence, "ps-skill-01.plist", Tells::Nothing},
    {skills::speed, ForSpeed, "ps-skill-00.plist", Tells::Nothing},
    {skills::range, ForAttack, "ps-skill-02.plist", Tells::Nothing},
    {skills::repair, ForRepair, "ps-skill-03.plist", Tells::OfAllShips},
    {skills::enlist, ForRepair, "ps-skill-03.plist", Tells::OfAllShips},
    {skills::aim, ForAttack, "ps-skill-02.plist", Tells::Percent},
    {skills::doubleShot, ForAttack, "ps-skill-02.plist", Tells::Nothing},
    {skills::dodge, ForSpeed, "ps-skill-00.plist", Tells::Nothing, false, true},
    {skills::boarding, ForAttack, "ps-skill-02.plist", Tells::Nothing},
    {skills::shield, ForDefence, "ps-skill-01.plist", Tells::Strength},
    {skills::burn, ForAttack, "ps-skill-1012.plist", Tells::Strength, true, true},
    {skills::slow, ForSpeed, "ps-skill-1013.plist", Tells::Percent, true, true},
    {skills::escorts, ForDefence, nullptr, Tells::Seconds},
    {skills::embers, ForSpeed, nullptr, Tells::Percent, true, true},
    {skills::sweep, ForAttack, nullptr, Tells::Percent},
    {skills::ghost, ForAttack, nullptr, Tells::Percent, true},
    {skills::greatAttack, ForAttack, "ps-skill-02.plist", Tells::Nothing},
    {skills::greatDefence, ForDefence, "ps-skill-01.plist", Tells::Nothing},
    {skills::greatSpeed, ForSpeed, "ps-skill-00.plist", Tells::Nothing},
    {skills::greatRange, ForAttack, "ps-skill-02.plist", Tells::Nothing},
    {skills::greatRepair, ForRepair, "ps-skill-03.plist", Tells::OfAllShips},
    {skills::greatAim, ForAttack, "ps-skill-02.plist", Tells::Percent},
    {skills::greatDoubleShot, ForAttack, "ps-skill-02.plist", Tells::Nothing},
    {skills::greatShield, ForDefence, "ps-skill-01.plist", Tells::Strength},
    {skills::greatBurn, ForAttack, "ps-skill-1012.plist", Tells::Strength, true, true},
    {skills::greatEscorts, ForDefence, nullptr, Tells::Seconds},
};

// Null for a skill without a row; then cast() and end() do nothing and begin() only tells its
// name.
const Look* lookOf(int32_t skillID) {
    const auto look = std::ranges::find(looks, skillID, &Look::id);
    return look == std::end(looks) ? nullptr : look;
}

_CampType otherSide(_CampType camp) { return camp == _CampPlayer ? _CampEnemy : _CampPlayer; }

// What the number means depends on the row's Tells: a plain amount, a share such as 0.25, or
// seconds.
float strengthOf(_CampType user, int32_t skillID) {
    const SkillTotalMgr* skills = SkillTotalMgr::singleton();
    return user == _CampPlayer ? skills->playerSkillEffectValue(skillID) : skills->enemySkillEffectValue(skillID);
}

// May be null, which ShipFigure::wear() takes. Of the skills without particles only embers gets an
// animation instead.
engine::Ref<engine::Node> sparksOf(const Look& look) {
    if (look.sparks) return engine::Particles::create(look.sparks);
    if (look.id != skills::embers) return nullptr;
    // They lick at her deck, not at the water.
    const auto flames = engine::make<BattleEffect>("1015.amt.plist");
    flames->setPositionInPixels({0, 48});
    flames->burn();
    return flames;
}

} // namespace

void SkillShow::cast(int32_t skillID) {
    const Look* look = lookOf(skillID);
    if (!look) return;
    SoundManager::singleton()->SoundPlay(calls[look->call].sound);
    Veil::singleton()->brightVeilWithParentAndColor(screen, flashZ, calls[look->call].flash);
}

void SkillShow::begin(_CampType user, int32_t skillID) {
    // Comes before the lookup, so a skill without a row is still announced.
    tell(user, skillID);
    const Look* look = lookOf(skillID);
    if (!look) return;
    // The double looks like the user's flagship, while the ships it is set beside are the other
    // side's.
    const _GameFightShip leader = battleDesk().GetFlagShip(user);
    for (FightShip* ship : waters.shipsOf(look->onFoes ? otherSide(user) : user)) {
        ship->figure()->wear(skillID, sparksOf(*look));
        if (skillID == skills::ghost) ship->haunt(leader);
    }
    // The fans were built with the old radii, so they are measured again from the current records.
    // Only the player's ships have fans.
    if (skillID == skills::range || skillID == skills::greatRange) {
        for (FightShip* ship : waters.shipsOf(_CampPlayer)) ship->measureGuns(recordOf(*ship));
    }
    // Tells::Seconds marks the skills that hide the flagship; their strength is the time the clock
    // starts with.
    FightShip* flagship = look->tells == Tells::Seconds ? waters.flagship(user) : nullptr;
    if (!flagship) return;
    flagship->figure()->setOpacity(hidden);
    flagship->panel()->countDown(skillID, strengthOf(user, skillID));
}

void SkillShow::end(_CampType user, int32_t skillID) {
    const Look* look = lookOf(skillID);
    if (!look) return;
    // The same choice of side as in begin(), or the sparks would stay on the ships that wear them.
    for (FightShip* ship : waters.shipsOf(look->onFoes ? otherSide(user) : user)) {
        ship->figure()->shed(skillID);
        if (skillID == skills::ghost) ship->endHaunting();
    }
}

// --- What the player is told ---

void SkillShow::tell(_CampType user, int32_t skillID) {
    const bool isPlayer = user == _CampPlayer;
    const std::string name = adjutantDesk().gameSkillByID(skillID).name;
    std::string text =
        StringWithFormat(BWLocalizedString(isPlayer ? "ADJUTANTSKILL_PLAYER" : "ADJUTANTSKILL_ENEMY"), name);
    if (const Look* look = lookOf(skillID)) {
        // A share of 0.25 is told as 25, and a strength of 40 on three ships as 120. The other
        // kinds pass the value as it is.
        float value = strengthOf(user, skillID);
        if (look->tells == Tells::Percent) value *= 100;
        if (look->tells == Tells::OfAllShips) value *= float(waters.shipsOf(user).size());
        // For id 7 an enemy's skill takes ADJUTANTSKILL_BATTLE7_E if its row has such a text,
        // otherwise ADJUTANTSKILL_BATTLE7.
        const char* key = !isPlayer && look->hasEnemyText ? "ADJUTANTSKILL_BATTLE%d_E" : "ADJUTANTSKILL_BATTLE%d";
        text += " " + StringWithFormat(BWLocalizedString(StringWithFormat(key, skillID)), value);
    }
    FloatMessage::showContent(text);
}

// --- A flagship that nothing reaches ---

void SkillShow::countDown(const _updateSkillCountDownInfo& rest) {
    // The clock shows one decimal, so less than 0.05 would read 0.0s; it counts as over instead.
    constexpr float over = 0.05f;
    FightShip* flagship = waters.flagship(rest.camp);
    if (!flagship) return;
    // Id 0 keeps the icon that begin() set.
    flagship->panel()->countDown(0, rest.seconds < over ? 0 : rest.seconds);
    if (rest.seconds < over) flagship->figure()->setOpacity(wholly);
}

void SkillShow::follow() {
    for (const _CampType camp : {_CampPlayer, _CampEnemy}) {
        // Whether the skill works for this side now: a value of at least 0.5 counts as yes.
        const auto acts = [&](int32_t skillID) {
            return SkillTotalMgr::singleton()->GetCalculateValueByID(skillID, 0, camp) >= 0.5f;
        };
        FightShip* flagship = waters.flagship(camp);
        if (!flagship || acts(skills::escorts) || acts(skills::greatEscorts)) continue;
        // Repeated on each call while neither escort skill works, so she is restored even if no
        // last countDown() came.
        flagship->figure()->setOpacity(wholly);
        flagship->panel()->countDown(0, 0);
    }
}
