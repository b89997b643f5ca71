#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "model/Excavation.h"
#include "ui/toolkit/EntitySprite.h"
#include "ui/toolkit/GoldBar.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/ReputationBar.h"
#include "ui/toolkit/Sheets.h"

class MessageBox;

// The beach where a treasure lies. The captain's digger walks from field to field, opens boxes, blasts rocks and steps into
// traps, until the treasure is found or nobody can go on. In the level against the tide there is always another beach.
class ExcavateLayer : public Listening<ViewLayer> {
public:
    // It is over, or he has left it.
    explicit ExcavateLayer(const engine::Callback& onEnd);
    // A dig may begin soon.
    static void readPicturesAhead();

    void show() override;
    void onEnter() override;
    void onExit() override;
    void touchEnded(engine::Touch& touch) override;

    void updateFromExcavation() override;
    void updateFromPlayer(const _GamePlayer& player) override;
    void eventExcavationCountdown(int32_t seconds) override;
    void eventInviteGameMessage(const _Message& message) override;

private:
    struct Field {
        int32_t column = 0, row = 0;
    };
    void placeCounters();
    void placeLevel();
    void placeDigger();
    void onLumpClick(Field field);
    void ask(const std::string& question, void (ExcavateLayer::*onAgreed)());
    void onAgreed();
    void onDeclined();

    void blast();
    void moveAdjutant();
    void adjutantMoveEnd();
    void showFind(const Excavation::Move& found);
    void showLoss(const Excavation::Move& trap);
    void showTreasure(const Excavation::Move& found);
    void end(const std::string& words);
    void onLeaveClick();
    void leave() { onEnd(); }

    void onBuyBombClick();
    void buyBomb();
    void onSoundTimer();

    const Sheets pictures{"gui-excavation"};
    const engine::Callback onEnd;
    std::array<engine::Ref<engine::Sprite>, Excavation::columns * Excavation::rows> fields;
    engine::Ref<EntitySprite> digger, explosion;
    engine::Ref<engine::Label> treasures, boxes, traps, bombs, sailors, countdown, target, rival;
    engine::Ref<Button> moreBombs;
    engine::Ref<GoldBar> gold;
    engine::Ref<ReputationBar> reputation;
    // Where the digger stands, and where he goes.
    Field here, there;
    // He is under way, or the captain thinks about a question.
    bool busy = false;
    // What the open question is about. It goes with the beach.
    engine::Ref<MessageBox> question;
    void (ExcavateLayer::*agreed)() = nullptr;
    int32_t seconds = 0;
};
