/*
 * Checks the renderer by the pixels it leaves: order by depth, blending, clipping, window shape,
 * lines and the merging of draw calls. The tests build a small tree under root, call draw() and
 * read single pixels with at() or the outer edges of what is lit with drawn(). The usual canvas
 * has 960 x 640 pixels for 480 x 320 points, so the middle of the screen is pixel (480, 320).
 */
#include "platform/engine/Label.h"
#include "platform/engine/Layer.h"
#include "platform/engine/Sprite.h"
#include "tests/engine/Canvas.h"

using namespace engine;

namespace {

constexpr Color red{200, 0, 0}, green{0, 200, 0}, blue{0, 0, 200};

class RendererTest : public Canvas {
protected:
    // A picture of 100 x 100 pixels in the middle of the screen.
    Ref<Sprite> add(const Ref<Node>& parent, Color color, float depth = 0, uint8_t alpha = 255) {
        const auto sprite = make<Sprite>(make<Texture>(plain(100, 100, color, alpha)));
        sprite->setPosition({240, 160});
        sprite->setDepth(depth);
        parent->addChild(sprite);
        return sprite;
    }
    Ref<Node> addParent(float depth = 0) {
        const auto parent = make<Node>();
        parent->setDepth(depth);
        root->addChild(parent);
        return parent;
    }
};

} // namespace

// Ships, trees and icons stand under different parents and overlap by their depth.
TEST_F(RendererTest, OrdersByDepthAcrossParents) {
    const struct {
        // Depths add up along the parents: the red sprite gets -50 from its parent and the rest
        // from itself. The greater sum is in front, and with equal sums the one drawn later shows.
        float first, last;
        Color shows;
    } cases[] = {
        {-52, -55, red}, {-55, -52, green}, {-52, -52, green}, {-52, 0, green}, {0, 0, green},
    };
    for (const auto& c : cases) {
        root->removeAllChildren();
        // A backdrop is drawn first, stands in front by its depth, and hides neither.
        add(root, blue)->setScale(10);
        add(addParent(-50), red, c.first + 50);
        add(addParent(c.last), green);
        draw();
        EXPECT_EQ(at(480, 320), c.shows) << "depth " << c.first << ", then " << c.last;
    }
}

TEST_F(RendererTest, SubtreesChangeHowTheirNodesAreDrawn) {
    const auto near = addParent(), far = addParent();
    add(near, red, -50, 0); // clear, but it writes its depth all the same
    add(far, green, -60);
    draw();
    EXPECT_EQ(at(480, 320), black);
    // The alpha test drops clear pixels before they write their depth, so the green sprite behind
    // is no longer hidden. Without depth writes the result is the same.
    near->setSubtreeAlphaTest(true);
    draw();
    EXPECT_EQ(at(480, 320), green);
    near->setSubtreeAlphaTest(false);
    near->setSubtreeDepthWrites(false);
    draw();
    EXPECT_EQ(at(480, 320), green);

    far->setSubtreeBlend({Blend::one, Blend::one});
    add(far, blue, -55);
    // An own blend, even the default one, goes before that of the subtree. Green and blue add up
    // first, this red covers them, and the last blue adds to it: (200, 0, 200).
    add(far, red, -55)->setBlend({});
    add(far, blue, -55);
    draw();
    EXPECT_EQ(at(480, 320), (Color{200, 0, 200})) << "one sprite keeps its own blend";
}

TEST_F(RendererTest, ColorsAndOpacitiesAreNotInherited) {
    const auto strip = make<ColorLayer>(black, 100, Size{480, 320});
    const auto label = make<SystemLabel>("\xE2\x96\x88", ".HelveticaNeueUI", 100); // a full block
    label->setPosition({240, 160});
    strip->addChild(label);
    root->addChild(strip);
    draw();
    // The block keeps full white under a black parent of opacity 100. The middle of the lit area
    // is read because the glyph need not be centred on the label's position.
    EXPECT_EQ(at((drawn().left + drawn().right) / 2, (drawn().bottom + drawn().top) / 2), white);
}

TEST_F(RendererTest, ClipBoxesCutTheirSubtree) {
    const auto list = addParent();
    list->setScale(0.5f);
    list->setPosition({100, 50});
    const auto inner = make<Node>();
    list->addChild(inner);
    add(inner, red)->setScale(20);

    list->setClipBox({20, 20, 100, 40});
    draw();
    // The box starts at 100 + 20 / 2 = 110 points and is 50 wide, which makes pixels 220 to 319.
    // Likewise y 60 to 80 makes 120 to 159.
    EXPECT_EQ(drawn(), (Edges{220, 319, 120, 159}));
    // Within the outer box, wherever the inner one moves in its parent.
    inner->setClipBox({100, 0, 100, 100}, Node::ClipSpace::Parent);
    inner->setPosition({7, 7});
    draw();
    EXPECT_EQ(drawn(), (Edges{300, 319, 120, 159}));
    // What comes later is free again.
    add(root, green)->setScale(20);
    draw();
    EXPECT_EQ(drawn(), (Edges{0, 959, 0, 639}));
}

TEST_F(RendererTest, FitsAWindowOfAnyShape) {
    window = Window::open("Wide", 1000, 320, true);
    renderer = std::make_unique<Renderer>();
    add(root, red)->setScale(20);
    draw();
    // The height fits at one pixel to a point, so the 480 columns stand in the middle with (1000 -
    // 480) / 2 = 260 free on each side. Points in the margin get coordinates outside the screen.
    EXPECT_EQ(drawn(), (Edges{260, 739, 0, 319}));
    EXPECT_NEAR(window->toScreen(500, 160).x, 240, 1);
    EXPECT_NEAR(window->toScreen(0, 319).x, -260, 1);
}

TEST_F(RendererTest, LinesHaveTheirWidthAndEvenJoints) {
    struct Route : Node {
        void draw(Renderer& renderer) override {
            // The repeated point makes a piece without length, which has no direction and must not
            // disturb the joint.
            const Point points[] = {{50, 50}, {100, 50}, {100, 50}, {100, 100}};
            renderer.drawLines(points, 8, white, 100);
        }
    };
    root->addChild(make<Route>());
    draw();
    // The width of 8 pixels reaches 4 to each side, from 96 and up to 203, while the open ends
    // stop at 100 and 199.
    EXPECT_EQ(drawn(), (Edges{100, 203, 96, 199}));
    for (const auto& [x, y] : {std::pair{150, 100}, {198, 98}, {201, 101}, {200, 150}}) {
        // White at alpha 100 on black gives 100. Where two pieces overlapped at the joint, it
        // would be about 161.
        EXPECT_EQ(at(x, y), (Color{100, 100, 100})) << x << ", " << y;
    }
}

TEST_F(RendererTest, MergesWhatLooksAlike) {
    const auto texture = make<Texture>(plain(32, 32, red));
    for (int i = 0; i < 100; ++i) root->addChild(make<Sprite>(texture));
    draw();
    EXPECT_EQ(renderer->drawCalls(), 1);
    root->addChild(make<Sprite>(make<Texture>(plain(32, 32, green))));
    root->addChild(make<Sprite>(texture));
    // A screen whose clip box cuts nothing joins in.
    const auto screen = addParent();
    screen->setClipBox({0, 0, 480, 320});
    screen->addChild(make<Sprite>(texture));
    draw();
    // The count is for one frame. The green sprite splits the red ones into two runs, which cannot
    // be joined without changing the drawing order; the clipped one joins the second run.
    EXPECT_EQ(renderer->drawCalls(), 3);
}
