#include "controller/GameController.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "model/GameModel.h"
#include "online/CVipManager.h"
#include "online/TodayActivity.h"
#include "platform/engine/Director.h"
#include "tests/evening/Deed.h"

namespace {

// From the first picture, through the news of a new device, to his name in the server's book.
std::string logIn() {
    play(0.2f);
    engine::Director::singleton().pressBack();
    const GameController* controller = GameController::singleton();
    waitUntil([&] { return controller->isLoggedIn(); });
    return controller->socialPlayer() + ", role " + std::to_string(controller->getPlayerRoleID());
}

std::string enterGame() {
    GameModel::singleton()->initNewGameInfo();
    BWPostMessage(messageEnterGame);
    waitUntil(
        [] { return CVipManager::singleton()->isVipOpen() && TodayActivity::singleton()->GetActivityAmount(); });
    return std::to_string(TodayActivity::singleton()->GetActivityAmount()) + " activities this week";
}

constexpr Deed deeds[] = {
    {Ann, "logs in", logIn},
    {Bob, "logs in", logIn},
    {Ann, "enters the game, and hears what is going on", enterGame},
    {Bob, "enters the game, and hears what is going on", enterGame},
};

} // namespace

constinit const std::span<const Deed> arriving = deeds;
