#include "ui/launch/MorningSea.h"

#include <cmath>
#include <numbers>

#include "ui/toolkit/EntitySprite.h"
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
constexpr Floating floating[] = {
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

// What shines, right in front of one of the layers. Rays grow and shrink between two sizes, first towards the one.
struct Light {
    const char* animation;
    Point place;
    int behind;
    float scale = 1, first = 0, second = 0;
};
constexpr Light lights[] = {
    {"sunshine.amt.plist", {190, 390}, 0, 9, 10, 5},
    {"sunshine2.amt.plist", {190, 390}, 0, 9, 5, 10},
    {"fluorescence.amt.plist", {190, 250}, 4},
};

} // namespace

MorningSea::MorningSea() {
    for (const Floating& layer : floating) {
        const auto carrier = engine::make<engine::Node>();
        for (float x = 0; x <= (layer.drift > 0 ? screenWidth : 0); x += screenWidth) {
            placePicture(carrier.get(), layer.picture, {x, 0});
        }
        addChild(carrier, int(layers.size()));
        layers.push_back(carrier);
    }
    addLights();
    update(0);
    scheduleUpdate();
}

void MorningSea::addLights() {
    using namespace engine::actions;
    for (const Light& light : lights) {
        const auto shine = placeNode(this, engine::make<EntitySprite>(), light.place, light.behind);
        shine->animations.addAnimationFromFile(light.animation, "play");
        shine->setAnimation("play");
        shine->setScale(light.scale);
        if (light.first > 0) shine->run(forever(sequence({scaleTo(3, light.first), scaleTo(3, light.second)})));
    }
}

std::vector<std::string> MorningSea::pictures() {
    std::vector<std::string> names;
    for (const Floating& layer : floating) names.push_back(layer.picture);
    return names;
}

void MorningSea::update(float seconds) {
    time += seconds;
    for (size_t i = 0; i < layers.size(); ++i) {
        const Floating& layer = floating[i];
        const engine::Size size = layers[i]->children().front()->contentSizeInPixels();
        const Point middle = layer.corner + Point{size.width, size.height} / 2;
        const float phase = time * 2 * std::numbers::pi_v<float> / layer.period;
        layers[i]->setPositionInPixels(
            middle - Point{std::fmod(time * layer.drift, screenWidth), -layer.heave * std::sin(phase)});
        layers[i]->setRotation(layer.roll * std::sin(phase + 1));
    }
}
