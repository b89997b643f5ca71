#include <gtest/gtest.h>

#include "foundation/Global.h"
#include "platform/engine/Files.h"
#include "tests/TemporaryFolder.h"

namespace {

struct Texts : testing::Test {
    TemporaryFolder folder;

    void speak(const std::string& strings) {
        engine::Files::setWritablePath(folder.path);
        folder.write("other/Localizable.strings", strings);
        BWGlobalInitialize();
    }
};

std::tm clock(int day, int hour, int minute, int second) {
    std::tm time{};
    time.tm_year = 2025, time.tm_mon = 6, time.tm_isdst = -1;
    time.tm_mday = day, time.tm_hour = hour, time.tm_min = minute, time.tm_sec = second;
    return time;
}

} // namespace

TEST_F(Texts, NameTheFontsOfTheirLanguage) {
    speak("\"STRING_0000\" = \"en\";\n\"font-large.fnt\" = \"big.fnt\";");
    EXPECT_EQ(BWLocalizedString("STRING_0000"), "en");
    EXPECT_EQ(BWLocalizedString("gui-showroom.plist"), "gui-showroom.plist");
    EXPECT_EQ(BWFontBMPName(fonts::small), "en-font-small.fnt");
    EXPECT_EQ(BWFontBMPName(fonts::large), "en-big.fnt");
    EXPECT_EQ(BWFontBMPName(fonts::blow), "battle-font-large.fnt");
}

TEST_F(Texts, TellHowLongAgo) {
    speak("\"STRING_CHAT_0018\" = \"%d h\";\n\"STRING_CHAT_0019\" = \"%d min\";\n\"STRING_CHAT_0020\" = \"%d s\";");
    const struct {
        std::tm then, now;
        const char* text;
    } cases[] = {
        {clock(1, 10, 59, 50), clock(1, 11, 0, 20), "30 s"}, {clock(1, 10, 59, 0), clock(1, 11, 13, 59), "14 min"},
        {clock(1, 23, 59, 59), clock(2, 0, 0, 0), "1 s"},    {clock(1, 23, 0, 0), clock(2, 0, 59, 59), "1 h"},
        {clock(1, 0, 0, 0), clock(5, 0, 0, 0), "24 h"},      {clock(1, 0, 0, 0), clock(1, 0, 0, 0), ""},
    };
    for (const auto& c : cases) EXPECT_EQ(BWTimeString(c.then, c.now), c.text);
}

TEST(Global, FindsTheDirectionOfAnOffset) {
    for (int32_t direction = 0; direction < 8; ++direction) {
        for (const engine::Point step : {BWOffsetByDirection(direction), BWOffsetByDirection2(direction)}) {
            EXPECT_EQ(BWDirectionByOffset(step.x, step.y), direction);
            EXPECT_NEAR(step.length(), 1, 0.0001);
        }
    }
    EXPECT_EQ(BWDirectionByOffset(0, 0), _DirectionDown);
    EXPECT_EQ(BWDirectionByOffset(1, 5), _DirectionUp);
    EXPECT_EQ(BWDirectionByOffset(-1, -0.2f), _DirectionLeft);
}

TEST(Global, CountsTheDaysOfThePlayersClock) {
    std::tm evening = BWLocalTime(1700000000);
    evening.tm_hour = 23, evening.tm_min = 5, evening.tm_sec = 0;
    const int64_t time = BWTimeLocal(evening);
    EXPECT_EQ(BWTimeString(time), StringWithFormat("2023-11-%02d 23:05", evening.tm_mday));
    EXPECT_TRUE(BWIsSameDay(time, time - 3600));
    EXPECT_FALSE(BWIsSameDay(time, time + 3600));
    EXPECT_TRUE(BWTimeSubOneDay(time, time + 3600));
    EXPECT_FALSE(BWTimeSubOneDay(time, time - 3600));
}

TEST(Global, ThePackageNamesItsVersion) {
    const TemporaryFolder folder;
    engine::Files::setPackagePath(folder.path);
    EXPECT_EQ(BWAppShortVersion(), "1.0");
    folder.write("Info.plist",
                 "<plist><dict><key>CFBundleShortVersionString</key><string>2.3</string></dict></plist>");
    EXPECT_EQ(BWAppShortVersion(), "2.3");
}
