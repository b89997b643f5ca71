#include "ui/frame/GameView.h"

#include <algorithm>
#include <iterator>

#include "controller/GameController.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "foundation/SoundManager.h"
#include "online/CChatsManager.h"
#include "platform/engine/Action.h"
#include "platform/engine/PictureReader.h"
#include "platform/engine/PropertyList.h"
#include "platform/engine/SpriteFrame.h"
#include "platform/engine/Touch.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/FloatMessageMgr.h"
#include "ui/launch/LaunchLayer.h"
#include "ui/toolkit/CurrentLayer.h"
#include "ui/toolkit/Place.h"
#include "foundation/Settings.h"
#include "ui/toolkit/Veil.h"
#include "ui/toolkit/Waiting.h"

namespace {

engine::Ref<GameView> instance;
constexpr int screenZ = 50;
constexpr int64_t challengeBeginTag = 5555;

std::vector<std::string> residentSheets() {
    std::vector<std::string> sheets;
    const auto resident = engine::PropertyList::read("resident-resource.plist");
    if (resident)
        for (const engine::Value& sheet : (*resident)["SpriteFrameFiles"].list()) sheets.push_back(sheet.text());
    return sheets;
}

} // namespace

engine::Ref<GameView> GameView::singleton() {
    if (!instance) instance = engine::make<GameView>();
    return instance;
}

void GameView::cleanupSingleton() {
    instance = nullptr;
    setCurrentLayer(nullptr);
}

GameView::GameView() : curLayer(engine::make<engine::Layer>()) {
    setCurrentLayer(curLayer.get());
    initResouce();
    addChild(curLayer);
}

void GameView::readPicturesAhead() {
    std::vector<std::string> pictures = residentSheets();
    for (std::string& sheet : pictures) sheet = sheet.substr(0, sheet.rfind('.')) + ".png";
    std::ranges::copy(LaunchLayer::pictures(), std::back_inserter(pictures));
    engine::PictureReader::begin(std::move(pictures));
}

engine::Point GameView::convertTouchToGameSpace(const engine::Touch& touch) const {
    return convertToGameSpace(touch.location());
}

void GameView::initResouce() {
    for (const std::string& sheet : residentSheets()) residentPictures.push_back(engine::SpriteFrames::load(sheet));
}

void GameView::onEnter() {
    Layer::onEnter();
    SoundManager::singleton()->MusicPlay("bgm-00.mp3", true);
    hideCompanyLogoJNI();
    curLayer->addChild(engine::make<LaunchLayer>(), screenZ);
    scheduleUpdate();
    if (Settings::isOpenBillBoard) showAnnouncementDlgJNI();
    else EnterPlaydeckJNI();
}

void GameView::update(float seconds) {
    // After a long frame nothing jumps.
    const float calm = std::min(seconds, 1.0f / 30);
    GameController* controller = GameController::singleton();
    controller->updateAlways(calm);
    FloatMessageMgr::singleton()->update(calm);
    if (isSailingActive()) controller->updateScene(calm);
    if (isAtSea() && controller->isInBattle()) controller->updateBattlefield(calm);
    SoundManager::singleton()->update(seconds);
    CChatsManager::singleton()->update(seconds);
    Waiting::updateAll(seconds);
}

void GameView::showChallengeBeginEffect(const engine::Callback& onEnd, const engine::Ref<engine::Object>& object) {
    using namespace engine::actions;
    const auto picture = placePicture(curLayer.get(), "challenge-begin.png", {480, 320}, 80);
    picture->setTag(challengeBeginTag);
    picture->setScale(3);
    picture->run(sequence({ease(engine::Ease::BounceOut, scaleTo(0.8f, 1)), wait(1.2f), scaleTo(0.2f, 50, 0.01f),
                           call(onEnd, object)}));
    picture->run(sequence({wait(1.8f), tintTo(0.2f, {192, 192, 192}), fadeOut(0.2f)}));
    Veil::singleton()->setEnable(true);
    Veil::singleton()->showBackVeilWithParent(curLayer.get(), screenZ);
}

void GameView::onEnterChallengeEffectEnd() {
    curLayer->removeChild(curLayer->childByTag(challengeBeginTag));
    Veil::singleton()->hideBackVeil(curLayer.get());
    Veil::singleton()->setEnable(false);
    FloatMessage::showContent(BWLocalizedString("STRING_010131"));
}

void BWShareSuccess() { GameController::singleton()->onShareSuccess(); }
void BWSetActive(bool active, int32_t reason) { GameView::singleton()->setSailingActive(active, uint64_t(reason)); }
