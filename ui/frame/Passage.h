#pragma once

#include <cstdint>
#include <functional>
#include <optional>

// The way from one screen to the next: it gets dark, the loading picture stands while the next screen is built, and it
// gets light again. It runs by the clock of its owner; veil and loading picture only show it, and nobody who uses them,
// too, can stop it.
class Passage {
public:
    struct Steps {
        // What stands is exchanged for the next screen.
        std::function<void()> build;
        // The player sees it, and can touch it.
        std::function<void()> arrive;
    };

    // It holds the veil by this reason from the order until the next screen stands in the light.
    explicit Passage(uint64_t veilReason) : reason(veilReason) {}
    ~Passage();
    Passage(const Passage&) = delete;
    Passage& operator=(const Passage&) = delete;

    // Until the next screen is built, a newer order takes the place of the older one; afterwards it waits until that
    // one has arrived. Where nothing is to be seen it needn't get dark first.
    void begin(Steps steps, bool darkens = true);
    void update(float seconds);
    bool isUnderWay() const { return phase != Phase::None; }

private:
    enum class Phase : uint8_t { None, Darkening, Loading, Lightening };
    void enter(Phase next);

    const uint64_t reason;
    Phase phase = Phase::None;
    float time = 0;
    Steps steps;
    std::optional<Steps> next;
};
