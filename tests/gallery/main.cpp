// Shows every piece of the interface in every state and saves a picture of each:
//
//     build/tests/gallery FOLDER [NAME...]
//
// With names, only the exhibits whose names begin with one of them.

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <string>
#include <vector>

#include "platform/engine/Application.h"
#include "platform/engine/Director.h"
#include "platform/engine/Random.h"
#include "platform/engine/Renderer.h"
#include "tests/Built.h"
#include "tests/GameFolder.h"
#include "tests/gallery/Exhibit.h"
#include "ui/frame/GameScene.h"
#include "ui/frame/GameView.h"

namespace {

constexpr float frame = 1.0f / 30;
constexpr engine::Color sea{30, 98, 124};

// The game without its rules: texts, pictures and the root view.
class Gallery : public engine::Application {
public:
    bool setUpInstance() override { return true; }
    bool finishLaunching() override {
        engine::Director::singleton().runScene(engine::make<GameScene>());
        return true;
    }
    void enterBackground() override {}
    void enterForeground() override {}
    void quit() override {}
};

bool isWanted(const std::string& name, const std::vector<std::string>& wanted) {
    return wanted.empty() ||
           std::ranges::any_of(wanted, [&name](const std::string& begin) { return name.starts_with(begin); });
}

bool show(const Exhibit& exhibit, const std::string& folder) {
    engine::Director& director = engine::Director::singleton();
    engine::Layer* stage = GameView::singleton()->getCurLayer();
    stage->removeAllChildren();
    // The same sparks each time, so that two runs can be compared.
    engine::seedRandom(1);
    stage->addChild(engine::make<engine::ColorLayer>(sea), -100);
    exhibit.build(stage);
    for (int i = 0; i < exhibit.frames; ++i) director.step(frame);
    const std::string path = folder + "/" + exhibit.name + ".png";
    const bool saved = director.savePicture(path);
    std::printf("%s: %d drawing calls%s\n", exhibit.name, director.renderer().drawCalls(),
                saved ? "" : ", not saved");
    for (const int finger : {0, 1}) director.touchCancel(finger);
    return saved;
}

} // namespace

int main(int count, char** arguments) {
    if (count < 2) {
        std::puts("gallery FOLDER [NAME...]");
        return 1;
    }
    const std::string folder = arguments[1];
    const std::vector<std::string> wanted(arguments + 2, arguments + count);
    std::filesystem::create_directories(folder);
    engine::Files::setPackagePath(built("pack/package/"));
    const GameFolder data;

    Gallery gallery;
    if (!engine::Director::singleton().start(gallery, {.headless = true})) return 1;
    bool allSaved = true;
    for (const auto& room : {framesAndButtons, listsAndPagers, boxesAndNotices, countersAndFields, textsAndFonts}) {
        for (const Exhibit& exhibit : room)
            if (isWanted(exhibit.name, wanted)) allSaved &= show(exhibit, folder);
    }
    engine::Director::singleton().close();
    return allSaved ? 0 : 1;
}
