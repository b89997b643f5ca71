/*
 * Builds message boxes and the waiting wheel as nodes on top of the running scene. The public
 * calls only post their work to the main thread, so the nodes and the two variables that remember
 * them are touched there alone. Both remember by weak reference: the scene owns what is shown, and
 * a box or wheel that went away with its scene counts as closed. A pressed button or the back key
 * takes the box away and then runs the answer that belongs to it.
 */
#include "platform/desktop/Dialogs.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "foundation/Global.h"
#include "platform/engine/Action.h"
#include "platform/engine/Director.h"
#include "platform/engine/Label.h"
#include "platform/engine/Layer.h"
#include "platform/engine/Log.h"
#include "platform/engine/MainThread.h"
#include "platform/engine/Sprite.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/Place.h"

using engine::Node;
using engine::Ref;

namespace {

// In front of everything that the game shows, the waiting wheel too, and asked first about touches.
constexpr int front = 1'000'000;
// In layout pixels: the text's width, and the room above it for the title and below it for the button.
constexpr float textWidth = 416, headRoom = 98, footRoom = 112;
// From one button to the next.
constexpr float buttonStep = 200;

// Covers the game while it is open: it claims each touch and turn of the wheel that its buttons
// have not taken.
class DialogLayer : public engine::ColorLayer {
public:
    DialogLayer(const std::string& title, const std::string& text, const std::vector<Dialogs::Answer>& answers)
        : ColorLayer(engine::black, 110), answers(answers) {
        setTouchEnabled(true);
        setTouchPriority(-front);
        setBackKeyEnabled(true);

        const auto body = engine::make<engine::SystemLabel>(
            text, BWDefaultFontName(), BWDefaultFontSize(sizes::normal),
            engine::Size{textWidth, 0} / engine::pixelsPerUnit, engine::SystemLabel::Align::Center);
        // The frame grows with the text, which is then centred between the two rooms. A text 100
        // high asks for a frame of 98 + 100 + 112 = 310; its middle lies at (112 + 310 - 98) / 2 =
        // 162, so it reaches from 112 to 212.
        const auto frame =
            DialogBackground::dialogWithHeight(headRoom + body->contentSizeInPixels().height + footRoom);
        addChild(frame);
        const engine::Size size = frame->contentSizeInPixels();
        const float middle = size.width / 2;
        placeText(frame.get(), title, {middle, size.height - 60}, fonts::large, inks::dark);
        body->setPositionInPixels({middle, (footRoom + size.height - headRoom) / 2});
        body->setColor(BWForegroundColor(inks::dark));
        frame->addChild(body);
        // One lower than the layer's own priority, so that the buttons are asked before the layer
        // claims the touch.
        const auto menu = placeMenu(frame.get(), -front - 1);
        // Centres the row: a single button stands in the middle, two stand 100 to the left and
        // right of it.
        const float first = middle - buttonStep * float(answers.size() - 1) / 2;
        for (size_t i = 0; i < answers.size(); ++i) {
            const char* const picture = i + 1 < answers.size() ? "agree-button.png" : "common-button-bg-2.png";
            // The tag carries the answer's index to onPress().
            placeButton(menu, picture, {first + buttonStep * float(i), 62}, {this, &DialogLayer::onPress},
                        answers[i].caption)
                ->setTag(int64_t(i));
        }
    }

    bool touchBegan(engine::Touch&) override { return true; }
    bool wheelTurned(engine::Point, float) override { return true; }
    // Once an answer has been taken the list is empty, and size() - 1 wraps to the largest number,
    // which close() turns away.
    void onBackKey() override { close(answers.size() - 1); }

private:
    void onPress(Button* button) { close(size_t(button->tag())); }
    void close(size_t answer) {
        removeFromParent();
        // Two presses may come in one frame.
        const auto once = std::exchange(answers, {});
        if (answer < once.size() && once[answer].chosen) once[answer].chosen();
    }

    std::vector<Dialogs::Answer> answers;
};

struct OpenBox {
    std::string title, text;
    engine::Weak<DialogLayer> layer;
};
std::vector<OpenBox> boxes;
engine::Weak<Node> waiting;

} // namespace

void Dialogs::showBox(const std::string& title, const std::string& text, const std::vector<Answer>& answers) {
    engine::log("%s: %s", title.c_str(), text.c_str());
    // Copies the texts and answers, for the caller's may be gone when the main thread gets here.
    engine::MainThread::post([=] {
        // Closed boxes go first, or the same message could not be shown a second time. A layer
        // without a parent is off the screen even if something still holds it.
        std::erase_if(boxes, [](const OpenBox& box) {
            const auto layer = box.layer.lock();
            return !layer || !layer->parent();
        });
        const bool isOpen =
            std::ranges::any_of(boxes, [&](const OpenBox& box) { return box.title == title && box.text == text; });
        Node* scene = engine::Director::singleton().scene();
        if (isOpen || !scene) return;
        const auto layer = engine::make<DialogLayer>(title, text, answers);
        boxes.push_back({title, text, layer});
        scene->addChild(layer, front);
    });
}

// Calls are not counted: a second "on" leaves the one wheel as it is, and a single "off" takes it
// away.
void Dialogs::showProgress(bool on) {
    engine::MainThread::post([on] {
        const Ref<Node> shown = waiting.lock();
        if (!on && shown) shown->removeFromParent();
        Node* scene = engine::Director::singleton().scene();
        if (!on || !scene || (shown && shown->parent())) return;
        const Ref<Node> wheel = engine::Sprite::create("waiting-wheel.png");
        if (!wheel) return;
        // Above what counts the seconds in the middle of the screen.
        wheel->setPositionInPixels({480, 410});
        wheel->run(engine::actions::forever(engine::actions::rotateBy(4, 360)));
        // One below the boxes, so that a message covers the wheel.
        scene->addChild(wheel, front - 1);
        waiting = wheel;
    });
}

void Dialogs::closeWindow() {
    engine::MainThread::post([] { engine::Director::singleton().quit(); });
}
