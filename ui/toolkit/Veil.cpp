/*
 * Keeps one veil, which joins the current layer when raised and leaves it once it is lowered with
 * no reason left. Fade and flash work alike: each stores its ending, runs a sequence on its own
 * node, and lets a call in that sequence fire the ending. Lowering the veil clears the endings
 * along with the actions. The shade is kept apart from them: a list remembers which parents asked
 * for it, and the one sprite hangs on the last of them.
 */
#include "ui/toolkit/Veil.h"

#include "foundation/Global.h"
#include "platform/engine/Action.h"
#include "ui/toolkit/CurrentLayer.h"
#include "ui/toolkit/Place.h"
#include "foundation/Settings.h"

using namespace engine::actions;
using engine::Blend;
using engine::Callback;
using engine::Node;
using engine::Object;
using engine::Ref;

namespace {

// Holds the veil while it is off the stage, between two uses.
Ref<Veil> instance;
constexpr int veilZ = 100;
// Before everything else that takes touches.
constexpr int firstOfAll = -256;
constexpr engine::Color shadeColor{166, 166, 166};

} // namespace

Veil* Veil::singleton() {
    if (!instance) instance = engine::make<Veil>();
    return instance.get();
}

void Veil::cleanupSingleton() {
    if (instance) instance->removeFromParent();
    instance = nullptr;
}

Veil::Veil()
    : darkness(engine::make<engine::ColorLayer>()), flash(placePicture(this, "masker.png", {})),
      shade(placePicture(this, "masker.png", {480, 320})) {
    setTouchPriority(firstOfAll);
    addChild(darkness);
    flash->setAnchor({0, 0});
    flash->setScale(8 * g_scale);
    flash->setBlend({Blend::one, Blend::one});
    shade->setScale(8.1f * g_scale);
    shade->setColor(shadeColor);
    // Adds no colour of its own: what lies beneath is multiplied by one minus the picture's alpha.
    shade->setBlend({Blend::zero, Blend::oneMinusSourceAlpha});
    // The shade was just placed on the veil itself, with no entry in the list, so this also takes
    // it off.
    endEffects();
}

void Veil::setEnable(bool enable, uint64_t bits) {
    // With Launch and ScreenSwitch set, reasons is 3; taking back ScreenSwitch leaves 1 and the
    // veil stays. Lowering without bits changes nothing while a reason remains.
    reasons = enable ? reasons | bits : reasons & ~bits;
    if (enable) {
        // Raising it again leaves it where it already hangs.
        if (!parent()) currentLayer()->addChild(this, veilZ);
        setTouchEnabled(true);
    } else if (!reasons) {
        setTouchEnabled(false);
        removeFromParent();
        endEffects();
    }
}

void Veil::endEffects() {
    // Forgets the callbacks, and with them the objects they hold.
    fadeEnd = flashEnd = {};
    for (const Ref<Node>& effect : {Ref<Node>(darkness), Ref<Node>(flash)}) {
        effect->stopActions();
        effect->setVisible(false);
    }
    // Dialogs keep theirs: a box that tells what the server answered comes up before the veil goes down.
    hideBackVeil(this);
}

// --- The fade ---

void Veil::screenFadeInWithTime(float seconds, const Callback& onEnd, const Ref<Object>& object) {
    fade(seconds, 255, 0, {onEnd, object});
}

void Veil::screenFadeOutWithTime(float seconds, const Callback& onEnd, const Ref<Object>& object) {
    fade(seconds, 0, 255, {onEnd, object});
}

void Veil::endFade() {
    fadeEnd = {};
    darkness->stopActions();
    darkness->setVisible(false);
}

void Veil::fade(float seconds, uint8_t from, uint8_t to, const Ending& ending) {
    fadeEnd = ending;
    // Ends the sequence of a former fade, whose call would otherwise fire the new ending too
    // early.
    darkness->stopActions();
    darkness->setVisible(true);
    darkness->setOpacity(from);
    darkness->run(sequence({fadeTo(seconds, to), engine::actions::hide(), call({this, &Veil::onFaded})}));
}

// --- The flash ---

void Veil::brightVeilWithParentAndColor(Node* parent, int z, engine::Color color, const Callback& onEnd,
                                        const Ref<Object>& object) {
    // Stored before the check, since onFlashed() reads it even when no flash is drawn.
    flashEnd = {onEnd, object};
    if (!Settings::IsOpenEffect) return onFlashed();
    flash->stopActions();
    (parent ? parent : this)->addChild(flash, z);
    flash->setColor(color);
    flash->setVisible(true);
    flash->setOpacity(0);
    // The call first: one long frame may end both, and what has gone from the scene calls nobody.
    flash->run(sequence({wait(1), call({this, &Veil::onFlashed})}));
    // Lasts 1.5 seconds in all, so the callback comes while the last half second is still fading.
    flash->run(sequence({fadeTo(0.15f, 180), fadeTo(1.35f, 0), removeSelf()}));
}

// --- The shade behind dialogs ---

void Veil::showBackVeilWithParent(Node* parent, int z) {
    parent = parent ? parent : this;
    // A parent has one entry at most; asking again moves it to the end with its new z.
    std::erase_if(shades, [parent](const Shade& other) { return other.parent.lock() == parent; });
    shades.push_back({parent, z});
    placeShade();
    // After placeShade(), which stops the shade's actions and makes it fully opaque.
    shade->setOpacity(0);
    shade->run(fadeTo(0.4f, 255));
}

void Veil::hideBackVeil(Node* parent) {
    parent = parent ? parent : this;
    std::erase_if(shades, [parent](const Shade& other) { return other.parent.lock() == parent; });
    // Also drops dialogs that have died, left the stage or become invisible without taking back
    // their shade, so that it isn't handed to one of them.
    std::erase_if(shades, [](const Shade& other) {
        const Ref<Node> dialog = other.parent.lock();
        return !dialog || !dialog->isOnStage() || !dialog->isVisibleInTree();
    });
    // If another dialog has the shade, it stays there undisturbed.
    if (shade->parent() == parent) placeShade();
}

void Veil::placeShade() {
    shade->stopActions();
    shade->setVisible(!shades.empty());
    if (shades.empty()) return shade->removeFromParent();
    // The last parent is alive here: it has either just been added, or passed the check in
    // hideBackVeil().
    shades.back().parent.lock()->addChild(shade, shades.back().z);
    shade->setOpacity(255);
}
