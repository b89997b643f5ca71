/*
 * Owns the shared root view, the layer on which screens are placed, and the call that passes a
 * reported share on to the controller. singleton() builds the view on demand; building it loads
 * the resident sprite sheets before the current layer is added. When the view enters the stage it
 * puts the launch screen on that layer and asks for frame updates, which it hands to the sound
 * manager.
 */
#include "ui/toolkit/GameView.h"

#include "controller/GameController.h"
#include "foundation/JavaCalls.h"
#include "foundation/SoundManager.h"
#include "platform/engine/PropertyList.h"
#include "platform/engine/Touch.h"
#include "ui/toolkit/LaunchLayer.h"
#include "ui/toolkit/SysSetting.h"

namespace {

engine::Ref<GameView> instance;
constexpr int screenZ = 50;

} // namespace

engine::Ref<GameView> GameView::singleton() {
    // The music starts together with the view, so later calls don't restart it; after
    // cleanupSingleton() the next call builds a new view and starts it again.
    if (!instance) {
        instance = engine::make<GameView>();
        SoundManager::singleton()->MusicPlay("bgm-00.mp3", true);
    }
    return instance;
}

void GameView::cleanupSingleton() { instance = nullptr; }

GameView::GameView() : curLayer(engine::make<engine::Layer>()) {
    initResouce();
    addChild(curLayer);
}

engine::Point GameView::convertTouchToGameSpace(const engine::Touch& touch) const {
    return convertToGameSpace(touch.location());
}

void GameView::initResouce() {
    const auto resident = engine::PropertyList::read("resident-resource.plist");
    if (!resident) return;
    for (const engine::Value& sheet : (*resident)["SpriteFrameFiles"].list()) {
        engine::SpriteFrames::load(sheet.text());
        const auto list = engine::PropertyList::read(sheet.text());
        if (!list) continue;
        for (const auto& [name, place] : (*list)["frames"].dict())
            residentFrames.push_back(engine::SpriteFrames::frame(name));
    }
}

void GameView::onEnter() {
    Layer::onEnter();
    hideCompanyLogoJNI();
    curLayer->addChild(engine::make<LaunchLayer>(), screenZ);
    scheduleUpdate();
    if (SysSetting::isOpenBillBoard) showAnnouncementDlgJNI();
    else EnterPlaydeckJNI();
}

void GameView::update(float seconds) { SoundManager::singleton()->update(seconds); }

void BWShareSuccess() { GameController::singleton()->onShareSuccess(); }
