/*
 * Checks how menu items choose their picture, answer taps and keep their children in order. The
 * callbacks lead to the fixture, which stores the sender in pressed, so a test compares that
 * pointer with the item it expects. Tests of a single item call it directly, while tests of
 * touches put a Menu on the stage and tap through the director.
 */
#include "platform/engine/Menu.h"

#include "platform/engine/Label.h"
#include "tests/engine/Stage.h"

using namespace engine;

namespace {

Ref<Node> picture(Size size = {40, 20}) {
    const auto node = make<Node>();
    node->setContentSize(size);
    return node;
}

class MenuTest : public Stage {
protected:
    void onPress(Object* sender) { pressed = sender; }
    const Callback callback{this, &MenuTest::onPress};
    Object* pressed = nullptr;
};

} // namespace

TEST_F(MenuTest, AButtonShowsWhatItIs) {
    const auto normal = picture(), selected = picture(), disabled = picture();
    // Just one child may be visible in each row. A missing picture falls back: a pressed item
    // without its own shows the normal one, and a disabled but selected item without a disabled
    // picture shows the selected one.
    const struct {
        const char* what;
        bool enabled, chosen;
        Ref<Node> selected, disabled, shown;
    } cases[] = {
        {"at rest", true, false, selected, disabled, normal},
        {"pressed", true, true, selected, disabled, selected},
        {"pressed without a picture for it", true, true, nullptr, disabled, normal},
        {"disabled", false, false, selected, disabled, disabled},
        {"the current tab", false, true, selected, nullptr, selected},
    };
    for (const auto& c : cases) {
        const auto item = make<MenuItem>(normal, c.selected, c.disabled, callback);
        item->setEnabled(c.enabled);
        c.chosen ? item->select() : item->unselect();
        for (const auto& child : item->children()) EXPECT_EQ(child->isVisible(), child == c.shown) << c.what;
        item->activate();
        EXPECT_EQ(pressed, c.enabled ? item.get() : nullptr) << c.what;
        // The item dies at the end of this round, so its address must not be left for the next
        // comparison.
        pressed = nullptr;
    }
}

TEST_F(MenuTest, PicturesChangeBehindTheCaption) {
    const auto item = make<MenuItem>(picture(), nullptr, nullptr, callback);
    const auto caption = make<Node>(), shadow = make<Node>();
    item->addChild(caption);
    item->addChild(shadow, -1);
    item->setOpacity(100);
    const auto larger = picture({60, 30});
    item->setNormal(larger);
    // The new picture and the caption share z 0. The picture still stands before the caption,
    // though it was added later, and so is drawn behind it.
    EXPECT_EQ(item->children(), (std::vector<Ref<Node>>{shadow, larger, caption}));
    EXPECT_EQ(item->contentSize(), (Size{60, 30}));
    // A new picture takes over the item's opacity, while a caption keeps its own.
    EXPECT_EQ(larger->opacity(), 100);
    EXPECT_EQ(caption->opacity(), 255);
    item->setContentSize({80, 80}); // for thick fingers
    item->setNormal(picture());
    // A size set by hand survives a change of picture; otherwise this would be 40 x 20 again.
    EXPECT_EQ(item->contentSize(), (Size{80, 80}));
}

TEST_F(MenuTest, ACaptionBelongsToItsButton) {
    const auto door = make<MenuItem>(picture(), nullptr, nullptr, callback),
               above = make<MenuItem>(picture(), nullptr, nullptr, callback);
    door->setPosition({100, 100});
    above->setPosition({100, 122});
    const auto caption = make<SystemLabel>("Leave", ".HelveticaNeueUI", 12);
    door->addChild(caption);
    put(make<Menu>(std::vector<Ref<MenuItem>>{above, door}));
    // The door covers y 90 to 110 and the other button 112 to 132. The caption follows the tap: at
    // 85 it extends the door beyond its picture, but at 120 it lies on the other button, whose own
    // picture wins.
    const struct {
        const char* where;
        float height;
        const MenuItem* answers;
    } cases[] = {{"below the picture", -15, door.get()}, {"on another button", 20, above.get()}};
    for (const auto& c : cases) {
        pressed = nullptr;
        caption->setPosition({20, 10 + c.height});
        tap({100, 100 + c.height});
        EXPECT_EQ(pressed, c.answers) << c.where;
    }
}

TEST_F(MenuTest, AToggleGoesOnToItsNextState) {
    // The states have empty callbacks, so the sender that arrives is the toggle itself.
    const auto state = [](Size size) { return make<MenuItem>(picture(size), nullptr, nullptr, Callback()); };
    const auto toggle = make<ToggleItem>(std::vector{state({40, 20}), state({60, 20})}, callback);
    toggle->setPosition({100, 100});
    put(make<Menu>(std::vector<Ref<MenuItem>>{toggle}));
    tap({100, 100});
    EXPECT_EQ(pressed, toggle.get());
    EXPECT_EQ(toggle->state(), 1);
    EXPECT_EQ(toggle->contentSize(), (Size{60, 20}));
    // State 1 is 60 wide around x 100 and reaches 130, so it takes this tap and wraps to state 0.
    // That one reaches 120, and the same tap then misses.
    tap({128, 100});
    EXPECT_EQ(toggle->state(), 0);
    tap({128, 100}); // beside the smaller picture
    EXPECT_EQ(toggle->state(), 0);
}
