#include "battle/ChallengeController.h"

#include "model/Adjutant.h"
#include "model/Part.h"
#include "model/Ship.h"

ChallengeController::ChallengeController() = default;
ChallengeController::~ChallengeController() = default;

ChallengeController* ChallengeController::singleton() {
    static ChallengeController controller;
    return &controller;
}

// There are no levels yet.
void ChallengeController::initWithData(const engine::Value&) {}
