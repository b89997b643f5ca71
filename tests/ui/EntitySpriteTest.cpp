/*
 * Draws a sheet of eight numbered frames, writes animation lists for them into a package, and
 * checks which frame a sprite shows after so many steps. The constructor saves the picture and the
 * frame list before it loads them, and only then the animations that name those frames. A test
 * asks for an animation, plays some steps and reads the frame number back from the part of the
 * sheet on show. The effects are tested on their own stage, by the time they take until they call
 * their receiver.
 */
#include "ui/toolkit/EntitySprite.h"

#include "platform/engine/PropertyList.h"
#include "tests/engine/Package.h"
#include "tests/ui/GameStage.h"
#include "ui/toolkit/Effects.h"

using engine::make;
using engine::Value;

namespace {

// Frames that lie beside each other: the place on the sheet tells which one is seen.
class EntitySpriteTest : public Stage {
protected:
    EntitySpriteTest() {
        engine::Picture{64, 8, std::vector<uint8_t>(64 * 8 * 4, 255)}.savePng(package.path + "ships.png");
        Value frames, sheet;
        for (int i = 0; i < 8; ++i) {
            Value place;
            for (const auto& [key, value] : {std::pair("x", i * 8), {"y", 0}, {"width", 8}, {"height", 8}})
                place.set(key, Value(value));
            frames.set("ship-" + std::to_string(i), place);
        }
        sheet.set("frames", frames);
        package.write("ships.plist", engine::PropertyList::write(sheet));
        engine::SpriteFrames::load("ships.plist");
        // Ten frames a second, up and to the upper right.
        load("sail", "10", {{0, 1, 2}, {4, 5, 6}});
        load("sink", "", {{7, 3}});
    }
    void load(const std::string& name, const std::string& rate, const std::vector<std::vector<int>>& directions) {
        Value list, all;
        for (const auto& direction : directions) {
            Value frames;
            for (const int frame : direction) frames.append("ship-" + std::to_string(frame));
            all.append(frames);
        }
        // Without a rate the key is left out altogether, so "sink" shows what the sprite does when
        // its list names none.
        if (!rate.empty()) list.set("FrameRate", rate);
        list.set("Frames", all);
        package.write(name + ".amt.plist", engine::PropertyList::write(list));
        ship->animations.addAnimationFromFile(name + ".amt.plist", name);
    }
    // Each frame is 8 wide, so a part that begins at x = 40 is ship-5.
    int seen() const { return int(ship->part().x) / 8; }
    int seenAfter(int frames) {
        play(frames);
        return seen();
    }

    Package package;
    const engine::Ref<EntitySprite> ship = put(make<EntitySprite>());
};

} // namespace

TEST_F(EntitySpriteTest, PlaysOnUntilItIsAskedForAnother) {
    ship->setAnimation("sail");
    // With thirty steps to the second a picture lasts three: five steps reach the second picture,
    // eight the third, and eleven come round to the first.
    EXPECT_EQ(seenAfter(5), 1);
    ship->setAnimation("sail");
    EXPECT_EQ(seenAfter(3), 2) << "not from the start again";
    EXPECT_EQ(seenAfter(3), 0);
    ship->setDirection(_DirectionUpRight);
    // A new direction begins at its first picture. Had the count gone on, thirteen steps would
    // show ship-5.
    EXPECT_EQ(seenAfter(2), 4);
    ship->setAnimation("sink");
    EXPECT_EQ(seenAfter(2), 7) << "one direction serves all, at ten frames a second";
    EXPECT_EQ(seenAfter(3), 3);
    ship->setAnimation("nothing");
    // An unknown name stops the sprite where it is; had "sink" gone on for fourteen steps, ship-7
    // would be back.
    EXPECT_EQ(seenAfter(9), 3);
}

TEST_F(EntitySpriteTest, EndsAsItWasTold) {
    ship->setAnimation("sail", false, true, 0);
    // The three pictures are over after nine steps: at eight the last one still stands, and at
    // twelve the sprite is back on picture 0, the one asked for.
    EXPECT_EQ(seenAfter(8), 2);
    EXPECT_EQ(seenAfter(4), 0);
    ship->setAnimation("sail", false);
    // Without a picture to return to, the last one stays.
    EXPECT_EQ(seenAfter(20), 2);
    ship->setAnimationAutoHide("sink");
    EXPECT_EQ(seenAfter(4), 3);
    EXPECT_TRUE(ship->isVisible());
    play(4);
    EXPECT_FALSE(ship->isVisible());
}

using EffectsTest = GameStage;

TEST_F(EffectsTest, TheReceiverIsCalledWhateverTheAward) {
    const struct {
        _AwardType type;
        int icons;
        const char* file;
        float seconds;
    } cases[] = {
        {_AwardTypeCoin, 3, "", 0.77f},
        {_AwardTypeGoods, 1, "goods-icon-1610.png", 0.6f},
        {_AwardTypeGoods, 1, "no-such-file.png", 2.5f},
        {_AwardTypeGold, 0, "", 2.5f},
        {_AwardTypeExperience, 2, "", 2.5f},
    };
    for (const auto& c : cases) {
        const auto ear = make<Ear>(), award = make<Ear>();
        const engine::Ref<engine::Node> effect = make<Effects>(c.type, c.icons, 250, c.file, *ear, award);
        layer->addChild(effect);
        int frames = 0;
        // The limit ends the loop when no call comes; the time then fails the check instead of the
        // test hanging.
        for (; frames < 200 && !ear->calls; ++frames) play(1);
        EXPECT_NEAR(float(frames) * frame, c.seconds, 0.1f) << "award " << c.type;
        EXPECT_EQ(ear->last, award.get());
        EXPECT_FALSE(effect->parent());
    }
}
