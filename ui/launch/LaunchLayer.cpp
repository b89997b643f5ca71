#include "ui/launch/LaunchLayer.h"

#include <cmath>
#include <numbers>

#include "controller/GameController.h"
#include "foundation/Global.h"
#include "ui/toolkit/Place.h"

using engine::Point;

namespace {

// A layer of the picture: its lower left corner, its way and its speed, in layout pixels and seconds.
struct Floating {
    const char* picture;
    Point corner;
    // How far it heaves, how far it rolls in degrees, and how long that takes.
    float heave = 0, roll = 0, period = 1;
    // To the left; such layers repeat without end.
    float drift = 0;
};
constexpr Floating layers[] = {
    {"start-sky.jpg", {0, 0}},
    {"start-clouds.png", {0, 400}, 0, 0, 1, 6},
    {"start-coast.png", {560, 286}},
    {"start-sea-far.png", {0, 130}, 2, 0, 7.1f, 8},
    {"start-glitter.png", {-20, 110}, 3, 0, 3.7f},
    {"start-ship.png", {270, 104}, 7, 1.8f, 5.2f},
    {"start-sea-middle.png", {0, 0}, 4, 0, 5.9f, 18},
    {"start-sea-near.png", {0, -40}, 7, 0, 4.9f, 34},
    {"start-title.png", {160, 438}},
};
constexpr float screenWidth = 960;
// How long an answer may take.
constexpr float patience = 8;

} // namespace

LaunchLayer::LaunchLayer() {
    addSea();
    addTexts();
    scheduleUpdate();
    hear({ObserverKind::PlaydeckLoginComplete, ObserverKind::NeedUpdate, ObserverKind::BeginLoadRecord});
}

std::vector<std::string> LaunchLayer::pictures() {
    std::vector<std::string> names;
    for (const Floating& layer : layers) names.push_back(layer.picture);
    return names;
}

void LaunchLayer::addSea() {
    for (const Floating& layer : layers) {
        const auto carrier = engine::make<engine::Node>();
        for (float x = 0; x <= (layer.drift > 0 ? screenWidth : 0); x += screenWidth) {
            placePicture(carrier.get(), layer.picture, {x, 0});
        }
        addChild(carrier);
        sea.push_back(carrier);
    }
    update(0);
}

void LaunchLayer::update(float seconds) {
    time += seconds;
    for (size_t i = 0; i < sea.size(); ++i) {
        const Floating& layer = layers[i];
        const engine::Size size = sea[i]->children().front()->contentSizeInPixels();
        const Point middle = layer.corner + Point{size.width, size.height} / 2;
        const float phase = time * 2 * std::numbers::pi_v<float> / layer.period;
        sea[i]->setPositionInPixels(
            middle - Point{std::fmod(time * layer.drift, screenWidth), -layer.heave * std::sin(phase)});
        sea[i]->setRotation(layer.roll * std::sin(phase + 1));
    }
}

void LaunchLayer::addTexts() {
    addChild(engine::make<engine::ColorLayer>(engine::Color{9, 40, 60}, 150, engine::Size{480, 22}));
    answer = placeText(this, "", {20, 22}, 1, 0, Align::Left);
    placeText(this, BWAppVersion(), {940, 22}, 0, 0, Align::Right);
    placeButton(placeMenu(this), "common-button-bg-2.png", {860, 84}, {this, &LaunchLayer::hail},
                BWLocalizedString("LAUNCH_HAIL"));
}

void LaunchLayer::hail() {
    say(BWLocalizedString("LAUNCH_ASKING"));
    GameController::singleton()->sendAppVersion();
    unschedule({this, &LaunchLayer::onSilence});
    scheduleOnce({this, &LaunchLayer::onSilence}, patience);
}

void LaunchLayer::onSilence() { say(BWLocalizedString("LAUNCH_SILENT")); }

void LaunchLayer::say(const std::string& text) { answer->setText(text); }

void LaunchLayer::eventPlaydeckLoginComplete(bool) { hail(); }

void LaunchLayer::eventDealNeedUpdate(const _updataInfo& update) {
    unschedule({this, &LaunchLayer::onSilence});
    say(BWLocalizedString(update.upgrade == 1 ? "LAUNCH_UPDATE" : "LAUNCH_REQUIRED"));
}

void LaunchLayer::eventBeginLoadRecord() {
    unschedule({this, &LaunchLayer::onSilence});
    const GameController* controller = GameController::singleton();
    const std::tm now = BWLocalTime(controller->getServerTime());
    say(StringWithFormat(BWLocalizedString("LAUNCH_WELCOME"), StringWithFormat("%d:%02d", now.tm_hour, now.tm_min),
                         controller->getPlayerRoleID()));
}
