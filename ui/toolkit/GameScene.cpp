/*
 * Puts the one shared GameView on the stage as its content.
 */
#include "ui/toolkit/GameScene.h"

#include "ui/toolkit/GameView.h"

GameScene::GameScene() { addChild(GameView::singleton()); }
