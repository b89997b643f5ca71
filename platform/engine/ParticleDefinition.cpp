/*
 * Turns a particle list into a ParticleRecipe once, when the definition is constructed. Tables
 * pair a key with the field it fills, so one more plain number takes a new row and no new code.
 * Points and colours are spread over several keys, whose names are put together from a stem and an
 * ending. At the end the particle limit and the lifespan are forced into ranges that the emitter
 * can count and divide with.
 */
#include "platform/engine/ParticleDefinition.h"

#include <algorithm>

#include "platform/engine/Value.h"

namespace engine {

namespace {

constexpr float mostParticles = 10'000;

constexpr struct {
    const char* key;
    float ParticleRecipe::*field;
} numbers[] = {
    {"maxParticles", &ParticleRecipe::limit},
    {"duration", &ParticleRecipe::duration},
    {"particleLifespan", &ParticleRecipe::life},
    {"particleLifespanVariance", &ParticleRecipe::lifeVariance},
    {"angle", &ParticleRecipe::angle},
    {"angleVariance", &ParticleRecipe::angleVariance},
    {"speed", &ParticleRecipe::speed},
    {"speedVariance", &ParticleRecipe::speedVariance},
    {"startParticleSize", &ParticleRecipe::startSize},
    {"startParticleSizeVariance", &ParticleRecipe::startSizeVariance},
    {"finishParticleSize", &ParticleRecipe::finishSize},
    {"finishParticleSizeVariance", &ParticleRecipe::finishSizeVariance},
};

constexpr struct {
    const char* key;
    Point ParticleRecipe::*field;
} points[] = {{"sourcePositionVariance", &ParticleRecipe::positionVariance}, {"gravity", &ParticleRecipe::gravity}};

constexpr struct {
    const char* key;
    ParticleRecipe::Shade ParticleRecipe::*field;
} shades[] = {{"startColor", &ParticleRecipe::start},
              {"startColorVariance", &ParticleRecipe::startVariance},
              {"finishColor", &ParticleRecipe::finish}};
constexpr const char* channels[] = {"Red", "Green", "Blue", "Alpha"};

ParticleRecipe readRecipe(const Value& list) {
    ParticleRecipe recipe;
    for (const auto& number : numbers) {
        // A missing key leaves the default in place, so a list without a duration stays at -1,
        // endless.
        if (list.has(number.key)) recipe.*number.field = list[number.key].toFloat();
    }
    for (const auto& point : points) {
        const std::string key = point.key;
        // The point gravity comes from the keys gravityx and gravityy.
        recipe.*point.field = {list[key + "x"].toFloat(), list[key + "y"].toFloat()};
    }
    for (const auto& shade : shades) {
        // The channels stand in the order of a Shade: startColorGreen lands at index 1.
        for (size_t i = 0; i < std::size(channels); ++i) {
            (recipe.*shade.field)[i] = list[std::string(shade.key) + channels[i]].toFloat();
        }
    }
    if (list.has("blendFuncSource")) recipe.blend.source = list["blendFuncSource"].toUnsigned();
    if (list.has("blendFuncDestination")) recipe.blend.destination = list["blendFuncDestination"].toUnsigned();
    recipe.limit = std::clamp(recipe.limit, 0.0f, mostParticles);
    // The emitter divides by the lifespan, so 0 must not get through.
    recipe.life = std::max(recipe.life, 0.001f);
    recipe.picture = SpriteFrames::picture(list["textureFileName"].text());
    return recipe;
}

} // namespace

ParticleDefinition::ParticleDefinition(const Value& list) : recipe(readRecipe(list)) {}

} // namespace engine
