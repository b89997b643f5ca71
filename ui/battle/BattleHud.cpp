/*
 * Builds and refreshes what lies over the battle: rounds, skills, ship cards, enemy rows or the
 * boss's bar, kills and countdown. The constructor places these parts, then calls the same methods
 * that later bring them up to date from the battle's present state. Parts handed to letSlide()
 * leave with slideOut() and come back with slideIn(), which also refreshes rounds, skills and
 * kills. Parts that a level does not need stay null, and the methods that fill them check for
 * that.
 */
#include "ui/battle/BattleHud.h"

#include <algorithm>

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/AdjutantCommands.h"
#include "controller/BattleCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/SeaCommands.h"
#include "ui/frame/ChallengeIcon.h"
#include "ui/frame/ShareBar.h"
#include "ui/toolkit/Place.h"

using namespace engine::actions;
using engine::make;
using engine::Point;

namespace {

constexpr int stripZ = 10, panelZ = 20;
constexpr float slideSeconds = 0.5f;
constexpr uint8_t faint = 100;
constexpr int32_t battleSkill = 1;

// 30 of 120 gives 0.25. An empty whole gives 0 instead of a division by zero, and a part beyond
// the whole gives 1.
float shareOf(int64_t part, int64_t whole) {
    return whole > 0 ? std::clamp(float(part) / float(whole), 0.0f, 1.0f) : 0;
}

} // namespace

BattleHud::BattleHud(const Orders& orders)
    : roundLimit(challengeDesk().getCurrentChallenge().turnLimit),
      menu(placeMenu(this, engine::Menu::defaultPriority, panelZ)) {
    const bool isWorldBoss = battleDesk().GetBattleCreateType() == _BattleWorldBoss;
    begin =
        placeButton(menu, "round-begin-button.png", {886, 72}, orders.onBegin, BWLocalizedString("STRING_21011"));
    letSlide(begin, {0, -180});
    // The boss has his bar in the middle.
    roundPanel = placePicture(this, "round-bg.png", {isWorldBoss ? 800.0f : 480.0f, 611}, panelZ);
    // The round's text is a child of this board and slides along with it.
    letSlide(roundPanel, {0, 70});
    // The word stands on the board.
    round = placeRichText(roundPanel.get(), "", {91, 30}, 200, fonts::large, inks::cream, Align::Left);

    placeSkills(orders.onSkill);
    placeCards(orders.onShip);
    // This must come before followShips(), which tells by the boss's bar whether to follow him or
    // the single enemies.
    if (isWorldBoss) placeBoss();
    else placeNode(this, make<engine::ColorLayer>(engine::black, uint8_t{75}, engine::Size{480, 18}), {}, stripZ);
    placeLevel();
    showRound();
    showSkills();
    followShips();
}

// --- What stands there ---

void BattleHud::placeSkills(const engine::Callback& onSkill) {
    const _GameAdjutant officer = adjutantDesk().gameAdjutantInFleet();
    for (int32_t slot = 0; slot < int32_t(officer.skills.size()); ++slot) {
        const _AdjutantSkill skill = adjutantDesk().gameSkillByID(officer.skills[size_t(slot)]);
        if (skill.type != battleSkill) continue;
        // Counted by the buttons made so far, not by slot, so skipped skills leave no gap: 54,
        // 164, 274.
        const Point place{58, 54 + 110 * float(skills.size())};
        const auto button = placeButton(menu, "icon-bar-2.png", place, onSkill);
        const engine::Size size = button->contentSizeInPixels();
        placePicture(button.get(), skill.icon, {size.width / 2, size.height / 2}, 1);
        // The tag is the place in the officer's own list, from which showSkills() gets the skill's
        // id again.
        button->setTag(slot);
        letSlide(button, {-130, 0});
        skills.push_back(button);
    }
}

void BattleHud::placeCards(const engine::Callback& onShip) {
    // Cards are laid from right to left, at 720, 550 and so on. Going from the last slot to the
    // first puts the lowest slot leftmost, and empty slots take no room.
    for (int32_t slot = BattleSide::places - 1; slot >= 0; --slot) {
        const _GameFightShip ship = battleDesk().GameFightShipInPlayerAtIndex(slot);
        if (ship.id == 0) continue;
        const Point place{720 - 170 * float(cards.size()), 33};
        const auto card = make<ShipCard>(slot, ship, onShip);
        card->setPositionInPixels(place);
        menu->addChild(card);
        cards.push_back(card);
    }
}

void BattleHud::placeBoss() {
    const auto panel = placePicture(this, "world-boss-durable-bg.png", {460, 620}, panelZ);
    bossBar = placePicture(panel.get(), "world-boss-durable-line.png", {5, 5});
    // Anchored at its corner, the bar keeps its left end in place while followBoss() shortens it.
    bossBar->setAnchor({0, 0});
    // Each later cut is reckoned from this whole, not from the last cut, so the bar can also grow
    // again.
    wholeBossBar = bossBar->part();
    placeText(panel.get(), battleDesk().GetFlagShip(_CampEnemy).name, {18, 16}, fonts::raisedNormal, inks::cream,
              Align::Left, 300);
    bossShare = placeText(panel.get(), "", {402, 16}, fonts::raisedNormal, inks::cream, Align::Right);
}

void BattleHud::placeLevel() {
    placeNode(this, make<ShareBar>(dialogPriority), {}, panelZ);
    if (challengeDesk().isInChallenge()) {
        // Above the skills.
        letSlide(placeNode(this, make<ChallengeIcon>(), {0, 350}, panelZ), {-160, 0});
    }
    const _GameChallenge level = challengeDesk().getCurrentChallenge();
    if (seaDesk().isLotMap() || level.hasClock) {
        countdown = placeText(this, "", {645, 612}, fonts::large, inks::cream, Align::Center, 0, panelZ);
        letSlide(countdown, {0, 130});
    }
    if (!level.traits.countsSinkings) return;
    kills = placeText(this, "", {130, 604}, fonts::normal, inks::cream, Align::Left, 300, panelZ);
    letSlide(kills, {0, 80});
    if (level.inMatch) {
        rivalKills = placeText(this, "", {130, 572}, fonts::normal, inks::cream, Align::Left, 300, panelZ);
        // This line stands 32 pixels below the other and goes 32 further, so both end at the same
        // height, 684.
        letSlide(rivalKills, {0, 112});
        showRivalKills(0);
    }
    // Comes after the rival's line is made, because showKills() chooses its words by whether there
    // is one.
    showKills();
}

// --- The ships ---

void BattleHud::followShips() {
    // There may be no flagship; then no card is shown as the leader's.
    const BattleShip* leader = BattleScene::singleton()->side(_CampPlayer).flagship;
    for (const auto& card : cards) {
        const int32_t slot = int32_t(card->tag());
        card->show(battleDesk().GameFightShipInPlayerAtIndex(slot), leader && leader->slot == slot);
    }
    if (bossBar) return followBoss();
    for (int32_t slot = 0; slot < BattleSide::places; ++slot) followEnemy(slot);
}

void BattleHud::followEnemy(int32_t slot) {
    const _GameFightShip ship = battleDesk().GameFightShipInEnemyAtIndex(slot);
    EnemyRow& row = enemies[size_t(slot)];
    const bool isAlive = ship.state == BattleShip::alive;
    // A living ship with another id has taken the slot, so the old panel makes way for a new one.
    // The same ship keeps hers.
    if (isAlive && row.shipID != ship.id) {
        if (row.panel) row.panel->removeFromParent();
        row = {ship.id, make<ShipPanel>(_CampEnemy, slot, ship)};
        placeNode(this, row.panel, {896, 610 - 36 * float(slot)}, panelZ);
    }
    // No living ship has been seen in this slot yet.
    if (!row.panel) return;
    // A ship no longer alive has her panel hidden, not removed, and the row still remembers her
    // id.
    row.panel->setVisible(isAlive);
    row.panel->show(ship);
}

void BattleHud::followBoss() {
    const _GameFightShip boss = battleDesk().GetFlagShip(_CampEnemy);
    const float share = shareOf(boss.durable, boss.durableMax);
    bossBar->setPart({wholeBossBar.x, wholeBossBar.y, wholeBossBar.width * share, wholeBossBar.height});
    // The fraction is cut off, so a hull at 0.5 percent reads 0%.
    bossShare->setText(StringWithFormat("%d%%", int32_t(share * 100)));
}

void BattleHud::markShip(int32_t slot) {
    // A slot that has no card clears every mark.
    for (const auto& card : cards) card->mark(card->tag() == slot);
}

// --- Rounds ---

void BattleHud::letSlide(const engine::Ref<engine::Node>& thing, Point way) {
    // The present position is kept as the place of rest, so a part must stand where it belongs
    // before it is handed over.
    slides.push_back({thing, thing->position(), thing->position() + way / engine::pixelsPerUnit});
}

void BattleHud::slideOut() {
    // A second call while the parts are out does nothing.
    if (std::exchange(isOut, true)) return;
    // Both ways move to fixed places and not by a distance, so the parts do not drift over many
    // rounds.
    for (const Slide& slide : slides)
        slide.thing->run(ease(engine::Ease::SineOut, moveTo(slideSeconds, slide.away)));
}

void BattleHud::slideIn() {
    showRound();
    showSkills();
    showKills();
    // The texts above are refreshed even when nothing had slid out; only the movement is left out.
    if (!std::exchange(isOut, false)) return;
    for (const Slide& slide : slides)
        slide.thing->run(ease(engine::Ease::SineIn, moveTo(slideSeconds, slide.rest)));
}

void BattleHud::showRound() {
    // Turns are counted from 0 but shown from 1, and never beyond the limit: with a limit of 30,
    // turn 0 reads 1, and turns 29 and 30 both read 30.
    const int64_t now = std::min<int64_t>(battleDesk().GetBattleTurnNumber() + 1, roundLimit);
    round->setText(StringWithFormat("<color=255,240,195>%d<color=default>/<color=255,150,0>%d", now, roundLimit));
}

void BattleHud::showSkills() {
    const _GameAdjutant officer = adjutantDesk().gameAdjutantInFleet();
    for (const auto& skill : skills) {
        enableSkill(skill, battleDesk().adjutantSkillCanUse(_CampPlayer, officer.skills[size_t(skill->tag())]));
    }
}

// Holds only until the next showSkills(), which asks the battle again for each skill.
void BattleHud::disableSkill(int32_t slot) {
    for (const auto& skill : skills) {
        if (skill->tag() == slot) enableSkill(skill, false);
    }
}

void BattleHud::enableSkill(const engine::Ref<Button>& skill, bool on) {
    skill->setEnabled(on);
    // The skill's icon is a child of the button, so it is dimmed separately.
    for (const auto& picture : skill->children()) picture->setOpacity(on ? 255 : faint);
}

// --- Levels ---

void BattleHud::showKills() {
    if (!kills) return;
    const std::string words = BWLocalizedString(rivalKills ? "STRING_21014" : "STRING_21012");
    kills->setText(StringWithFormat(words, challengeDesk().getKillEnemyNum()));
}

void BattleHud::showRivalKills(int64_t number) {
    if (rivalKills) rivalKills->setText(StringWithFormat(BWLocalizedString("STRING_21013"), number));
}

void BattleHud::showCountdown(int32_t seconds) {
    // 125 seconds read 02:05.
    if (countdown) countdown->setText(StringWithFormat("%02d:%02d", seconds / 60, seconds % 60));
}
