#pragma once

#include <cstdint>

#include "platform/engine/Node.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Waiting.h"

enum class ShipKind : int32_t;

// Somebody bars the captain's way: the alarm, the question who shall fight, and how it went when his officer did.
class Encounters : public Listening<engine::Node> {
public:
    Encounters();
    // He may lead his ships himself, or leave it to his officer.
    void ask(const char* question, int32_t slot, ShipKind who);

    // One of the best players: a few times a day.
    void defy(int32_t slot);

    void eventEncounterPirate(int32_t slot) override;
    void eventEncounterBoss(int32_t slot) override;
    void AutoAttackWin(const _GameAdjutantAddExp& victory) override;
    void AutoAttackFailure() override;

private:
    void alarm(int32_t slot, ShipKind kind);
    void onAlarmEnd();
    void onManual(engine::Object* encounter);
    void onAuto(engine::Object* encounter);
    void onAutoBattleWinOK();

    int32_t met = -1;
    ShipKind kind{};
    Waiting veil{Waiting::Veil};
};
