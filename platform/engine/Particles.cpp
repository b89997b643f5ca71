/*
 * Runs a cloud of particles inside one node. The recipe is copied into the node's state, and
 * entering the scene schedules the updates. An update first ages and moves the living, then adds
 * the newborn that are due while the cloud emits. Drawing blends size and colour by the share of
 * life gone and hands four corners per particle to the renderer. Speeds and places are counted in
 * pixels and turn into units only at drawing.
 */
#include "platform/engine/Particles.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "platform/engine/Files.h"
#include "platform/engine/PropertyList.h"
#include "platform/engine/Random.h"

namespace engine {

namespace {

// random32() over 2^31, less 1, runs from -1 to 1, so 90 with a variance of 10 gives 80 to 100.
// Without a variance no random number is drawn.
float varied(float value, float variance) {
    return variance == 0 ? value : value + variance * (float(random32()) / 0x80000000u - 1);
}

uint8_t toByte(float share) { return uint8_t(std::lround(std::clamp(share, 0.0f, 1.0f) * 255)); }

struct Particle {
    Point born; // where the emitter stood in its parent
    Point place, velocity;
    float age = 0, life = 0, startSize = 0, finishSize = 0;
    ParticleRecipe::Shade start{};
};

} // namespace

struct Particles::State {
    ParticleRecipe recipe;
    std::vector<Particle> living;
    std::vector<Renderer::Corner> corners;
    float age = 0, due = 0;
    bool emitting = true, grouped = false, removesWhenFinished = false;

    void emit(float seconds, Point emitter);
    void grow(float seconds);
};

// --- Making ---

Ref<ParticleDefinition> Particles::define(std::string_view file) {
    // Asked first, because PropertyList::read would log a missing file.
    if (!Files::exists(file)) return nullptr;
    const auto list = PropertyList::read(file);
    return list ? make<ParticleDefinition>(*list) : nullptr;
}

Ref<Particles> Particles::create(std::string_view file) { return create(define(file)); }

Ref<Particles> Particles::create(const Ref<ParticleDefinition>& definition) {
    return definition ? Ref<Particles>::adopt(new Particles(definition)) : nullptr;
}

Particles::Particles(const Ref<ParticleDefinition>& definition) : state(std::make_unique<State>()) {
    // A copy, so that the setters below change this cloud and not the shared definition.
    state->recipe = definition->recipe;
}

Particles::~Particles() = default;

void Particles::setStartColor(Color color, uint8_t opacity) {
    state->recipe.start = {color.red / 255.0f, color.green / 255.0f, color.blue / 255.0f, opacity / 255.0f};
}

void Particles::setPositionVariance(Point variance) { state->recipe.positionVariance = variance * pixelsPerUnit; }
void Particles::setBlend(const Blend& blend) { state->recipe.blend = blend; }
void Particles::setRemovesWhenFinished(bool on) { state->removesWhenFinished = on; }
void Particles::setGrouped(bool on) { state->grouped = on; }
void Particles::stop() { state->emitting = false; }

void Particles::restart() {
    state->living.clear();
    state->age = state->due = 0;
    state->emitting = true;
}

bool Particles::isActive() const { return state->emitting || !state->living.empty(); }

// --- Living ---

void Particles::State::emit(float seconds, Point emitter) {
    // Only what is left of the duration counts: at age 0.9 of 1 second, a step of 0.2 emits for
    // 0.1.
    if (recipe.duration >= 0) seconds = std::min(seconds, recipe.duration - age);
    age += seconds;
    if (recipe.duration >= 0 && age >= recipe.duration) emitting = false;
    // After a long pause no more are due than there is room for.
    due = std::min(due + seconds * recipe.limit / recipe.life, recipe.limit);
    // A limit of 100 and a life of 2 seconds owe 50 a second, so 0.03 seconds owe 1.5: one is born
    // and 0.5 waits for the next step.
    for (; due >= 1; --due) {
        // A full cloud uses up what is due instead of saving it, so no burst follows when room
        // comes.
        if (living.size() >= size_t(recipe.limit)) continue;
        const float angle = varied(recipe.angle, recipe.angleVariance) * std::numbers::pi_v<float> / 180;
        const float speed = varied(recipe.speed, recipe.speedVariance);
        Particle born{emitter,
                      {varied(0, recipe.positionVariance.x), varied(0, recipe.positionVariance.y)},
                      Point{std::cos(angle), std::sin(angle)} * speed,
                      0,
                      std::max(0.001f, varied(recipe.life, recipe.lifeVariance)),
                      std::max(0.0f, varied(recipe.startSize, recipe.startSizeVariance)),
                      std::max(0.0f, varied(recipe.finishSize, recipe.finishSizeVariance)),
                      recipe.start};
        for (size_t i = 0; i < born.start.size(); ++i) {
            born.start[i] = varied(born.start[i], recipe.startVariance[i]);
        }
        living.push_back(born);
    }
}

void Particles::State::grow(float seconds) {
    for (Particle& particle : living) {
        particle.age += seconds;
        particle.velocity += recipe.gravity * seconds;
        particle.place += particle.velocity * seconds;
    }
    // Keeps age below life, so the share in draw() stays under 1.
    std::erase_if(living, [](const Particle& particle) { return particle.age >= particle.life; });
}

void Particles::onEnter() {
    Node::onEnter();
    scheduleUpdate();
}

void Particles::update(float seconds) {
    // Growing comes first, so that the newborn don't age by a step they weren't there for.
    state->grow(seconds);
    if (state->emitting) state->emit(seconds, {toParent().x0, toParent().y0});
    if (!isActive() && state->removesWhenFinished) removeFromParent();
}

void Particles::draw(Renderer& renderer) {
    const ParticleRecipe& recipe = state->recipe;
    Transform turn = toParent();
    const Point emitter{turn.x0, turn.y0};
    // Particle places are relative to the emitter already, so only turn and scale are undone
    // below.
    turn.x0 = turn.y0 = 0;
    if (!recipe.picture || !turn.canInvert()) return;
    const Transform fromParent = turn.inverted();
    state->corners.clear();
    for (const Particle& particle : state->living) {
        const float share = particle.age / particle.life;
        const auto mixed = [share](float start, float finish) { return start + (finish - start) * share; };
        // Born at x 100 in the parent and drawn with the emitter at 130, a free particle is
        // shifted by -30 when nothing turns or scales, and so stays put in the parent.
        const Point trail = state->grouped ? Point() : fromParent(particle.born - emitter);
        const Point place = particle.place / pixelsPerUnit + trail;
        const float half = mixed(particle.startSize, particle.finishSize) / pixelsPerUnit / 2;
        uint8_t shade[4];
        for (size_t i = 0; i < 4; ++i) shade[i] = toByte(mixed(particle.start[i], recipe.finish[i]));
        const uint8_t seen = uint8_t(shade[3] * opacity() / 255);
        for (const Point corner : {Point{-half, -half}, {half, -half}, {-half, half}, {half, half}}) {
            state->corners.push_back({place + corner, shade[0], shade[1], shade[2], seen});
        }
    }
    // Colour and opacity are in the corners already, so the quads get plain white and 255.
    renderer.drawQuads({recipe.picture->texture.get(), white, 255, recipe.blend, false}, recipe.picture->part,
                       state->corners);
}

} // namespace engine
