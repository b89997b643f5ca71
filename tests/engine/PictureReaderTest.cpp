/*
 * Checks that pictures can be asked for ahead and collected later, and how long prepared textures
 * are kept. The fixture writes small files whose width tells them apart, so a mixed-up result
 * shows as a wrong width. begin() announces names, take() hands out a picture, and the texture
 * cache can turn announced pictures into textures one at a time.
 */
#include "platform/engine/PictureReader.h"

#include "tests/engine/Package.h"

using engine::Picture;
using engine::PictureReader;
using engine::TextureCache;

namespace {

constexpr int pictures = 20;

// Each picture is as wide as its number says, and half clear.
class PictureReaderTest : public testing::Test {
protected:
    PictureReaderTest() {
        for (int i = 1; i <= pictures; ++i) {
            // Four bytes to a pixel, all 128: colour and alpha are equal, and 128 * 128 / 255
            // gives the 64 expected after reading.
            const Picture row{i, 1, std::vector<uint8_t>(size_t(i) * 4, 128)};
            row.savePng(package.path + names.emplace_back(std::to_string(i) + ".png"));
        }
    }

    Package package;
    std::vector<std::string> names;
};

} // namespace

TEST_F(PictureReaderTest, HandsOutWhatWasBegunInAnyOrderAndTheRestToo) {
    // The last two names are left out, yet they are taken first below, so take() has to work
    // without begin() too. One name is also announced twice.
    PictureReader::begin({names.begin(), names.end() - 2});
    PictureReader::begin({names[3], "missing.png"});
    for (int i = pictures; i > 0; --i) {
        const auto taken = PictureReader::take(names[size_t(i) - 1]);
        ASSERT_TRUE(taken) << i;
        EXPECT_EQ(taken->width, i);
        EXPECT_EQ(taken->pixels[0], 64) << "multiplied by its alpha";
    }
    EXPECT_FALSE(PictureReader::take("missing.png"));
}

TEST_F(PictureReaderTest, JoinsAPictureWithItsAlphaAhead) {
    PictureReader::beginJoined(names[7], names[7]);
    // The same picture is wanted with two alphas, so the pair has to be the key. The files are 8
    // and 6 pixels wide, and the second pair cannot be joined.
    PictureReader::beginJoined(names[7], names[5]);
    const auto joined = PictureReader::takeJoined(names[7], names[7]);
    ASSERT_TRUE(joined);
    EXPECT_EQ(joined->content, (engine::Size{8, 1}));
    EXPECT_EQ(joined->rows.pixels[3], 128);
    EXPECT_FALSE(PictureReader::takeJoined(names[7], names[5])) << "sizes differ";
}

TEST_F(PictureReaderTest, WhatNobodyTakesIsGoneTwoScreensLater) {
    // Loops until the texture is found, so the name must belong to a file that exists.
    const auto prepare = [&](const std::string& name) {
        PictureReader::begin({name});
        while (!TextureCache::find(name)) TextureCache::prepareOne();
    };
    prepare(names[0]);
    TextureCache::purge();
    EXPECT_TRUE(TextureCache::find(names[0])) << "the next screen may want it";
    // A prepared texture survives the first of these calls after its preparation and goes with the
    // second. The second picture is prepared one call later and so goes one call later.
    TextureCache::forgetPrepared();
    prepare(names[1]);
    EXPECT_TRUE(TextureCache::find(names[0]));
    TextureCache::forgetPrepared();
    EXPECT_FALSE(TextureCache::find(names[0]));
    EXPECT_TRUE(TextureCache::find(names[1]));
    TextureCache::forgetPrepared();
    EXPECT_FALSE(TextureCache::find(names[1]));
}
