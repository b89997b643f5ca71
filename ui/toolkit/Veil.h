#pragma once

#include <cstdint>
#include <vector>

#include "platform/engine/Sprite.h"
#include "ui/toolkit/Ending.h"
#include "ui/toolkit/ViewLayer.h"

// Lies invisibly over all screens and takes every touch while the game waits for the server or for an effect. It
// also lends the screens three effects: a fade through black, a coloured flash, and the shade behind dialogs.
class Veil : public ViewLayer {
public:
    static Veil* singleton();
    static void cleanupSingleton();
    Veil();

    // Each holds the veil up until it is taken back itself, whoever else lowers it.
    enum Reason : uint64_t { Launch = 1, ScreenSwitch = 2, HouseSwitch = 4, Achievements = 8 };
    // Raised without a reason, the veil goes down as soon as anybody lowers it. That ends a fade and a flash; their
    // callbacks are not called.
    void setEnable(bool enable, uint64_t reasons = 0);

    // The screen comes into view, or goes dark; raise the veil first. A new fade replaces a running one with its
    // callback. The callback gets the object.
    void screenFadeInWithTime(float seconds, const engine::Callback& onEnd = nullptr,
                              const engine::Ref<engine::Object>& object = nullptr);
    void screenFadeOutWithTime(float seconds, const engine::Callback& onEnd = nullptr,
                               const engine::Ref<engine::Object>& object = nullptr);
    // Another picture covers the screen that went dark.
    void endFade();

    // A flash over the parent, or over everything when there is none. The callback comes after a second, or at once
    // when the player has switched effects off.
    void brightVeilWithParentAndColor(engine::Node* parent, int z, engine::Color color,
                                      const engine::Callback& onEnd = nullptr,
                                      const engine::Ref<engine::Object>& object = nullptr);

    // Darkens what lies beneath the parent's children of a higher z, or everything when there is no parent. There
    // is one shade: a dialog over a dialog takes it, and gives it back when it hides its own.
    void showBackVeilWithParent(engine::Node* parent, int z);
    void hideBackVeil(engine::Node* parent);

private:
    struct Shade {
        engine::Weak<engine::Node> parent;
        int z;
    };
    void fade(float seconds, uint8_t from, uint8_t to, const Ending& ending);
    void onFaded() { fadeEnd.call(); }
    void onFlashed() { flashEnd.call(); }
    void placeShade();
    void endEffects();

    uint64_t reasons = 0;
    Ending fadeEnd, flashEnd;
    engine::Ref<engine::ColorLayer> darkness;
    engine::Ref<engine::Sprite> flash, shade;
    // The last one has it.
    std::vector<Shade> shades;
};
