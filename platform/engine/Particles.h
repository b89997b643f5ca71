#pragma once

#include <string_view>
#include <vector>

#include "platform/engine/Node.h"
#include "platform/engine/Renderer.h"

namespace engine {

// How a cloud of particles behaves; read once from a list file and shared by all clouds made from it.
class ParticleDefinition;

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
