/*
 * Checks that a layer which mixes in Listening hears the game while it stands on the stage, and
 * nothing before or after. The probe screen adds one letter to its record for each update; news
 * clears that record, sends two notices and returns what arrived.
 */
#include "ui/toolkit/Listening.h"

#include "controller/Notify.h"
#include "tests/engine/Stage.h"
#include "ui/toolkit/ViewLayer.h"

namespace {

struct Screen : Listening<ViewLayer> {
    Screen() { hear({ListenerKind::Boat, ListenerKind::Part, ObserverKind::Sail}); }
    void updateFromBoat() override {
        heard += "b";
        if (leaves) removeFromParent();
    }
    void updateFromPart() override { heard += "p"; }
    void eventRefreshPirateShip() override { heard += "s"; }

    std::string heard;
    bool leaves = false;
};

struct ListeningTest : Stage {
    static std::string news(Screen& screen) {
        screen.heard.clear();
        notify(ListenerKind::Boat);
        notify(ObserverKind::Sail, &GameListener::eventRefreshPirateShip);
        return screen.heard;
    }
    const engine::Ref<Screen> screen = engine::make<Screen>();
};

} // namespace

TEST_F(ListeningTest, HearsWhileItStandsOnTheStage) {
    EXPECT_EQ(news(*screen), "");
    // The second round shows that listening begins anew when the same screen is put back.
    for (int i = 0; i < 2; ++i) {
        put(screen);
        EXPECT_EQ(screen->heard, "bp") << "the state, at once";
        EXPECT_EQ(news(*screen), "bs");
        screen->removeFromParent();
        EXPECT_EQ(news(*screen), "");
    }
}

TEST_F(ListeningTest, MayLeaveWithItsFirstUpdate) {
    // Leaving within the first update must also stop the one still due, so no p follows the b.
    screen->leaves = true;
    put(screen);
    EXPECT_EQ(screen->heard, "b");
    EXPECT_EQ(news(*screen), "");
}
