/*
 * Checks the pixels of single sprites: their exact extent, added colour, opacity and partial
 * filling. add() wraps a generated picture in a texture and places it under a parent, and each
 * test draws and compares pixels with values worked out by hand. A picture pixel covers one canvas
 * pixel, and a position in points counts double.
 */
#include "platform/engine/Sprite.h"

#include "tests/engine/Canvas.h"

using namespace engine;

namespace {

class SpriteTest : public Canvas {
protected:
    Ref<Sprite> add(const Ref<Node>& parent, const Picture& picture, Point position) {
        const auto sprite = make<Sprite>(make<Texture>(picture));
        sprite->setPosition(position);
        parent->addChild(sprite);
        return sprite;
    }
};

} // namespace

TEST_F(SpriteTest, CoversItsPixelsExactly) {
    add(root, plain(100, 60, white), {240, 160});
    draw();
    // The centre falls on pixel (480, 320), so 100 columns run from 430 to 529 and 60 rows from
    // 290 to 349.
    EXPECT_EQ(drawn(), (Edges{430, 529, 290, 349}));
}

TEST_F(SpriteTest, AddsItsColorWhereThePictureShows) {
    // The tint is added and stops at 255: 100 + 160 gives 255, 50 + 160 gives 210. At opacity 51,
    // a fifth, the sum (200, 150, 120) gives (40, 30, 24), and four fifths of the background add
    // (8, 16, 24).
    const struct {
        Color texel;
        uint8_t alpha;
        Color tint;
        uint8_t opacity;
        Color shows;
    } cases[] = {
        {{100, 50, 20}, 255, {160, 160, 160}, 255, {255, 210, 180}},
        {{100, 50, 20}, 0, {160, 160, 160}, 255, {10, 20, 30}}, // what lies behind
        {{100, 50, 20}, 255, black, 255, {100, 50, 20}},
        {{100, 50, 20}, 255, {100, 100, 100}, 51, {48, 46, 48}},
    };
    for (const auto& c : cases) {
        root->removeAllChildren();
        add(root, plain(64, 64, {10, 20, 30}), {240, 160});
        const auto sprite = add(root, plain(64, 64, c.texel, c.alpha), {240, 160});
        sprite->setAdditive(true);
        sprite->setColor(c.tint);
        sprite->setOpacity(c.opacity);
        draw();
        EXPECT_EQ(at(480, 320), c.shows) << "opacity " << int(c.opacity) << ", alpha " << int(c.alpha);
    }
}

TEST_F(SpriteTest, MultipliesItsColorByTheOpacity) {
    const auto sprite = add(root, plain(64, 64, {200, 200, 200}), {240, 160});
    sprite->setOpacity(128);
    // The picture carries its alpha already: it must not count twice.
    for (const uint32_t source : {Blend::one, Blend::sourceAlpha}) {
        sprite->setBlend({source, Blend::one});
        draw();
        // 200 * 128 / 255 is about 100 for either source factor; applying the opacity twice would
        // give about 50.
        EXPECT_NEAR(at(480, 320).red, 100, 1) << "source factor " << source;
    }
}

TEST_F(SpriteTest, FillsFromBelow) {
    const auto bar = make<FillSprite>(make<Texture>(plain(100, 60, white)));
    bar->setPosition({240, 160});
    root->addChild(bar);
    const struct {
        float percent;
        Edges edges;
    } cases[] = {{0, {960, -1, 640, -1}}, {25, {430, 529, 290, 304}}, {140, {430, 529, 290, 349}}};
    for (const auto& c : cases) {
        bar->setPercent(c.percent);
        draw();
        EXPECT_EQ(drawn(), c.edges) << c.percent;
    }
}
