#include "battle/ChallengeController.h"
#include "controller/MessageTable.h"
#include "platform/engine/Value.h"

// A level ends, or the player gives it up.

namespace {

void onExitChallenge(const engine::Value& content) {
    ChallengeController::singleton()->exitChallenge(content.toUnsigned());
}

constexpr MessageHandler events[] = {
    {messageExitChallenge, onExitChallenge},
};

} // namespace

constinit const MessageTable challengeEvents = events;
