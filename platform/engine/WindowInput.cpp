/*
 * Empties SDL's event queue and passes on to the director what the player did. Mouse and touches
 * share one path: down() gives the device a slot in touching, and the slot's index is the finger
 * number that the director hears. move(), up() and cancel() find the slot by device and ignore a
 * device that has none; the last two also free it.
 */
#include "platform/engine/WindowInput.h"

#include <SDL.h>

#include <algorithm>

#include "platform/engine/Director.h"
#include "platform/engine/Window.h"

namespace engine {

namespace {

// Shares touching with SDL's finger ids, so it must not equal one of them.
constexpr int64_t mouse = -1;

// A key that is held down repeats only where that helps: Escape would close one screen after another.
constexpr struct {
    SDL_Keycode key;
    void (*press)(Director&);
    bool repeats = false;
} keys[] = {
    {SDLK_ESCAPE, [](Director& director) { director.pressBack(); }},
    {SDLK_AC_BACK, [](Director& director) { director.pressBack(); }},
    {SDLK_BACKSPACE, [](Director& director) { director.deleteBackward(); }, true},
    {SDLK_RETURN, [](Director& director) { director.insertText("\n"); }},
    {SDLK_KP_ENTER, [](Director& director) { director.insertText("\n"); }},
};

} // namespace

void WindowInput::deliver() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) handle(event);
}

void WindowInput::down(int64_t device, Point point) {
    // Nothing stands on the black bars.
    if (!screenSize.box().contains(point)) return;
    // Its last lifting may have gone to another window.
    auto finger = std::find(touching.begin(), touching.end(), device);
    // A free slot is only the second choice: a device in two slots would be found in the first
    // alone, and the other would never be freed.
    if (finger == touching.end()) finger = std::find(touching.begin(), touching.end(), std::nullopt);
    // With all ten slots taken, a further finger goes unheard until one is lifted.
    if (finger == touching.end()) return;
    *finger = device;
    director.touchDown(int(finger - touching.begin()), point);
}

void WindowInput::move(int64_t device, Point point) {
    // There is no check for the black bars here, so a drag that began on the screen is followed
    // beyond its edge.
    const auto finger = std::find(touching.begin(), touching.end(), device);
    if (finger != touching.end()) director.touchMove(int(finger - touching.begin()), point);
}

void WindowInput::up(int64_t device, Point point) {
    const auto finger = std::find(touching.begin(), touching.end(), device);
    if (finger == touching.end()) return;
    // This empties the slot but leaves the iterator in place, so the number below is still the one
    // that down() gave.
    finger->reset();
    director.touchUp(int(finger - touching.begin()), point);
}

void WindowInput::cancel(int64_t device) {
    const auto finger = std::find(touching.begin(), touching.end(), device);
    if (finger == touching.end()) return;
    finger->reset();
    director.touchCancel(int(finger - touching.begin()));
}

void WindowInput::handle(const SDL_Event& event) {
    switch (event.type) {
    case SDL_QUIT: return director.quit();
    case SDL_WINDOWEVENT:
        // Another window hears where the button is lifted.
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) cancel(mouse);
        return;
    // SDL also tells of each touch as a mouse event, and of each mouse event as a touch.
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: {
        const auto& button = event.button;
        if (button.which == SDL_TOUCH_MOUSEID || button.button != SDL_BUTTON_LEFT) return;
        const Point point = window.toScreen(button.x, button.y);
        return event.type == SDL_MOUSEBUTTONDOWN ? down(mouse, point) : up(mouse, point);
    }
    case SDL_MOUSEMOTION:
        // While the mouse holds no slot, move() drops this, so hovering does not count as a touch.
        if (event.motion.which != SDL_TOUCH_MOUSEID) move(mouse, window.toScreen(event.motion.x, event.motion.y));
        return;
    case SDL_MOUSEWHEEL: {
        const auto& wheel = event.wheel;
        if (wheel.which == SDL_TOUCH_MOUSEID) return;
        // A flipped wheel reports the opposite sign: -1.5 becomes 1.5, and the director hears the
        // same direction with either setting.
        const float steps = wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -wheel.preciseY : wheel.preciseY;
        return director.turnWheel(window.toScreen(wheel.mouseX, wheel.mouseY), steps);
    }
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: {
        const auto& touch = event.tfinger;
        if (touch.touchId == SDL_MOUSE_TOUCHID) return;
        const Point point = window.toScreen(touch.x, touch.y);
        if (event.type == SDL_FINGERDOWN) return down(touch.fingerId, point);
        return event.type == SDL_FINGERUP ? up(touch.fingerId, point) : move(touch.fingerId, point);
    }
    // Typed characters come this way. Return and Backspace are not text to SDL and go through keys
    // instead.
    case SDL_TEXTINPUT: return director.insertText(event.text.text);
    case SDL_KEYDOWN:
        for (const auto& key : keys) {
            if (key.key == event.key.keysym.sym && (key.repeats || !event.key.repeat)) key.press(director);
        }
        return;
    }
}

} // namespace engine
