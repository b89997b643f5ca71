/*
 * Checks how marked-up text becomes placed letters and pictures: line breaks, broken input,
 * colours, picture sizes and words that the font can't write. The fixture writes a small font and
 * a picture into a package of its own, sets a text with them and keeps the resulting size. From
 * the letters' places it rebuilds the lines as a plain string, which most cases compare. The last
 * tests go through the label, whose sizes are half the pixel numbers, and through the limit for
 * pictures in other players' texts.
 */
#include "ui/toolkit/RichText.h"

#include <algorithm>

#include "tests/engine/Canvas.h"
#include "tests/engine/Package.h"
#include "ui/toolkit/RichLabel.h"

using engine::Color;
using engine::Size;

namespace {

constexpr Color ink{1, 2, 3};

// With a font whose letters are 10 pixels wide, in lines of 20, for ASCII only.
class RichTextTest : public testing::Test {
protected:
    RichTextTest() {
        savePicture("letters.png", 16, 16);
        savePicture("bell.png", 30, 50);
        std::string font = "common lineHeight=20\npage id=0 file=\"letters.png\"\n";
        // Each glyph's x in the sheet is its own character code, which is how lines() gets the
        // letter back from the glyph.
        for (int id = ' '; id < 127; ++id) {
            const std::string number = std::to_string(id);
            font += "char id=" + number + " x=" + number + " y=0 width=8 height=16 xadvance=10\n";
        }
        // It makes "turn her." 86 pixels wide instead of 90, just the width that its case below
        // allows.
        font += "kerning first=114 second=46 amount=-4\n"; // r.
        package.write("letters.fnt", font);
    }
    void savePicture(const std::string& name, int width, int height) const {
        // Four bytes a pixel, all 255: opaque white.
        const std::vector<uint8_t> pixels(size_t(width * height * 4), 255);
        engine::Picture{width, height, pixels}.savePng(package.path + name);
    }
    // Leaves the measured size in the member of that name, so a test has to read it before it sets
    // another text.
    RichText set(const std::string& text, float width) {
        RichText rich(*font(), width, ink);
        rich.add(text);
        size = rich.finish();
        return rich;
    }
    engine::Ref<engine::BitmapFont> font() const { return engine::BitmapFont::get("letters.fnt"); }
    // The lines from the top, with "|" between them; an empty one shows as well.
    std::string lines(const std::string& text, float width) {
        const RichText rich = set(text, width);
        // One bar fewer than there are lines, so the text must be at least one line of 20 high,
        // and no picture may make a line higher.
        std::string all(size_t(size.height / 20) - 1, '|');
        // From the last letter to the first, each put at the start of its line, so that the
        // letters of a line end up in reading order.
        for (size_t i = rich.letters.size(); i-- > 0;) {
            const auto& letter = rich.letters[i];
            const size_t line = size_t((size.height - letter.place.y - 1) / 20);
            size_t place = 0;
            for (size_t bars = 0; bars < line; ++place) bars += all[place] == '|';
            all.insert(place, 1, char(letter.glyph->part.x));
        }
        return all;
    }

    Package package;
    Size size;
};

} // namespace

TEST_F(RichTextTest, BreaksLinesWhereAReaderExpectsIt) {
    // A letter takes 10 pixels, so "ab cd" would just fit into 50, but its comma would not, and
    // "cd," moves down as a whole. The last case has room for 65 letters and still breaks after
    // 64: a long word is also cut by its count.
    const struct {
        std::string text;
        float width;
        std::string lines;
    } cases[] = {
        {"Gold: 1200", 100, "Gold: 1200"},
        {"Gold: 1200", 90, "Gold: |1200"},
        {"Gold: 1200", 50, "Gold:|1200"}, // the blank takes no place in the next line
        {"turn her.", 86, "turn her."},   // a stop that moves closer doesn't leave its word
        {"x120", 30, "x|120"},
        {"galleon", 30, "gal|leo|n"},
        {"ab cd, e", 50, "ab |cd, e"},   // a comma never starts a line
        {"buy 1,250", 80, "buy |1,250"}, // no break inside a number
        {"we don't", 60, "we |don't"},
        {"say (ay) +5", 40, "say |(ay)|+5"},
        {"well-known", 60, "well-|known"},
        {"a\n\nb", 100, "a||b"},
        {"ab", 1, "a|b"},
        {std::string(70, 'a'), 650, std::string(64, 'a') + "|" + std::string(6, 'a')},
    };
    for (const auto& c : cases) EXPECT_EQ(lines(c.text, c.width), c.lines) << c.text << " in " << c.width;
}

// Server and players write these texts, too.
TEST_F(RichTextTest, SurvivesWhatIsNoText) {
    // E6 opens a character of three bytes and only two are there; FF and C0 never occur in UTF-8.
    // A tag that isn't closed swallows the rest. The bell exists, but a name with a path in it
    // brings no picture.
    const struct {
        std::string text, lines;
    } cases[] = {
        {"ab\xE6\x9D", "ab"},
        {"a\xFF\xC0z", "az"},
        {"a<color=1", "a"},
        {"a<>b", "ab"},
        {"a<x=" + std::string(600, 'x') + ">b", "ab"},
        {"a<color=1,2\nscale=x\nimage>b", "ab"},
        {"a<image=/etc/bell.png>b<image=sub/../bell.png>c<sprite=nothing.png>d", "abcd"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(lines(c.text, 400), c.lines);
        EXPECT_TRUE(set(c.text, 400).pictures.empty()) << c.text;
    }
}

TEST_F(RichTextTest, TagsColourWhatFollows) {
    const RichText rich = set("a<color=255,0,0>b<color=default>c<color=0,999,-1>d", 400);
    // "default" goes back to the colour given to the constructor, and numbers out of range are
    // clamped: 0,999,-1 becomes 0,255,0.
    const Color expected[] = {ink, {255, 0, 0}, ink, {0, 255, 0}};
    for (size_t i = 0; i < 4; ++i) EXPECT_EQ(rich.letters[i].color, expected[i]) << i;
}

TEST_F(RichTextTest, APictureMakesRoomForItself) {
    // 30 x 50, at the end of the first of two lines.
    const RichText rich = set("ab<image=bell.png>c\nd", 100);
    // The picture takes 4 pixels more than its own width: 20 + 34 + 10 = 64. The first line grows
    // to 50, the second stays at 20.
    EXPECT_EQ(size, (Size{64, 70}));
    EXPECT_EQ(rich.pictures.at(0)->positionInPixels(), (engine::Point{20, 20}));
    EXPECT_EQ(rich.letters[0].place.y, rich.letters[2].place.y) << "its line stands on one foot";
    EXPECT_EQ(rich.letters[0].place.y - rich.letters[3].place.y, 20);

    set("ab<image=bell.png\nscale=0.2>c", 100);
    // Scaled to 6 x 10 it is lower than the letters, so the line keeps its height: 20 + 6 + 4 + 10
    // = 40 wide.
    EXPECT_EQ(size, (Size{40, 20}));
    set("ab<image=bell.png>12", 60);
    // All in one line would need 20 + 34 + 20 = 74 of the 60 pixels.
    EXPECT_EQ(size, (Size{54, 70})) << "a coin and its price go to the next line together";
}

// Names come in all scripts, and a sentence without its name tells nothing.
TEST_F(RichTextTest, WordsThatTheFontLacksArePictures) {
    // Neighbouring words of this kind share one picture, blanks and commas between or after them
    // included, but a picture never spans two lines: the ten names wrap once and make two.
    const struct {
        std::string text, lines;
        size_t pictures;
    } cases[] = {
        {"a 東 b", "a  b", 1},
        {"a <color=9,9,9>Анна Ли<color=default>: b", "a : b", 1},
        {"שלום עולם, a", " a", 1},
        {"Анна Анна Анна Анна Анна Анна Анна Анна Анна Анна", "|", 2},
        {std::string("a") + "\u200B" + "b\r\n", "ab|", 0}, // nobody sees these
    };
    for (const auto& c : cases) {
        EXPECT_EQ(lines(c.text, 400), c.lines);
        const RichText rich = set(c.text, 400);
        // An assertion that ends the test, since the first picture of a case is used after the
        // loop.
        ASSERT_EQ(rich.pictures.size(), c.pictures) << c.text;
        EXPECT_LE(size.width, 400) << c.text;
        EXPECT_EQ(size.height, std::ranges::count(c.lines, '|') * 20 + 20) << "letters make no line higher";
    }
    EXPECT_EQ(set(cases[1].text, 400).pictures[0]->color(), (Color{9, 9, 9}));
    set("Анна", 10);
    EXPECT_EQ(size.width, 10) << "a word wider than the line";

    const auto label = RichLabel::labelWithSize({200, 0}, "letters.fnt");
    label->setText("Анна");
    label->setColor(ink);
    // The colour is set after the text, so it has to reach pictures that are already there.
    EXPECT_EQ(label->children().at(0)->color(), ink);
}

TEST_F(RichTextTest, ALabelShowsItsLatestTextOnly) {
    const auto label = RichLabel::labelWithSize({50, 0}, "letters.fnt");
    label->setText("one\ntwo\n<image=bell.png>three");
    // In pixels 34 + 50 = 84 wide and 20 + 20 + 50 = 90 high, halved.
    EXPECT_EQ(label->contentSize(), (Size{42, 45}));
    EXPECT_EQ(label->children().size(), 1u);
    label->setOpacity(100);
    EXPECT_EQ(label->children()[0]->opacity(), 100);
    label->setText("four");
    EXPECT_EQ(label->contentSize(), (Size{20, 10}));
    EXPECT_TRUE(label->children().empty());
}

// The picture is 50 high.
TEST_F(RichTextTest, PicturesOfOtherPlayersStaySmall) {
    // The limit is 40. A scale of 0.5 gives 25 and stays, 9 would give 450 and is cut to 40, and
    // zero or less counts as no scale of its own.
    const struct {
        const char* text;
        float height;
    } cases[] = {
        {"a<image=bell.png\nscale=0.5>b", 25}, {"<image=bell.png>", 40},          {"<image=bell.png\nscale=9", 40},
        {"<image=bell.png\nscale=-1>", 40},    {"<image=bell.png\nscale=0>", 40},
    };
    for (const auto& c : cases) {
        const RichText rich = set(withSmallPictures(c.text, 40), 200);
        ASSERT_EQ(rich.pictures.size(), 1u) << c.text;
        const auto& picture = rich.pictures[0];
        EXPECT_NEAR(picture->contentSizeInPixels().height * picture->scaleY(), c.height, 0.1f) << c.text;
    }
    EXPECT_EQ(withSmallPictures("<color=1,2,3>a < b", 40), "<color=1,2,3>a < b>") << "a tag ends with the text";
}
