/*
 * Handles meetings at sea, from the alarm to the result of a fight left to the officer. An event
 * goes through alarm, which keeps slot and kind in fields, then after the flash through onAlarmEnd
 * to the question. The answer leaves as a message that carries both values as text. Challenges to
 * top players skip alarm and question and post the manual message directly.
 */
#include "ui/sea/Encounters.h"

#include "battle/BattleScene.h"
#include "controller/AdjutantCommands.h"
#include "controller/BattleCommands.h"
#include "controller/GameClock.h"
#include "controller/RecordCommands.h"
#include "controller/SeaCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "foundation/SoundManager.h"
#include "model/GameModel.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"
#include "script/ScriptMgr.h"
#include "ui/battle/BattlefieldLayer.h"
#include "ui/sea/Sailing.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/TRMessageBox.h"
#include "ui/toolkit/Veil.h"
#include "world/Entity.h"

namespace {

// Longer than the flash takes.
constexpr float longest = 5;

} // namespace

Encounters::Encounters() { hear({ObserverKind::Sail, ObserverKind::Battle}); }

// --- The alarm ---

void Encounters::eventEncounterPirate(int32_t slot) {
    // Pirates raise the alarm only while sailing is active; a boss does so without this check.
    if (GameView::singleton()->isSailingActive()) alarm(slot, ShipKind::Pirate);
}

void Encounters::eventEncounterBoss(int32_t slot) { alarm(slot, ShipKind::Boss); }

void Encounters::alarm(int32_t slot, ShipKind who) {
    // A meeting during a battle is dropped whole, before met and kind are overwritten.
    if (battleDesk().isInBattle()) return;
    met = slot;
    kind = who;
    holdShip();
    // The pictures are asked for before the flash, which gives them time to load. The slot counts
    // in a separate list for bosses and for pirates, so the kind must pick the right one.
    BattlefieldLayer::readPicturesAhead(
        {(who == ShipKind::Boss ? seaDesk().bossShipAtIndex(slot) : seaDesk().pirateShipAtIndex(slot)).id});
    veil.begin(longest);
    SoundManager::singleton()->SoundPlay("sd-alarm-00.wav");
    Veil::singleton()->brightVeilWithParentAndColor(parent(), 80, signals::red, {this, &Encounters::onAlarmEnd});
}

void Encounters::onAlarmEnd() {
    veil.end();
    ScriptMgr* scripts = ScriptMgr::singleton();
    // A script may take the meeting over by returning true; then the player is not asked.
    if (kind == ShipKind::Boss ? scripts->onMeetBoss(met) : scripts->onMeetPirates(met)) return;
    ask(kind == ShipKind::Boss ? "STRING_5103" : "STRING_5101", met, kind);
}

// Slot and kind travel as one text, the slot before the @ and the kind's number after it. Both
// answers pass it on unchanged, and defy builds the same form, so all three must change together.
void Encounters::ask(const char* question, int32_t slot, ShipKind who) {
    TRMessageBox::showFree(BWLocalizedString(question), BWLocalizedString("STRING_1008"),
                           BWLocalizedString("STRING_1009"), {this, &Encounters::onManual},
                           {this, &Encounters::onAuto}, StringObjectWithFormat("%d@%d", slot, int32_t(who)));
}

void Encounters::onManual(engine::Object* encounter) { BWPostMessage(messageEncounterManual, encounter); }
void Encounters::onAuto(engine::Object* encounter) { BWPostMessage(messageEncounterAuto, encounter); }

void Encounters::defy(int32_t slot) {
    BattleScene* battle = BattleScene::singleton();
    if (!battle->getCanBeDefianted()) return FloatMessage::showContent(BWLocalizedString("STRING_07103"));
    // The first challenge of the day notes the server's time; later ones leave it as it is.
    if (battle->getTodayDefiantCount() == 0) battle->defiantTime = gameClock().getServerTime();
    holdShip();
    BWPostMessage(messageEncounterManual, StringObjectWithFormat("%d@%d", slot, int32_t(ShipKind::TopAchieve)));
}

// --- The officer has fought ---

void Encounters::AutoAttackWin(const _GameAdjutantAddExp& victory) {
    const float resisted = SkillTotalMgr::forPlayer(skills::spoils, 0);
    if (resisted > 0) {
        // The skill is a share: 0.05 is shown as 5.0%. The doubled %% prints one sign.
        const std::string gain = StringWithFormat("<color=0,150,50>%0.1f%%<color=default>%s", resisted * 100,
                                                  BWLocalizedString("STRING_3101"));
        FloatMessage::showContent(StringWithFormat(BWLocalizedString("ADJUTANTSKILL_RESIST"), gain));
    }
    // The ship waits until the message is confirmed; onAutoBattleWinOK lets her sail on.
    holdShip();
    TRMessageBox::showOK(StringWithFormat(BWLocalizedString("STRING_210012"), victory.experience),
                         {this, &Encounters::onAutoBattleWinOK});
}

void Encounters::onAutoBattleWinOK() {
    sailOn();
    // The battle is marked as over before the script hears of its end, so a script that looks
    // finds it finished.
    recordDesk().setBattleRunning(false);
    ScriptMgr::singleton()->onBattleEnd(1);
}

void Encounters::AutoAttackFailure() {
    holdShip();
    GameModel::singleton()->setGuidePending(true);
    std::string text = BWLocalizedString("STRING_210013");
    // The skill gives the share still lost: 0.8 leaves 0.2 saved, passed on as 20. The small
    // threshold keeps a rounding remainder from adding the sentence for nothing.
    const float saved = 1 - SkillTotalMgr::forPlayer(skills::insurance, 1);
    if (saved > 0.0001f) text += " " + StringWithFormat(BWLocalizedString("ADJUTANTSKILL_INSURANCE"), saved * 100);
    // Unlike after a win, no callback is given, so confirming this does not call sailOn from here.
    TRMessageBox::showOK(text);
}
