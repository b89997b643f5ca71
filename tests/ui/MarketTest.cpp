/*
 * Tries the gallery's market, from the touch on a ware to the question and the sale, and holds the
 * page of the docs against the market's sources. The fixture stocks six wares and leaves the
 * captain's hold empty.
 */
#include "tests/gallery/Market.h"

#include <gmock/gmock.h>

#include <fstream>
#include <iterator>
#include <sstream>

#include "tests/ui/GameStage.h"

using testing::HasSubstr;
using testing::Not;

namespace {

struct MarketTest : GameStage {
    MarketTest() {
        std::vector<Ware> wares;
        for (const char* name : {"Pepper", "Rum", "Silk", "Tea", "Salt", "Ham"}) {
            wares.push_back({"food-icon.png", name, "", 9, 10});
        }
        market = show(engine::make<Market>(wares, std::vector<Ware>{}));
        market->show();
        play(14);
    }
    static constexpr engine::Point tea{200, 190}, button{700, 102}, yes{376, 214}, sell{280, 486};
    engine::Ref<Market> market;
};

} // namespace

TEST_F(MarketTest, AsksBeforeItSells) {
    press(tea);
    press(button);
    play(14);
    EXPECT_THAT(textsOf(*layer), HasSubstr("Tea: 5 for"));
    press(yes);
    // The texts are joined without a space: the name, the ware's 10, and 4 left, which is its 9
    // less the 5 asked for.
    EXPECT_THAT(textsOf(*market), HasSubstr("Tea104 left"));
    press(sell); // an empty hold
    press(tea);
    press(button);
    EXPECT_THAT(textsOf(*market), Not(HasSubstr("left")));
}

// New screens are written after this page.
TEST_F(MarketTest, IsTheOneOfTheDocs) {
    const auto read = [](const char* file) {
        std::ifstream source(SOURCE_FOLDER "/" + std::string(file));
        return std::string(std::istreambuf_iterator(source), {});
    };
    const std::string sources =
        read("tests/gallery/Market.h") + read("tests/gallery/Market.cpp") + read("tests/ui/MarketTest.cpp");
    std::istringstream page(read("docs/screens.md"));
    int codeLines = 0;
    bool isCode = false;
    for (std::string line; std::getline(page, line);) {
        const bool isFence = line.starts_with("```");
        if (isFence) isCode = !isCode;
        if (isFence || !isCode) continue;
        // The newline ties the match to the end of a source line, so a line cut short fails;
        // missing indentation doesn't matter.
        EXPECT_THAT(sources, HasSubstr(line + "\n"));
        ++codeLines;
    }
    // A page that can't be read, or has no fences, would otherwise pass with nothing compared.
    EXPECT_GT(codeLines, 40);
}
