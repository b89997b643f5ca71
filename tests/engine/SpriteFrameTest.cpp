/*
 * Checks how names lead to frames on a sheet or to single picture files, and what happens when
 * either is broken or replaced. The tests write sheets into a package of their own, load them and
 * draw sprites made by name. Each sheet has one plain colour, so the pixel read by shown() tells
 * which picture was used. Frames and textures are kept outside the sprites, so the order of
 * loading, purging and releasing matters.
 */
#include "platform/engine/SpriteFrame.h"

#include "platform/engine/Sprite.h"
#include "tests/engine/Canvas.h"
#include "tests/engine/Package.h"

using namespace engine;

namespace {

constexpr Color red{200, 0, 0}, green{0, 200, 0};

class SpriteFrameTest : public Canvas {
protected:
    // The list does not name its picture: the loader has to find name.png by the list's own name.
    void writeSheet(const std::string& name, Color color, const std::string& frames) {
        plain(64, 32, color).savePng(package.path + name + ".png");
        package.write(name + ".plist", "<plist><dict><key>frames</key><dict>" + frames + "</dict></dict></plist>");
    }
    static std::string frame(const std::string& name, int x, int y, int width, int height) {
        const auto entry = [](const char* key, int value) {
            return std::string("<key>") + key + "</key><integer>" + std::to_string(value) + "</integer>";
        };
        return "<key>" + name + "</key><dict>" + entry("x", x) + entry("y", y) + entry("width", width) +
               entry("height", height) + "</dict>";
    }
    // Clears the root first, so the middle pixel belongs to this sprite alone. The root keeps the
    // sprite until the next clearing.
    Color shown(const Ref<Sprite>& sprite) {
        root->removeAllChildren();
        sprite->setPosition({240, 160});
        root->addChild(sprite);
        draw();
        return at(480, 320);
    }

    Package package;
};

} // namespace

TEST_F(SpriteFrameTest, FramesOutliveTheirSheet) {
    writeSheet("ships", red, frame("sloop.png", 10, 10, 20, 10));
    ASSERT_TRUE(SpriteFrames::load("ships.plist"));
    auto living = Sprite::create("sloop.png");
    // The living sprite still uses the texture, so this purge must leave it usable.
    TextureCache::purge();
    EXPECT_EQ(shown(living), red);
    EXPECT_EQ(shown(Sprite::create("sloop.png")), red);

    living = nullptr;
    // The sprite shown last is held by the root and would keep the texture alive too, so both have
    // to go before the purge.
    root->removeAllChildren();
    TextureCache::purge();
    EXPECT_FALSE(TextureCache::find("ships.png"));
    // The frame is still known without its texture, and the picture is loaded again on demand.
    EXPECT_EQ(shown(Sprite::create("sloop.png")), red);
}

TEST_F(SpriteFrameTest, NamesLeadToTheFrameThenToTheFile) {
    writeSheet("old", red, frame("flag.png", 0, 0, 20, 20) + frame("old-only.png", 0, 0, 20, 20));
    writeSheet("new", green, frame("flag.png", 0, 0, 20, 20));
    plain(8, 8, white).savePng(package.path + "flag.png");
    plain(8, 8, white).savePng(package.path + "alone.png");

    SpriteFrames::load("old.plist");
    SpriteFrames::load("new.plist");
    // Both sheets have this frame and the file exists as well: frames go before files, and the
    // later sheet before the earlier.
    EXPECT_EQ(shown(Sprite::create("flag.png")), green);
    EXPECT_EQ(shown(Sprite::create("old-only.png")), red);
    EXPECT_EQ(shown(Sprite::createFromFile("flag.png")), white);
    EXPECT_EQ(shown(Sprite::create("alone.png")), white);
    // Asking for a frame does not fall back to the file, though the file exists.
    EXPECT_FALSE(Sprite::createFromFrame("alone.png"));
    EXPECT_FALSE(Sprite::create("nowhere.png"));
    // The one loaded last wins, also the second time.
    SpriteFrames::load("old.plist");
    // Loading a known sheet again must not be skipped, or green would stay on top.
    EXPECT_EQ(shown(Sprite::create("flag.png")), red);
}

TEST_F(SpriteFrameTest, BrokenSheetsAndPicturesGiveNothing) {
    // The sheet is 64 x 32. The first frame fills it exactly and is good; 60 + 10 runs past the
    // edge, the next has no width, one starts at -5, and the last is no dictionary. Bad entries
    // are left out without failing the sheet.
    writeSheet("torn", red,
               frame("good.png", 0, 0, 64, 32) + frame("outside.png", 60, 0, 10, 10) +
                   frame("empty.png", 0, 0, 0, 10) + frame("before.png", -5, 0, 10, 10) +
                   "<key>text.png</key><string>10</string>");
    EXPECT_TRUE(SpriteFrames::load("torn.plist"));
    EXPECT_TRUE(SpriteFrames::knows("good.png"));
    for (const char* name : {"outside.png", "empty.png", "before.png", "text.png"}) {
        EXPECT_FALSE(SpriteFrames::knows(name)) << name;
    }

    package.write("lonely.plist", "<plist><dict><key>texture</key><string>gone.png</string></dict></plist>");
    // Cutting a real picture in half leaves a valid beginning, so the failure comes only while its
    // data is read.
    const std::string whole = *Files::read("torn.png");
    package.write("half.png", whole.substr(0, whole.size() / 2));
    package.write("text.jpg", "no picture");
    for (const char* list : {"lonely.plist", "missing.plist", "half.png"}) {
        EXPECT_FALSE(SpriteFrames::load(list)) << list;
    }
    for (const char* name : {"half.png", "text.jpg", "../secret.png", ""}) {
        EXPECT_FALSE(Sprite::create(name)) << name;
    }
}

// A player's new portrait comes under the old name.
TEST_F(SpriteFrameTest, DownloadsAreReadAnew) {
    const TemporaryFolder downloads;
    Files::setWritablePath(downloads.path);
    plain(8, 8, red).savePng(downloads.path + "portrait.png");
    const auto before = Sprite::create("portrait.png");
    plain(8, 8, green).savePng(downloads.path + "portrait.png");
    // The name was loaded before and its texture is still in use, yet the new file has to be read.
    EXPECT_EQ(shown(Sprite::create("portrait.png")), green);
    // The old sprite keeps the texture it was made with; a new file does not change it.
    EXPECT_EQ(shown(before), red);
    Files::setWritablePath("");
}
