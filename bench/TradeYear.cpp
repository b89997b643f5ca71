// Plays the year of a captain who has 10,000 coins and no ship, and always sails where the next cargo pays best, as
// often as YEARS says, each time with other luck. Writes a picture of the first year: his coins, and one good's price
// in three ports:
//
//     trade_year_bench PICTURE.svg [YEARS]

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <map>
#include <string>
#include <vector>

#include "bench/GreedyCaptain.h"
#include "model/Product.h"
#include "platform/engine/Random.h"
#include "tests/GameFolder.h"

namespace {

constexpr uint32_t firstShip = 111001;
constexpr size_t yearLength = 365;

// Whose price is drawn, and where.
constexpr uint32_t timber = 2001;
constexpr uint32_t watchedCities[] = {2013, 2014, 2017};

// What one year brings, day by day.
struct Year {
    // The index is the day. Each list of prices grows in the same loop as the coins, so all have
    // the same length.
    std::vector<double> coins;
    std::map<uint32_t, std::vector<double>> prices;
};

Year playYear() {
    Year year;
    player().setMoney(10'000);
    player().buyShip(firstShip);
    uint32_t today = 0;
    // Catches up on the days since the last call and gives each the present values: with today at
    // 10 and the calendar at 13, days 10, 11 and 12 get the same entry. A call can pass the end of
    // the year, so the lists may be longer than 365 days. The result says whether the year still
    // runs.
    GreedyCaptain captain([&] {
        for (const uint32_t days = GameModel::singleton()->getTime()->getDays(); today < days; ++today) {
            year.coins.push_back(double(player().getMoney()));
            for (const uint32_t id : watchedCities) {
                City* city = CCityManager::singleton()->GetCity(id);
                year.prices[id].push_back(city->GetGoodsInCityWithID(timber)->getActualPriceForBuy(city));
            }
        }
        return today < yearLength;
    });
    while (captain.makeVoyage()) {
    }
    return year;
}

// One diagram of lines over the year, each with its name.
class Diagram {
public:
    Diagram(std::string title, int top) : title(std::move(title)), top(top) {}
    void add(const std::string& name, const std::vector<double>& values) {
        lines.emplace_back(name, values);
        // The list must not be empty. All lines of a diagram share this highest value and so can
        // be compared with each other.
        highest = std::max(highest, *std::ranges::max_element(values));
    }

    std::string svg() const {
        // One colour for each line, so a diagram holds at most three, as many as there are watched
        // cities.
        constexpr const char* colours[] = {"#1b6ca8", "#c0392b", "#2e8b57"};
        std::string text = label(20, top - 10, "#333", title + ", up to " + std::to_string(int64_t(highest)));
        for (size_t i = 0; i < lines.size(); ++i) {
            const auto& [name, values] = lines[i];
            text += "<polyline fill='none' stroke='" + std::string(colours[i]) + "' points='";
            // Each line needs a value for all 365 days; later ones are not drawn.
            for (size_t day = 0; day < yearLength; ++day) {
                // Two units for each day, so the last point is at 748, left of the names at 760.
                // The highest value lies at top and zero at top + 220; with top at 40, half the
                // highest lies at 150.
                text += std::to_string(20 + 2 * day) + "," +
                        std::to_string(top + height * (1 - values[day] / highest)) + " ";
            }
            text += "'/>" + label(760, top + 20 + 20 * int(i), colours[i], name);
        }
        return text;
    }

private:
    static constexpr int height = 220;

    static std::string label(int x, int y, const std::string& colour, const std::string& text) {
        return "<text x='" + std::to_string(x) + "' y='" + std::to_string(y) + "' fill='" + colour + "'>" + text +
               "</text>\n";
    }

    std::string title;
    int top;
    // Starts at 1 and only grows, so svg() never divides by zero.
    double highest = 1;
    std::vector<std::pair<std::string, std::vector<double>>> lines;
};

void draw(const Year& year, const char* picture) {
    // Each diagram is 220 high: the first reaches from 40 to 260, the second from 320 to 540,
    // within the picture's 560.
    Diagram coins("His coins", 40), prices(Product::GetProduct(timber)->getName(), 320);
    coins.add("coins", year.coins);
    for (const auto& [id, values] : year.prices)
        prices.add(CCityManager::singleton()->GetCity(id)->getName(), values);
    std::ofstream(picture)
        << "<svg xmlns='http://www.w3.org/2000/svg' width='900' height='560' "
           "font-family='sans-serif' font-size='13'><rect width='900' height='560' fill='#fff'/>\n"
        << coins.svg() << prices.svg() << "</svg>\n";
}

} // namespace

int main(int count, char** arguments) {
    // Text that is no number becomes 0 and is refused below along with negative numbers.
    const int years = count == 3 ? std::atoi(arguments[2]) : 1;
    if (count < 2 || count > 3 || years < 1) {
        std::puts("usage: trade_year_bench PICTURE.svg [YEARS]");
        return 2;
    }
    const GameFolder folder;
    std::vector<double> ends;
    for (int year = 1; year <= years; ++year) {
        // Seeded with the year's number before the game is loaded, so the same year plays out
        // alike in each run of the program.
        engine::seedRandom(uint64_t(year));
        GameModel* model = GameModel::singleton();
        // The model is a singleton and still holds the year before, so it is loaded and reset
        // before each new game.
        model->loadBasicGameData();
        model->resetGameData();
        model->initNewGameInfo();
        const Year result = playYear();
        ends.push_back(result.coins.back());
        if (year == 1) draw(result, arguments[1]);
    }
    // Sorted, the least comes first and the most last. With four years the middle one is the third
    // smallest; with one year all three numbers are the same.
    std::ranges::sort(ends);
    std::printf("After a year he has %.0f coins at the least, %.0f in the middle, %.0f at the most.\n",
                ends.front(), ends[ends.size() / 2], ends.back());
}
