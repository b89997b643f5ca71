#include "platform/desktop/Dialogs.h"

#include <SDL2/SDL_events.h>

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "foundation/Global.h"
#include "platform/engine/Action.h"
#include "platform/engine/Director.h"
#include "platform/engine/Label.h"
#include "platform/engine/Layer.h"
#include "platform/engine/Log.h"
#include "platform/engine/MainThread.h"
#include "platform/engine/Menu.h"
#include "platform/engine/Sprite.h"

using engine::Node;
using engine::Ref;

namespace {

// In front of everything that the game shows, and asked first about touches.
constexpr int front = 1'000'000;
// In layout pixels, as the pictures are.
constexpr float width = 520, capHeight = 100, tileHeight = 28, margin = 52;
// Above the text stands the title, below it the button.
constexpr float headRoom = 98, footRoom = 112;

class DialogLayer : public engine::ColorLayer {
public:
    DialogLayer(const std::string& title, const std::string& text, const std::string& button,
                std::function<void()> closed)
        : ColorLayer(engine::black, 110), closed(std::move(closed)) {
        setTouchEnabled(true);
        setTouchPriority(-front);
        setBackKeyEnabled(true);

        const auto body = engine::make<engine::SystemLabel>(
            text, BWDefaultFontName(), BWDefaultFontSize(0),
            engine::Size{(width - 2 * margin) / 2, 0}, engine::SystemLabel::Align::Center);
        const float textHeight = body->contentSizeInPixels().height;
        const float missing = headRoom + textHeight + footRoom - 2 * capHeight;
        const int tiles = std::max(1, int(std::ceil(missing / tileHeight)));
        const float height = 2 * capHeight + tiles * tileHeight;
        const float left = (960 - width) / 2, bottom = (640 - height) / 2;

        const auto piece = [&](const char* name, float y) {
            const auto sprite = engine::Sprite::create(name);
            if (!sprite) return;
            sprite->setAnchor({0, 0});
            sprite->setPositionInPixels({left, bottom + y});
            addChild(sprite);
        };
        piece("dialog-bottom.png", 0);
        for (int i = 0; i < tiles; ++i) piece("dialog-middle.png", capHeight + i * tileHeight);
        piece("dialog-top.png", height - capHeight);

        const auto heading = engine::make<engine::BitmapLabel>(title, BWFontBMPName(2));
        heading->setPositionInPixels({480, bottom + height - 60});
        heading->setColor(BWForegroundColor(3));
        addChild(heading);
        body->setPositionInPixels({480, bottom + height - headRoom - textHeight / 2});
        body->setColor(BWForegroundColor(3));
        addChild(body);

        const auto item = engine::MenuItem::create("common-button-bg-2.png", "common-button-bg-2-pressed.png", "",
                                                   {this, &DialogLayer::close});
        const auto caption = engine::make<engine::BitmapLabel>(button, BWFontBMPName(4));
        caption->setPosition({item->contentSize().width / 2, item->contentSize().height / 2});
        item->addChild(caption);
        const auto menu = engine::make<engine::Menu>(std::vector{item});
        item->setPositionInPixels({480, bottom + 62});
        menu->setTouchPriority(-front - 1);
        addChild(menu);
    }

    bool touchBegan(engine::Touch&) override { return true; }
    void onBackKey() override { close(); }

private:
    void close() {
        removeFromParent();
        if (const auto call = std::exchange(closed, nullptr)) call();
    }

    std::function<void()> closed;
};

struct OpenBox {
    std::string title, text;
    engine::Weak<DialogLayer> layer;
};
std::vector<OpenBox> boxes;
engine::Weak<Node> waiting;

} // namespace

void Dialogs::showBox(const std::string& title, const std::string& text, const std::string& button,
                      std::function<void()> closed) {
    engine::log("%s: %s", title.c_str(), text.c_str());
    engine::MainThread::post([=] {
        std::erase_if(boxes, [](const OpenBox& box) {
            const auto layer = box.layer.lock();
            return !layer || !layer->parent();
        });
        const bool isOpen = std::ranges::any_of(
            boxes, [&](const OpenBox& box) { return box.title == title && box.text == text; });
        Node* scene = engine::Director::singleton().scene();
        if (isOpen || !scene) return;
        const auto layer = engine::make<DialogLayer>(title, text, button, closed);
        boxes.push_back({title, text, layer});
        scene->addChild(layer, front);
    });
}

void Dialogs::showProgress(bool on) {
    engine::MainThread::post([on] {
        const Ref<Node> shown = waiting.lock();
        if (!on && shown) shown->removeFromParent();
        Node* scene = engine::Director::singleton().scene();
        if (!on || !scene || (shown && shown->parent())) return;
        const Ref<Node> wheel = engine::Sprite::create("waiting-wheel.png");
        if (!wheel) return;
        wheel->setPosition({240, 160});
        wheel->run(engine::actions::forever(engine::actions::rotateBy(4, 360)));
        scene->addChild(wheel, front);
        waiting = wheel;
    });
}

void Dialogs::closeWindow() {
    SDL_Event event{};
    event.type = SDL_QUIT;
    SDL_PushEvent(&event);
}
