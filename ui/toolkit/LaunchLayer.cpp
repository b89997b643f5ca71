/*
 * Registers the launch screen with the controller for the login, update and record-loading events,
 * and answers a finished login by having the controller send the app's version.
 */
#include "ui/toolkit/LaunchLayer.h"

#include "controller/GameController.h"
#include "foundation/Global.h"

LaunchLayer::LaunchLayer() {
    GameController* controller = GameController::singleton();
    controller->addObserver(ObserverKind::PlaydeckLoginComplete, this);
    controller->addObserver(ObserverKind::NeedUpdate, this);
    controller->addObserver(ObserverKind::BeginLoadRecord, this);
}

void LaunchLayer::eventPlaydeckLoginComplete(bool) { GameController::singleton()->sendAppVersion(); }
void LaunchLayer::eventDealNeedUpdate(const _updataInfo&) {}
void LaunchLayer::eventBeginLoadRecord() {}
