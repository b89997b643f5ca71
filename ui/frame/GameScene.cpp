/*
 * Hangs the single GameView into the scene as its child.
 */
#include "ui/frame/GameScene.h"

#include "ui/frame/GameView.h"

GameScene::GameScene() { addChild(GameView::singleton()); }
