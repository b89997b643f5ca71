/*
 * Keeps a sprite on the water for each sea event, by its slot, and plays out a meeting with one.
 * The constructor shows the events that exist already, and later ones come and go through the two
 * event methods. A meeting runs in steps: meet holds the ship and starts a veil, onEventOccur
 * settles the event, and onEventSureClick follows the message if there is one. The members met and
 * outcome carry the state between these steps.
 */
#include "ui/sea/SeaMarks.h"

#include "controller/SeaCommands.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "foundation/SoundManager.h"
#include "platform/engine/Particles.h"
#include "script/ScriptMgr.h"
#include "ui/sea/Sailing.h"
#include "ui/sea/SeaPlace.h"
#include "ui/sea/Sparks.h"
#include "ui/toolkit/TRMessageBox.h"
#include "ui/toolkit/Veil.h"

namespace {

// The mark's position is its middle, so the corner lies half the size away.
bool isIn(const EntitySprite& mark, engine::Point ship) {
    const engine::Size size = mark.contentSizeInPixels();
    const engine::Point corner = mark.positionInPixels() - engine::Point{size.width, size.height} / 2;
    return engine::Rect{corner.x, corner.y, size.width, size.height}.contains(ship);
}

} // namespace

SeaMarks::SeaMarks() {
    hear({ObserverKind::Sail});
    const int32_t count = seaDesk().numOfSeaEvents();
    for (int32_t slot = 0; slot < count; ++slot) SeaMarks::eventAddSeaEvent(slot);
}

void SeaMarks::eventAddSeaEvent(int32_t slot) {
    const SeaEvent event = seaDesk().gameSeaEventAtIndex(slot);
    // Slots can be empty, and a slot that has its mark keeps it.
    if (event.type == _SeaEventNone || marks.contains(slot)) return;
    // Those of the stories are smaller.
    engine::SpriteFrames::load(event.scripted ? "sailevent-s.plist" : "sailevent.plist");
    const auto mark = engine::make<EntitySprite>();
    mark->animations.addAnimationFromFile(
        StringWithFormat(event.scripted ? "sea-event-s-%02d-0.amt.plist" : "sea-event-%02d-0.amt.plist",
                         int32_t(event.type)),
        "play");
    mark->setAppointSpriteFrame("play", 0);
    mark->setAnimation("play");
    mark->setScale(seaScale * g_scale);
    placeOnSea(*mark, event.position, seaDesk().getCurMapSize().height);
    addChild(marks[slot] = mark);
    // The glitter is optional. As a child it goes when its mark is removed.
    if (const auto glitter =
            engine::Particles::create(StringWithFormat("ps-sailevent-%02d.plist", int32_t(event.type)))) {
        const engine::Size size = mark->contentSize();
        glitter->setPosition({size.width / 2, size.height / 2});
        mark->addChild(glitter);
    }
}

void SeaMarks::eventRemoveSeaEvent(int32_t slot) {
    const auto mark = marks.find(slot);
    // A slot without a mark is passed over, so the meeting can call this even if the mark has gone
    // already.
    if (mark == marks.end()) return;
    mark->second->removeFromParent();
    marks.erase(mark);
}

void SeaMarks::meet(engine::Point ship) {
    for (const auto& [slot, mark] : marks) {
        if (!isIn(*mark, ship)) continue;
        // Slots are tried in ascending order, and the first mark that the ship touches ends the
        // search.
        met = slot;
        holdShip();
        SoundManager::singleton()->SoundPlay("sd-tone-02.wav");
        return Veil::singleton()->brightVeilWithParentAndColor(parent(), 100, signals::yellow,
                                                               {this, &SeaMarks::onEventOccur});
    }
}

void SeaMarks::onEventOccur() {
    const SeaEvent event = seaDesk().gameSeaEventAtIndex(met);
    if (event.type == _SeaEventCastaway) ScriptMgr::singleton()->addRescueTally();
    // A story that takes the event over leaves the ship held and the mark in its place. The
    // castaway has been counted before that, so he counts in either case.
    if (ScriptMgr::singleton()->onOccurSeaEvent(event.tag)) return;
    outcome = seaDesk().occurSeaEvent(met);
    // With nothing to tell there is no click to wait for, so the mark goes and the ship sails on
    // at once.
    if (!outcome.text.empty() && outcome.text != "NULL")
        return void(TRMessageBox::showOK(outcome.text, {this, &SeaMarks::onEventSureClick}));
    eventRemoveSeaEvent(met);
    sailOn();
}

void SeaMarks::onEventSureClick() {
    const bool isLoss = outcome.mood == SeaEventOutcome::loss;
    // The sparks need the mark's place, so they come before its removal.
    if (const auto mark = marks.find(met); mark != marks.end())
        sparkle(parent(), mark->second->positionInPixels(), isLoss);
    eventRemoveSeaEvent(met);
    SoundManager::singleton()->SoundPlay(isLoss ? "sd-tone-01.wav" : "sd-tone-00.wav");
    if (outcome.amount > 0)
        GameView::singleton()->obtainItemEffect(outcome.award, outcome.id, outcome.amount, false, false);
    sailOn();
}
