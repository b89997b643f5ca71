/*
 * Plays the current story of StoryMgr, which is a list of step names beside separate lists of
 * sentences, effects and touch places. doStory takes one name and runs its handler. The chain goes
 * on when a message box, the fleet layer or a touch on the bright place calls doStory again, and
 * it rests at a pause, at the end or at a name it doesn't know. How far each list has been read is
 * kept in the story itself, so the view holds only the bright place and whether it stopped the
 * ship.
 */
#include "ui/logbook/StoryView.h"

#include <algorithm>
#include <iterator>

#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "platform/engine/Particles.h"
#include "platform/engine/Touch.h"
#include "script/StoryMgr.h"
#include "ui/frame/GameView.h"
#include "ui/toolkit/CurrentLayer.h"
#include "ui/toolkit/NeophyteLayer.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/TRMessageBox.h"

namespace {

// A sentence equal to this closes a dialog and isn't shown.
constexpr const char* endOfDialog = "BWDialog--over";
constexpr int storyZ = 50, effectZ = 1;

// The next entry of one of the story's lists; none behind its end.
template <class Entry>
const Entry* takeNext(const std::vector<Entry>& list, int32_t& index) {
    // A negative index counts as 0. With -1 the first entry is returned and the index becomes 1,
    // so the following call gets the second.
    index = std::max(index, 0);
    return elementAt(list, index++);
}

} // namespace

// The static reference keeps the view alive while shieldScreen has taken it off its parent.
StoryView* StoryView::singleton() {
    static const engine::Ref<StoryView> view = engine::make<StoryView>();
    return view.get();
}

StoryView::StoryView() {
    setTouchPriority(dialogPriority);
    setVisible(false);
}

void StoryView::startStory() {
    Story* story = StoryMgr::singleton()->getCurrentStory();
    if (!story || story->storyType != 1) return;
    story->stepIndex = 0;
    doStory();
}

void StoryView::leave() {
    shieldScreen(false);
    // Forgets the hold without setting her sailing again, unlike releaseShip.
    sailed = false;
}

void StoryView::doStory() {
    constexpr struct {
        std::string_view name;
        void (StoryView::*play)(Story&);
    } steps[] = {{"dialog", &StoryView::beginDialog},
                 {"showEffectAndShieldScreen", &StoryView::showPlace},
                 {"PAUSE", &StoryView::pause},
                 {"END", &StoryView::end},
                 {"showBeginnerFleet", &StoryView::showBeginnerFleet}};
    // Clears the last bright place before anything else, so the screen is freed even when there is
    // no further step.
    shieldScreen(false);
    Story* story = StoryMgr::singleton()->getCurrentStory();
    const std::string* name = story ? takeNext(story->steps, story->stepIndex) : nullptr;
    if (!name) return;
    const auto step = std::ranges::find_if(steps, [&](const auto& each) { return each.name == *name; });
    if (step != std::end(steps)) (this->*step->play)(*story);
}

// --- Sentences ---

void StoryView::beginDialog(Story& story) {
    // Only looks whether a sentence is there. The index stays put, so that continueDialog takes
    // this same sentence.
    if (!elementAt(story.scripts, std::max(story.scriptIndex, 0))) return;
    StoryMgr::singleton()->waiting = false;
    continueDialog();
}

// Each OK comes back here for the next sentence. With the sentences A, B, the end mark and C, it
// shows A, then B, then releases the ship and plays the next step. The index then stands at C,
// where the next dialog begins. Running out of sentences ends a dialog in the same way.
void StoryView::continueDialog() {
    Story* story = StoryMgr::singleton()->getCurrentStory();
    if (!story) return;
    const std::string* sentence = takeNext(story->scripts, story->scriptIndex);
    if (sentence && *sentence != endOfDialog) {
        holdShip();
        TRMessageBox::showOK(*sentence, {this, &StoryView::continueDialog});
        return;
    }
    releaseShip();
    doStory();
}

// Between the sentences she is held already.
void StoryView::holdShip() {
    const auto view = GameView::singleton();
    if (!view->isSailingActive(holds::shared)) return;
    // Reached only if this view is the one that stops her. A ship that already lay still leaves
    // the flag false, and releaseShip won't start her.
    sailed = true;
    view->setSailingActive(false, holds::shared);
}

void StoryView::releaseShip() {
    if (std::exchange(sailed, false)) GameView::singleton()->setSailingActive(true, holds::shared);
}

// --- A place that he shall touch ---

void StoryView::showPlace(Story& story) {
    StoryMgr::singleton()->waiting = false;
    // Remembered before takeNext moves the index on, because the position belongs to the effect of
    // the same number. The touch places are counted separately.
    const size_t number = size_t(std::max(story.effectIndex, 0));
    const std::string* effect = takeNext(story.effectNames, story.effectIndex);
    const engine::Rect* place = takeNext(story.touchRects, story.rectIndex);
    if (!effect || !place) return;
    bright = *place;
    darken();
    if (const engine::Point* spot = elementAt(story.effectPositions, int64_t(number))) placeEffect(*effect, *spot);
    shieldScreen(true);
}

// All but the bright place.
void StoryView::darken() {
    constexpr uint8_t half = 128;
    const engine::Size screen = BWRenderSize() / engine::pixelsPerUnit;
    const float right = bright.x + bright.width, top = bright.y + bright.height;
    for (const engine::Rect& part : {engine::Rect{0, 0, screen.width, bright.y},
                                     {0, top, screen.width, screen.height - top},
                                     {0, bright.y, bright.x, bright.height},
                                     {right, bright.y, screen.width - right, bright.height}}) {
        const auto shade =
            engine::make<engine::ColorLayer>(engine::black, half, engine::Size{part.width, part.height});
        shade->setPosition({part.x, part.y});
        addChild(shade);
    }
}

void StoryView::placeEffect(const std::string& name, engine::Point place) {
    using namespace engine::actions;
    // Another name, or particles that can't be created, leaves the place bright but without an
    // effect.
    if (name == "ps-beginner.plist") {
        const auto sparks = engine::Particles::create(name);
        if (!sparks) return;
        sparks->setPosition(place);
        sparks->setScale(0.8f);
        addChild(sparks, effectZ);
    } else if (name == "beginner.png") {
        const auto hand = placePicture(this, name, {}, effectZ);
        hand->setPosition(place + engine::Point{5, 45});
        hand->setScale(1.5f);
        hand->run(forever(jumpBy(2, {}, 25, 4)));
    }
}

void StoryView::shieldScreen(bool on) {
    if (on) {
        currentLayer()->addChild(engine::Ref<Node>(this), storyZ);
        show();
        return;
    }
    hide();
    removeFromParent();
    removeAllChildren();
}

bool StoryView::touchBegan(engine::Touch& touch) {
    const engine::Point finger = toNodeSpace(touch.location());
    // Worked out before doStory, which may set another bright place. A finger exactly on the edge
    // counts as outside.
    const bool isInside = finger.x > bright.x && finger.x < bright.x + bright.width && finger.y > bright.y &&
                          finger.y < bright.y + bright.height;
    if (isInside) doStory();
    // Claims a touch on the dark part, so it goes no further. A touch inside is let through to
    // what lies below.
    return !isInside;
}

// --- The other steps ---

void StoryView::pause(Story&) { StoryMgr::singleton()->waiting = true; }

void StoryView::end(Story& story) {
    // Counted before the manager clears. No further step is asked for, so the chain stops here.
    ++story.playCount;
    StoryMgr::singleton()->clear();
}

void StoryView::showBeginnerFleet(Story&) {
    StoryMgr::singleton()->waiting = false;
    NeophyteLayer::show(_NeophyteFleet, {this, &StoryView::doStory});
}
