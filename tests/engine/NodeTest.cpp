/*
 * Checks the node tree: where nodes stand on the screen, how clip boxes combine, in which order
 * children are kept, and when nodes enter and leave the stage. Geometry is compared with boxes
 * worked out by hand. For the life of the tree, Visitor nodes append their names to one string
 * shared through the fixture, so a single comparison covers both the number and the order of the
 * hooks.
 */
#include "platform/engine/Node.h"

#include "platform/engine/Action.h"
#include "platform/engine/Layer.h"
#include "tests/engine/Stage.h"

using namespace engine;

namespace {

// Notes when it enters and leaves the stage.
class Visitor : public Node {
public:
    // The log is held by reference and must outlive the node; the fixture owns it.
    Visitor(std::string name, std::string& log) : name(std::move(name)), log(log) {}
    // Neither hook calls the one of Node, and children are still told, so passing the event down
    // does not depend on an override.
    void onEnter() override { log += "+" + name; }
    void onExit() override {
        log += "-" + name;
        if (atExit) atExit();
    }
    // Runs inside onExit, after the name is logged, to let a test change the tree in the middle of
    // a removal.
    std::function<void()> atExit;

private:
    const std::string name;
    std::string& log;
};

class NodeTest : public Stage {
protected:
    std::string log;
    Ref<Visitor> visitor(const std::string& name) { return make<Visitor>(name, log); }
};

std::vector<int64_t> tags(const Node& node) {
    std::vector<int64_t> tags;
    for (const auto& child : node.children()) tags.push_back(child->tag());
    return tags;
}

} // namespace

TEST_F(NodeTest, StandsWhereItsAnchorAndScaleSay) {
    // The anchor is a share of the size: centred gives 220 - 50 and 140 - 25. The layer keeps its
    // lower left corner at the position whatever its anchor, and scales around its middle at (270,
    // 165), so half size starts at 245 and 152.5. Positive degrees turn clockwise: the width of
    // 100 then points down, from 140 to 40.
    const struct {
        const char* what;
        bool layer;
        Point anchor;
        float scaleX, scaleY, degrees;
        Rect covers;
    } cases[] = {
        {"plain", false, {0, 0}, 1, 1, 0, {220, 140, 100, 50}},
        {"centred", false, {0.5f, 0.5f}, 1, 1, 0, {170, 115, 100, 50}},
        {"anchored outside", false, {2, 0}, 1, 1, 0, {20, 140, 100, 50}},
        {"a small layer pops from its middle", true, {0.5f, 0.5f}, 0.5f, 0.5f, 0, {245, 152.5f, 50, 25}},
        {"mirrored", false, {0, 0}, -1, 1, 0, {120, 140, 100, 50}},
        {"turned clockwise", false, {0, 0}, 1, 1, 90, {220, 40, 50, 100}},
        {"turned around more than once", false, {0, 0}, 1, 1, 450, {220, 40, 50, 100}},
    };
    for (const auto& c : cases) {
        const Ref<Node> node = c.layer ? make<Layer>() : make<Node>();
        node->setContentSize({100, 50});
        node->setAnchor(c.anchor);
        node->setScale(c.scaleX, c.scaleY);
        node->setRotation(c.degrees);
        // Asked once before the move, so that a result kept from the old position would show up
        // below.
        node->boundingBox();
        node->setPosition({220, 140}); // after it was placed elsewhere
        const Rect box = node->boundingBox();
        EXPECT_NEAR(box.x, c.covers.x, 0.001f) << c.what;
        EXPECT_NEAR(box.y, c.covers.y, 0.001f) << c.what;
        EXPECT_NEAR(box.width, c.covers.width, 0.001f) << c.what;
        EXPECT_NEAR(box.height, c.covers.height, 0.001f) << c.what;
    }
}

TEST_F(NodeTest, FindsPointsOfTheScreen) {
    const auto list = put(make<Node>()), cell = make<Node>();
    list->addChild(cell);
    list->setPosition({100, 50});
    list->setScale(2);
    cell->setPosition({10, 20});
    // From the inside out: (1, 1) plus (10, 20) is (11, 21), doubled is (22, 42), and plus (100,
    // 50) is (122, 92).
    EXPECT_EQ(cell->toScreenSpace({1, 1}), (Point{122, 92}));
    EXPECT_EQ(cell->toNodeSpace({122, 92}), (Point{1, 1}));
    // A scale of zero cannot be undone, so the answer has to be a point far outside instead of a
    // division by zero.
    list->setScale(0);
    EXPECT_LT(cell->toNodeSpace({100, 50}).x, -1e6f) << "nothing hits a node without size";
}

TEST_F(NodeTest, ClipBoxesGoThroughTheWholeTransform) {
    const auto popup = put(make<Node>()), list = make<Node>(), pager = make<Node>();
    popup->addChild(list);
    list->addChild(pager);
    popup->setScale(0.5f);
    list->setPosition({20, 20});
    list->setClipBox({0, 0, 100, 40});
    // The pager has no box of its own yet and inherits the list's: its corner (20, 20) and its
    // size of 100 x 40 are both halved by the popup.
    EXPECT_EQ(*pager->clipOnScreen(), (Rect{10, 10, 50, 20}));
    pager->setPosition({-80, 0}); // it moves inside its window
    // In the parent's space the pager's own offset of -80 does not count. The box covers x 10 to
    // 40 and y 20 to 40 on the screen, and the list's box cuts it at y 30.
    pager->setClipBox({0, 20, 60, 40}, Node::ClipSpace::Parent);
    EXPECT_EQ(*pager->clipOnScreen(), (Rect{10, 20, 30, 10}));
    EXPECT_FALSE(popup->clipOnScreen());
}

TEST_F(NodeTest, ALayerThatClipsFollowsItsSize) {
    const auto layer = put(make<Layer>());
    layer->setClipsToBounds(true);
    layer->setContentSize({50, 20});
    EXPECT_EQ(*layer->clipOnScreen(), (Rect{0, 0, 50, 20}));
    layer->setClipsToBounds(false);
    layer->setContentSize({60, 20});
    EXPECT_FALSE(layer->clipOnScreen());
}

TEST_F(NodeTest, KeepsItsChildrenInDrawingOrder) {
    const int order[] = {0, 5, -1, 0, 5};
    for (int i = 0; i < 5; ++i) scene->addChild(make<Node>(), order[i], i);
    // Sorted by z, and equals stay in the order in which they were added.
    EXPECT_EQ(tags(*scene), (std::vector<int64_t>{2, 0, 3, 1, 4}));
    // A pooled box that is shown again comes to the front of its equals.
    scene->childByTag(1)->setZ(5);
    EXPECT_EQ(tags(*scene), (std::vector<int64_t>{2, 0, 3, 4, 1}));
    scene->childByTag(0)->setZ(-1);
    // Node 0 now stands last among those at -1, which is the place it had before.
    EXPECT_EQ(tags(*scene), (std::vector<int64_t>{2, 0, 3, 4, 1}));
}

TEST_F(NodeTest, EntersAndLeavesInPairs) {
    const auto screen = visitor("screen"), button = visitor("button");
    screen->addChild(button);
    EXPECT_EQ(log, "") << "not on stage yet";
    // Being hidden does not keep a node from entering the stage.
    screen->setVisible(false);
    put(screen);
    put(button); // moves
    // None of the next three calls may change the tree or the log: a null child, the removal of a
    // stranger, and an ancestor added below its own descendant.
    scene->addChild(nullptr);
    scene->removeChild(make<Node>().get());
    button->addChild(scene); // no node stands in itself
    scene->removeAllChildren();
    // Parents enter before their children. The move logs one exit and one entry, and the final
    // clearing goes from the last child to the first.
    EXPECT_EQ(log, "+screen+button-button+button-button-screen");
    EXPECT_EQ(button->parent(), nullptr);
}

TEST_F(NodeTest, HooksMayTakeTheTreeApart) {
    const auto screen = put(visitor("screen")), popup = visitor("popup"), other = put(visitor("other"));
    screen->addChild(popup);
    log.clear();
    // The hook removes the child and the node that are just being removed. Each must still leave
    // just once.
    screen->atExit = [&] {
        screen->removeAllChildren();
        screen->removeFromParent();
    };
    screen->removeFromParent();
    EXPECT_EQ(log, "-screen-popup");

    // An overlay that is thrown out finds a place elsewhere.
    put(popup);
    popup->atExit = [&] {
        popup->atExit = nullptr;
        other->addChild(popup);
    };
    popup->removeFromParent();
    EXPECT_EQ(popup->parent(), other.get());
    EXPECT_TRUE(popup->isOnStage());
}

// A child's link to its parent does not keep the parent alive, so it must be cleared when the
// parent dies, or the pooled node would point at freed memory.
TEST_F(NodeTest, ADyingParentLetsGoOfItsChildren) {
    const auto pooled = make<Node>();
    {
        const auto screen = put(make<Node>());
        screen->addChild(pooled);
        screen->removeFromParent();
        EXPECT_EQ(pooled->parent(), screen.get());
    }
    EXPECT_EQ(pooled->parent(), nullptr);
    put(pooled);
    EXPECT_TRUE(pooled->isOnStage());
}
