/*
 * Measures and draws two kinds of text: bitmap labels in a tiny font that the fixture writes, and
 * system labels. Sizes are in units of the scene but edges in window pixels, two to a unit, so a
 * line of 30 pixels is 15 high. The tiny font allows exact numbers; system text is held to bounds,
 * or compared with another picture in the same font.
 */
#include "platform/engine/Label.h"

#include "platform/engine/SystemText.h"
#include "tests/engine/Canvas.h"
#include "tests/engine/Package.h"

using namespace engine;

namespace {

constexpr const char* regular = ".HelveticaNeueUI";

// The fonts of the tests lie in a package of their own: an A of 10 x 20 pixels, and a V that moves under it.
class LabelTest : public Canvas {
protected:
    void SetUp() override {
        Canvas::SetUp();
        plain(64, 32, white).savePng(package.path + "letters.png");
        package.write("letters.fnt", "info face=\"Two letters\" size=20\ncommon lineHeight=30 base=24\r\n"
                                     "page id=0 file=\"letters.png\"\n"
                                     "char id=65 x=0 y=0 width=10 height=20 xoffset=1 yoffset=4 xadvance=12\n"
                                     "char id=86 x=20 y=0 width=10 height=20 xoffset=1 yoffset=4 xadvance=12\n"
                                     "kerning first=65 second=86 amount=-4\n");
    }

    Package package;
};

} // namespace

// In "AV" the A starts at its xoffset 1 and covers 1 to 10; the V starts at 12 - 4 + 1 = 9 and
// ends at 18. yoffset 4 counts from the top of a line of 30, so the glyphs fill the rows from 25
// down to 6.
TEST_F(LabelTest, DrawnCharactersTakeTheirPlaces) {
    const struct {
        const char* text;
        Size size;
        Edges edges;
    } cases[] = {
        {"A", {6, 15}, {1, 10, 6, 25}},      {"AV", {10, 15}, {1, 18, 6, 25}}, // the V moves under the A
        {"A?V", {10, 15}, {1, 18, 6, 25}},                                     // no such glyph
        {"AA\nA", {12, 30}, {1, 22, 6, 55}}, {"\xFF%s%nA", {6, 15}, {1, 10, 6, 25}},
        {"", {0, 15}, {960, -1, 640, -1}},
    };
    const auto label = make<BitmapLabel>("", "letters.fnt");
    label->setAnchor({0, 0});
    root->addChild(label);
    for (const auto& c : cases) {
        label->setText(c.text);
        EXPECT_EQ(label->contentSize(), c.size) << c.text;
        draw();
        EXPECT_EQ(drawn(), c.edges) << c.text;
    }
}

TEST_F(LabelTest, BrokenFontsShowNothing) {
    package.write("no-page.fnt", "common lineHeight=30\nchar id=65 x=0 y=0 width=10 height=20 xadvance=12\n");
    package.write("lost-page.fnt", "common lineHeight=30\npage id=0 file=\"nowhere.png\"\n");
    package.write("garbage.fnt", "page = \" \n char =\n\n=\" id");
    for (const char* file : {"no-page.fnt", "lost-page.fnt", "garbage.fnt", "missing.fnt"}) {
        const auto label = make<BitmapLabel>("A", file);
        EXPECT_FALSE(label->font()) << file;
        // Put into the tree all the same, as a label without a font must still get through a draw.
        root->addChild(label);
    }
    draw();
    EXPECT_EQ(drawn().right, -1);
}

// Names of players come in any script, and from clients that cut them anywhere.
TEST_F(LabelTest, SystemFontsDrawAnyText) {
    for (const char* text :
         {"Kidd", "\xE5\xA4\xA7\xE8\x88\xAA", "\xF0\x9F\x98\x80", "cut \xE5\xA4", "\xFF\xFE", "%s %n"}) {
        root->removeAllChildren();
        const auto label = make<SystemLabel>(text, regular, 12);
        label->setPosition({240, 160});
        root->addChild(label);
        EXPECT_GT(label->contentSize().width, 5) << text;
        draw();
        EXPECT_GT(drawn().right - drawn().left, 8) << text;
    }
}

TEST_F(LabelTest, SystemFontsWrapInsideTheirBox) {
    const std::string text = "The harbour master looks at your ship and shakes his head";
    // A box height of 0 lets the text take the height it needs, while a height of 20 is kept
    // whatever the text.
    const auto height = [&](Size box, const std::string& text) {
        return SystemLabel(text, regular, 10, box, SystemLabel::Align::Left).contentSize().height;
    };
    const float line = height({400, 0}, text);
    EXPECT_GE(height({100, 0}, text), 3 * line);
    EXPECT_EQ(height({100, 20}, text), 20);
    EXPECT_GE(height({30, 0}, std::string(40, 'W')), 5 * line) << "a word wider than the box breaks";

    const auto label = make<SystemLabel>("Ahoy", regular, 12, Size{200, 100}, SystemLabel::Align::Center);
    label->setAnchor({0, 0});
    root->addChild(label);
    draw();
    EXPECT_NEAR((drawn().left + drawn().right) / 2, 200, 3);
    // The box is 100 units or 200 pixels high, so this leaves only its top fifth.
    EXPECT_GT(drawn().bottom, 160) << "texts start at the top";
}

// Drawn as if all ran from left to right, which U+202D says.
TEST_F(LabelTest, SystemFontsTurnHebrewAndArabic) {
    const struct {
        // The second text is the order on the screen. Numbers are not turned with the words around
        // them, and a second line needs a U+202D of its own because the override ends with its
        // paragraph.
        std::string written, fromTheLeft;
    } cases[] = {
        {"שלום", "םולש"},
        {"עם 250 חביות", "תויבח 250 םע"},
        {"Anna שלום!", "Anna םולש!"},
        {"سلام", "\uFEE1\uFEFC\uFEB3"}, // joined
        {"אב גד\nהו", "דג בא\n\u202Dוה"},
    };
    const auto picture = [&](const std::string& text) {
        root->removeAllChildren();
        const auto label = make<SystemLabel>(text, regular, 12, Size{200, 0}, SystemLabel::Align::Left);
        label->setPosition({240, 160});
        root->addChild(label);
        draw();
        // The name of the lambda hides the member, hence the this.
        return this->picture.pixels;
    };
    for (const auto& c : cases) EXPECT_EQ(picture(c.written), picture("\u202D" + c.fromTheLeft)) << c.written;
}

// The lines of a list that scrolls come and go.
TEST_F(LabelTest, SystemFontsRememberTheLatestTexts) {
    const SystemText::Style style{.bold = false, .pixels = 24};
    const Ref<Texture> first = SystemText::picture("Line 0", style);
    for (int i = 0; i < 200; ++i) SystemText::picture("Line " + std::to_string(i), style);
    EXPECT_EQ(SystemText::picture("Line 0", style), first);
}

TEST_F(LabelTest, LongTextsStayInTheirRoom) {
    const auto drawnText = make<BitmapLabel>("AAAA", "letters.fnt");
    EXPECT_EQ(drawnText->contentSize(), (Size{24, 15}));
    // Four A's are 4 x 12 = 48 pixels or 24 units, so a room of 12 halves both sides. The scale is
    // found anew for each text, and a single A is back at full size.
    drawnText->setRoom(12);
    EXPECT_EQ(drawnText->contentSize(), (Size{12, 7.5f}));
    drawnText->setText("A");
    EXPECT_EQ(drawnText->contentSize(), (Size{6, 15}));

    // What a player wrote is one line, and never too small to read.
    const auto words = make<SystemLabel>("Kidd", regular, 14);
    const float height = words->contentSize().height;
    words->setRoom(95);
    // Text may shrink to about 0.69 of its height and no further; what is still too wide then has
    // to be cut. A line break must not add a second line.
    for (const char* text : {"Kidd", "", "Kidd\nBonny", "William Kidd", "WWWWWWWWWWWWWWWWWWWWWWWW",
                             "東方の船長東方の船長東方の船長"}) {
        words->setText(text);
        EXPECT_LE(words->contentSize().width, 95) << text;
        EXPECT_GE(words->contentSize().height, 0.69f * height) << text;
        EXPECT_LE(words->contentSize().height, height) << text;
    }
    // Looks at the last text of the loop, which has to fill more than 80 of its 95 units.
    EXPECT_GT(words->contentSize().width, 80) << "it is cut no shorter than it must be";
}
