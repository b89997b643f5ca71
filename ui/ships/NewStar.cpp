/*
 * Plays a short effect that the constructor sets going as a whole. The pieces do not signal to one
 * another; they keep together by their durations alone, so a change to one wait has to be matched
 * in the others. The flashes and the words appear at 0.4 seconds, just when the light has opened
 * fully.
 */
#include "ui/ships/NewStar.h"

#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "platform/engine/Action.h"
#include "platform/engine/Particles.h"
#include "ui/toolkit/Place.h"

using namespace engine::actions;

namespace {

constexpr engine::Point middle{480, 320};

// A star of light that grows, turns and fades.
void addFlash(engine::Node* on, float size, float turn) {
    const auto flash = placePicture(on, "strengthen-effect-flash-00.png", middle, 2);
    flash->setVisible(false);
    // The three sequences run side by side and end together: 0.4 + 0.2 + 0.4 makes one second, and
    // so does 0.4 + 0.6 for the turn and the fade.
    flash->run(sequence({wait(0.4f), show(), scaleTo(0.2f, size), scaleTo(0.4f, 1), removeSelf()}));
    flash->run(sequence({wait(0.4f), rotateBy(0.6f, turn)}));
    flash->run(sequence({wait(0.4f), fadeOut(0.6f)}));
}

void addSparks(engine::Node* on, engine::Point from, engine::Point to) {
    const auto sparks = engine::Particles::create("strengthen-effect-01.plist");
    if (!sparks) return;
    placeNode(on, sparks, from, 1);
    // The start goes to placeNode as it is, but moveTo wants units, hence the division.
    sparks->run(sequence({moveTo(0.3f, to / engine::pixelsPerUnit), removeSelf()}));
}

} // namespace

NewStar::NewStar() {
    SoundManager::singleton()->SoundPlay("sd-strengthen-00.wav");
    const auto dark = engine::make<engine::ColorLayer>(engine::black, 0);
    dark->run(sequence({fadeTo(0.4f, 128), wait(2.1f), fadeTo(0.5f, 0)}));
    addChild(dark);
    const auto light = engine::make<engine::ColorLayer>(engine::white);
    light->setScale(1, 0);
    // Opens from no height to a thin line and then at once to the full height, done at 0.2 + 0.19
    // + 0.01 = 0.4 seconds.
    light->run(sequence({wait(0.2f), scaleTo(0.19f, 1, 0.03f), scaleTo(0.01f, 1), fadeOut(1.3f)}));
    addChild(light, 1);
    addFlash(this, 8, 360);
    addFlash(this, 3, -360);

    const auto words = placePicture(this, BWLocalizedStringNeedPrefix("strengthen-effect-image-00.png"), middle, 3);
    words->setVisible(false);
    words->setScale(0.2f, 3);
    words->run(sequence({wait(0.4f), show(), scaleTo(0.2f, 1.2f, 0.4f), scaleTo(0.1f, 0.5f, 1.2f),
                         scaleTo(0.05f, 1.2f, 0.8f), scaleTo(0.05f, 1.1f, 1.1f), wait(1.7f), fadeOut(0.5f)}));
    words->run(sequence({wait(0.4f), moveBy(2.6f, {0, 10})}));
    addSparks(this, {0, 320}, {580, 330});
    addSparks(this, {960, 320}, {380, 330});
    if (const auto glow = engine::Particles::create("strengthen-effect-00.plist")) placeNode(this, glow, middle, 2);
    // The darkness ends at 0.4 + 2.1 + 0.5 = 3 seconds and the words at 3 too, so neither is cut
    // short.
    run(sequence({wait(3.4f), removeSelf()}));
}
