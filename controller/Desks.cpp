/*
 * Gives callers one accessor function for each part of the hub. Each returns the same
 * GameController object, seen as one of its base classes, so what is changed through one desk is
 * there for the others as well. The first call creates the hub, since singleton() builds it on
 * demand. The conversion to a base class needs the complete GameController, which is why it is
 * done here and not in the headers of the desks.
 */
#include "controller/GameController.h"

// The way in of each desk. They stand together, so that nobody else has to know the whole hub.

ActivityCommands& activityDesk() { return *GameController::singleton(); }
AdjutantCommands& adjutantDesk() { return *GameController::singleton(); }
AwardCommands& awardDesk() { return *GameController::singleton(); }
BagCommands& bagDesk() { return *GameController::singleton(); }
BattleCommands& battleDesk() { return *GameController::singleton(); }
BoxCommands& boxDesk() { return *GameController::singleton(); }
ChallengeCommands& challengeDesk() { return *GameController::singleton(); }
CityCommands& cityDesk() { return *GameController::singleton(); }
DigCommands& digDesk() { return *GameController::singleton(); }
MarketCommands& marketDesk() { return *GameController::singleton(); }
MineCommands& mineDesk() { return *GameController::singleton(); }
PartCommands& partDesk() { return *GameController::singleton(); }
PlayerCommands& playerDesk() { return *GameController::singleton(); }
RecordCommands& recordDesk() { return *GameController::singleton(); }
SeaCommands& seaDesk() { return *GameController::singleton(); }
ShipCommands& shipDesk() { return *GameController::singleton(); }
ShopCommands& shopDesk() { return *GameController::singleton(); }
SocialCommands& socialDesk() { return *GameController::singleton(); }
TaskCommands& taskDesk() { return *GameController::singleton(); }
TreasureCommands& treasureDesk() { return *GameController::singleton(); }
// The clock and the notices are base classes of the hub like the desks. A reference to them must
// not be kept beyond cleanupSingleton(), which destroys the object behind it.
GameClock& gameClock() { return *GameController::singleton(); }
GameNotices& notices() { return *GameController::singleton(); }
