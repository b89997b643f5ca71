/*
 * Collects texts in a queue and turns them into nodes at the next update(). The lock guards only
 * the queue; the list of shown messages has none, so update() and clear() belong on one thread. An
 * update ages and removes the old messages before it shows the fresh ones, and each fresh one sets
 * the whole stack moving.
 */
#include "ui/toolkit/FloatMessageMgr.h"

#include <algorithm>
#include <utility>

#include "foundation/Global.h"
#include "platform/engine/Action.h"
#include "ui/toolkit/FrameBackground.h"
#include "ui/toolkit/CurrentLayer.h"
#include "ui/toolkit/RichLabel.h"

using engine::make;
using engine::Node;
using engine::Point;
using engine::Ref;

namespace {

constexpr int messageZ = 90;
constexpr float timeToFade = 4, timeToGo = 4.5f;
// Where they start, how far the newest rises, and how far they stay apart.
constexpr Point base{240, 240};
constexpr float rise = 16, gap = 10;
// Where the oldest ends while there is room for all, and where the newest begins at the lowest.
constexpr float ceiling = 314, lowest = 170;
// Around the text, in node units.
constexpr engine::Size margin{12, 3};

// The node is as large as the text alone, and the ground reaches beyond it by the margin. Stacking
// goes by the text, so of a gap of 10 the two grounds take 3 each and 4 stay free.
Ref<Node> makeMessage(const std::string& text) {
    const auto label = RichLabel::labelWithSize({320, 30}, BWFontBMPName(fonts::normal));
    label->setColor(BWForegroundColor(inks::cream));
    label->setAnchor({0, 0});
    label->setText(text);

    const auto message = make<Node>();
    const engine::Size size = label->contentSize();
    message->setAnchor({0.5f, 0.5f});
    message->setContentSize(size);
    const engine::Size whole{size.width + 2 * margin.width, size.height + 2 * margin.height};
    const auto ground = FrameBackground::dark(whole * engine::pixelsPerUnit);
    ground->setPosition({-margin.width, -margin.height});
    message->addChild(ground);
    message->addChild(label);
    return message;
}

} // namespace

FloatMessageMgr* FloatMessageMgr::singleton() {
    static FloatMessageMgr manager;
    return &manager;
}

void FloatMessageMgr::addMessage(const std::string& text) {
    const std::lock_guard hold(lock);
    waiting.push_back(text);
}

void FloatMessageMgr::update(float seconds) {
    for (Message& message : shown) {
        message.age += seconds;
        if (message.age < timeToFade) continue;
        // Falls from 255 to 0 within the half second between the two times: at an age of 4.25 it
        // is 127.5. After a long frame it can be negative, which the lower limit catches before
        // the cast.
        const float opacity = 255 - (message.age - timeToFade) * 510;
        for (const auto& part : message.node->children()) part->setOpacity(uint8_t(std::max(opacity, 0.0f)));
    }
    std::erase_if(shown, [](const Message& message) {
        if (message.age >= timeToGo) message.node->removeFromParent();
        return message.age >= timeToGo;
    });

    std::vector<std::string> fresh;
    {
        // The queue is swapped out under the lock and shown after it, so a thread that adds a
        // message waits only for the swap.
        const std::lock_guard hold(lock);
        fresh.swap(waiting);
    }
    for (const std::string& text : fresh) show(text);
}

void FloatMessageMgr::show(const std::string& text) {
    const auto message = makeMessage(text);
    message->setPosition(base);
    currentLayer()->addChild(message, messageZ);
    // In front, since moveMBUp() takes the first one as the newest and needs at least one.
    shown.insert(shown.begin(), {message});
    moveMBUp();
}

void FloatMessageMgr::moveMBUp() {
    using namespace engine::actions;
    // Begins one gap short, as there is one gap fewer than messages: two with a height of 30 give
    // -10 + 40 + 40 = 70.
    float together = -gap;
    for (const Message& message : shown) together += message.node->contentSize().height + gap;
    const float usual = base.y + rise - shown.front().node->contentSize().height / 2;
    // The lower edge of the newest. One message with a height of 20 gets 246, so its middle rises
    // from 240 to 256. Five of them take 140, and the edge sinks to 314 - 140 = 174, which keeps
    // the top at the ceiling. From six on it stays at 170, and the stack grows beyond the ceiling.
    Point edge{base.x, std::min(usual, std::max(lowest, ceiling - together))};
    for (const Message& message : shown) {
        const float height = message.node->contentSize().height;
        // An earlier move may still be running, and would pull the message to its old goal.
        message.node->stopActions();
        message.node->run(ease(engine::Ease::ExponentialOut, moveTo(0.4f, edge + Point{0, height / 2})));
        edge.y += height + gap;
    }
}

void FloatMessageMgr::clear() {
    for (const Message& message : shown) message.node->removeFromParent();
    shown.clear();
    const std::lock_guard hold(lock);
    waiting.clear();
}
