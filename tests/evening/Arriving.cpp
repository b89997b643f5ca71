#include "controller/GameController.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "online/CVipManager.h"
#include "online/PackSend.h"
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

// A new game begins, with a sloop.
std::string enterGame() {
    GameModel* model = GameModel::singleton();
    model->initNewGameInfo();
    PackSend::singleton()->sendRequestGoldRectify();
    player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
    BWPostMessage(messageEnterGame);
    waitUntil([&] { return model->getGold() > 0; });
    waitUntil(
        [] { return CVipManager::singleton()->isVipOpen() && TodayActivity::singleton()->GetActivityAmount(); });
    return std::to_string(TodayActivity::singleton()->GetActivityAmount()) + " activities this week, and " +
           std::to_string(model->getGold()) + " gold for a new captain";
}

constexpr Deed deeds[] = {
    {Ann, "logs in", logIn},
    {Bob, "logs in", logIn},
    {Ann, "enters the game, and hears what is going on", enterGame},
    {Bob, "enters the game, and hears what is going on", enterGame},
};

} // namespace

constinit const std::span<const Deed> arriving = deeds;
