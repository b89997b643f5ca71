#pragma once

#include <memory>
#include <string_view>

#include "platform/engine/Node.h"
#include "platform/engine/ParticleDefinition.h"

namespace engine {

// A cloud of particles around the node: smoke, spray, sparks.
class Particles : public Node {
public:
    // No file: no particles, and no error.
    static Ref<Particles> create(std::string_view file);
    static Ref<ParticleDefinition> define(std::string_view file);
    static Ref<Particles> create(const Ref<ParticleDefinition>& definition);
    ~Particles() override;

    void setStartColor(Color color, uint8_t opacity = 255);
    void setPositionVariance(Point variance);
    void setBlend(const Blend& blend);
    void setRemovesWhenFinished(bool on);
    // Free ones stay where they were born in the parent's space, grouped ones move with the emitter.
    void setGrouped(bool on);
    // The living die out.
    void stop();
    void restart();
    // Emitting, or particles still live.
    bool isActive() const;

    void onEnter() override;
    void update(float seconds) override;
    void draw(Renderer& renderer) override;

private:
    explicit Particles(const Ref<ParticleDefinition>& definition);
    struct State;
    std::unique_ptr<State> state;
};

} // namespace engine
