/*
 * Carries out what the player does while exploring the sea and digging, and tells the listeners
 * what changed. The state lives in the model's Adventure, whose Excavation exists only during a
 * dig, so the methods that work on the ground ask dig() first and answer with an empty record or a
 * "no dig" code without one. exploreAtSea() can lead to a dig, steps and bombs work on it, and
 * quitExcavation() ends it and informs the scripts.
 */
#include "controller/DigCommands.h"

#include "battle/ChallengeController.h"
#include "controller/Notify.h"
#include "foundation/EngineExtension.h"
#include "foundation/Format.h"
#include "foundation/GameMessages.h"
#include "model/Adventure.h"
#include "model/GameModel.h"
#include "model/TreasureMgr.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"
#include "ui/frame/GameView.h"

namespace {

// Looked up anew at each use, as is the dig below, so that no pointer outlives the end of a dig.
Adventure& adventure() { return *GameModel::singleton()->getAdventure(); }
// None while the player does not dig.
Excavation* dig() { return adventure().getExcavation(); }

} // namespace

int64_t DigCommands::coinForExploring() const { return adventure().coinForExploring(); }

_GameExploration DigCommands::exploreAtSea(engine::Point point) {
    _GameExploration found{adventure().exploreAtSea(point)};
    // Listeners hear nothing when the coins are short, and supply and treasure keep their
    // defaults.
    if (found.result == exploreAnswers::coinsShort) return found;
    notify(ListenerKind::Player);
    if (found.result == exploreAnswers::supply) {
        found.supply = adventure().getSuppliesFound();
        notify(ListenerKind::Fleet);
    } else if (found.result == exploreAnswers::dig) {
        // The result has just said that there is a dig, so dig() is used without a test. A
        // treasure that the manager does not know leaves the name empty.
        const Treasure* treasure = TreasureMgr::singleton()->getTreasureWithID(dig()->getTreasureID());
        if (treasure) found.treasure = treasure->getName();
    }
    return found;
}

// --- The ground ---

Excavation::TileKind DigCommands::GameDigDataAtColRow(int32_t column, int32_t row) const {
    return dig() ? dig()->getTileAtColRow(column, row).kind : Excavation::empty;
}

_GameDigTotal DigCommands::GameDigDataTotalInExcavate() const {
    if (!dig()) return {};
    Challenge* challenge = ChallengeController::singleton()->getCurChallenge();
    return {
        .treasures = dig()->getTreasuresLeft(),
        .boxes = dig()->getBoxesLeft(),
        .traps = dig()->getTrapsLeft(),
        .bombs = dig()->getNumBombs(),
        .foundInChallenge = challenge ? challenge->totalOfTreasuresFound() : 0,
    };
}

void DigCommands::refreshExcavate() { GameView::singleton()->onRefreshExcavate(); }

// --- Steps ---

int32_t DigCommands::digTryToMoveOffsetColRow(int32_t dx, int32_t dy) const {
    return dig() ? dig()->tryToMoveOffsetColRow(dx, dy) : stepAnswers::noStep;
}

Excavation::Move DigCommands::digMoveOffsetColRow(int32_t dx, int32_t dy) {
    if (!dig()) return {};
    // The model makes the step first, and its kind decides who else hears of it. A find is saved
    // before the listeners are told.
    const Excavation::Move step = dig()->moveOffsetColRow(dx, dy);
    if (step.kind == Excavation::treasure) {
        adventure().saveFind();
        notify({ListenerKind::Player, ListenerKind::Adjutant});
    }
    // A box with an id holds goods.
    if (step.kind == Excavation::box) notify(step.id != 0 ? ListenerKind::HoldGoods : ListenerKind::Package);
    notify(ListenerKind::Excavation);
    return step;
}

int32_t DigCommands::checkExcavationFinish() const {
    return dig() ? dig()->checkFinishCondition() : digAnswers::noDig;
}

void DigCommands::quitExcavation() {
    // Asked before the model ends the dig, because without one the answer would be noDig.
    const int32_t finish = checkExcavationFinish();
    if (finish == digAnswers::noDig) return;
    adventure().quitExcavation();
    // Scripts get 1 only for a found treasure. Any other standing gives -1, also goesOn, when the
    // player leaves early.
    ScriptMgr::singleton()->onExcavationEnd(finish == digAnswers::treasureFound ? 1 : -1);
    if (finish == digAnswers::noSailors) BWPostMessage(messageBackToCity, StringObjectWithFormat("excavation"));
}

// --- Bombs ---

int32_t DigCommands::BuyBombInExcavation() {
    if (!dig()) return bombAnswers::noDig;
    GameModel* model = GameModel::singleton();
    // Exactly the price is enough: with 12 gold he gets the bomb and has 0 left, with 11 he is
    // refused and nothing changes.
    if (model->getGold() < costForBuyBomb()) return bombAnswers::goldShort;
    dig()->addBomb(1);
    model->ConsumeGold(costForBuyBomb(), "bomb");
    notify({ListenerKind::Player, ListenerKind::Excavation});
    return bombAnswers::bought;
}
