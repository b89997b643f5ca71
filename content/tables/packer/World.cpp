/*
 * Brings the City table together with the ports on the sea plans, checks that both agree, and
 * works out what follows from them: the packed cities and treasure maps, the prices, and the
 * points and costs of conveyance. The constructor builds the list of ports that stand in both;
 * nearly everything else runs over that list, in its order. It holds pointers into the tables and
 * the plans, so neither may change while it is in use. Distances by water come from the routes,
 * counts of seas from waysFrom.
 */
#include "content/tables/packer/World.h"

#include <algorithm>
#include <cmath>

#include "model/City.h"
#include "platform/engine/Number.h"

namespace {

// The Type of the products of which check wants at least one on sale in each city.
constexpr int supplies = 11;
// From this Level on a place has the picture of a city, below it that of a town.
constexpr int cityLevel = 4;

// The harbours to which fleets are conveyed, as the game's tables call their seas.
constexpr struct {
    // The name goes into the head of the conveyance tables; the city is an ID, compared as text.
    const char* column;
    const char* city;
} harbours[] = {
    {"North_Sea", "2001"},      {"Mediterranean", "1011"}, {"North_Atlantic", "5002"}, {"Caribbean", "4014"},
    {"South_Atlantic", "6001"}, {"South_Pacific", "7001"}, {"North_Pacific", "8001"},  {"East_Asia", "9012"},
};

std::string text(double number) { return std::to_string(std::lround(number)); }

std::string fraction(double number) {
    std::string digits = std::to_string(std::lround(1000 + number * 1000));
    return (digits.front() == '2' ? "1." : "0.") + digits.substr(1);
}

// Every market has its whims: a fixed number between -1 and 1 for each pair of a city and a product.
double whim(int city, int product) {
    // Unsigned numbers wrap around by rule, so the same pair gives the same whim in every run.
    // Changing a constant here changes the prices everywhere.
    uint32_t mixed = uint32_t(city) * 2654435761u + uint32_t(product) * 40503u;
    mixed = (mixed ^ mixed >> 15) * 2246822519u;
    mixed = (mixed ^ mixed >> 13) * 3266489917u;
    // The upper 24 bits, divided by 2^23, lie from 0 to below 2.
    return double(mixed >> 8) / double(1 << 23) - 1;
}

} // namespace

// The routes are built from the member seas, as plans is empty-handed once it has been moved.
World::World(const GameTables& tables, std::vector<SeaPlan> plans)
    : tables(tables), seas(std::move(plans)), routes(seas) {
    for (const SeaPlan& sea : seas) {
        for (const Row& city : tables.rows("City")) {
            // The thousands of a city's ID name its sea: 2001 lies in sea 2.
            if (city.whole("ID") / 1000 != sea.id) continue;
            const auto port = std::find_if(sea.ports.begin(), sea.ports.end(),
                                           [&](const SeaPlan::Port& p) { return p.city == city.text("Name"); });
            if (port == sea.ports.end()) {
                Faults::report(city.place,
                               city.text("Name") + " has no port in the plan of sea " + std::to_string(sea.id));
            } else {
                // A city without a port is reported above and left out, so it is missing from all
                // that is worked out later.
                ports.push_back({&city, &sea, &*port});
            }
        }
    }
}

void World::check() const {
    for (const SeaPlan& sea : seas) {
        for (const SeaPlan::Port& port : sea.ports) {
            // The constructor went from the table to the plans; this is the other direction. Ports
            // are compared by address, since the list points into these same plans.
            if (std::none_of(ports.begin(), ports.end(), [&](const Port& p) { return p.port == &port; })) {
                Faults::report(port.place,
                               "the City table has no " + port.city + " in sea " + std::to_string(sea.id));
            }
        }
        for (const SeaPlan::Way& way : sea.ways) {
            if (std::ranges::none_of(seas,
                                     [&](const SeaPlan& to) { return to.id == way.sea && to.wayTo(sea.id); })) {
                Faults::report(sea.placeOf(way.squares.middle()),
                               "no way leads back from sea " + std::to_string(way.sea));
            }
        }
    }
    for (const Port& port : ports) {
        const Row& city = *port.city;
        const int level = city.whole("Level");
        const int boom = city.whole("Development");
        // Level 3, for example, goes with a Development from 20000 to 29999.
        if (level < 1 || level > 10 || boom < (level - 1) * 10000 || boom >= level * 10000) {
            Faults::report(city.place,
                           "a city of Level L has a Development from (L - 1) x 10000 to below L x 10000");
        }
        if (std::none_of(tables.rows("Product").begin(), tables.rows("Product").end(), [&](const Row& product) {
                return product.whole("Type") == supplies && sells(port, product);
            }))
            Faults::report(city.place, city.text("Name") + " sells no supplies: ships could not leave it");
        const auto distances = routes.distancesFrom(port.port->city);
        for (const Port& other : ports) {
            // The port itself is among the others, so one without a berth is reported too: it
            // reaches nothing. packedCities and conveyancePoints count on a berth.
            if (!distances.contains(other.port->city)) {
                Faults::report(port.port->place,
                               "no water leads from " + port.port->city + " to " + other.port->city);
            }
        }
    }
    for (const Row& map : tables.rows("Property/TreasureMap")) {
        for (const SeaPlan& sea : seas) {
            // A map whose MapID fits no sea passes here and is reported by packedTreasureMaps.
            if (sea.id == map.whole("MapID") &&
                sea.isLand({float(map.number("PositionX")), float(map.number("PositionY"))}))
                Faults::report(map.place, map.text("Name") + " leads to dry land");
        }
    }
    // What a record has room for.
    const auto& products = tables.rows("Product");
    if (products.size() > 151) Faults::report(products.back().place, "there are more than 151 products");
    for (const Row& product : products) {
        if (product.whole("ID") < 1 || product.whole("ID") > 4095 || product.whole("Worth") < 1)
            Faults::report(product.place, "a product has an ID from 1 to 4095 and a Worth of at least 1");
    }
}

engine::Value World::packedTreasureMaps() const {
    engine::Value maps = engine::Value::List();
    for (const Row& row : tables.rows("Property/TreasureMap")) {
        engine::Value map = tables.packedRow("Property/TreasureMap", row);
        const auto sea = std::ranges::find(seas, row.whole("MapID"), &SeaPlan::id);
        if (sea == seas.end()) {
            Faults::report(row.place, "there is no sea " + row.text("MapID"));
            continue;
        }
        // Both become shares of the sea's size, and y is turned over to count from the top: 256 in
        // a sea 1024 high gives 0.75.
        map.set("SearchX", engine::textOf(row.number("SearchX") / sea->width()));
        map.set("SearchY", engine::textOf(1 - row.number("SearchY") / sea->height()));
        maps.append(std::move(map));
    }
    return maps;
}

engine::Value World::packedCities() const {
    engine::Value cities = engine::Value::List();
    for (const Port& port : ports) {
        const SeaPlan& sea = *port.sea;
        const engine::Point middle = sea.middle(port.port->column, port.port->row);
        const engine::Point corner = sea.cornerOf(*port.port);
        const engine::Point berth = *port.port->berth;

        engine::Value city = tables.packedRow("City", *port.city);
        city.set("PositionX", text(corner.x));
        city.set("PositionY", text(corner.y));
        city.set("PortX", text(berth.x));
        city.set("PortY", text(berth.y));
        city.set("PosInChartX", fraction(middle.x / sea.width()));
        city.set("PosInChartY", fraction(middle.y / sea.height()));
        int lane = 0;
        for (const char mark : port.port->lanes) {
            for (const Port& other : ports) {
                // Marks are compared only within one sea, as another sea may use the same letters.
                // The number grows only when a neighbour is found, so Adjacent1, Adjacent2 and so
                // on have no gaps.
                if (other.sea == port.sea && other.port->mark == mark)
                    city.set("Adjacent" + std::to_string(++lane), other.city->text("ID"));
            }
        }
        city.set("SpriteName", spriteName(*port.city));
        if (const Row* view = tables.find("View", port.city->text("View"), port.city->place)) {
            const engine::Value spots = tables.packedRow("View", *view);
            // The view's cells are laid over the city's. Its ID takes another name, or it would
            // replace the city's own.
            for (const auto& [column, cell] : spots.dict())
                city.set(column == "ID" ? "BackgroundID" : column, cell);
        }
        engine::Value wares = engine::Value::List();
        for (const std::string& ware : port.city->list("Wares")) {
            if (const Row* product = tables.find("Product", ware, port.city->place))
                wares.append(product->text("ID"));
        }
        city.set("GoodsForSale", std::move(wares));
        cities.append(std::move(city));
    }
    return cities;
}

// A people's towns look alike on the sea map, and its cities too.
std::string World::spriteName(const Row& city) const {
    // Mine ports come first because their picture hangs on their ID, not on a district.
    if (city.whole("Type") == minePort) return "mine-port-" + city.text("ID") + ".png";
    const Row* district = tables.find("District", city.text("District"), city.place);
    const char* size = city.whole("Level") < cityLevel ? "-town.png" : "-city.png";
    return district ? "port-" + district->text("Sprite") + size : "";
}

std::vector<std::vector<std::string>> World::priceTable() const {
    std::vector<std::vector<std::string>> rows{{"ID"}};
    for (const Port& port : ports) rows.front().push_back(port.port->city);
    std::vector<std::map<std::string, double>> distances;
    // Worked out once for each port and kept in the order of ports, because a search goes over the
    // squares of all seas and would otherwise be repeated for every product.
    for (const Port& port : ports) distances.push_back(routes.distancesFrom(port.port->city));
    for (const Row& product : tables.rows("Product")) {
        rows.push_back({product.text("ID")});
        for (size_t i = 0; i < ports.size(); ++i)
            rows.back().push_back(std::to_string(priceIn(ports[i], product, distances[i])));
    }
    return rows;
}

std::vector<std::vector<std::string>> World::conveyancePoints() const {
    // Filled side by side: a harbour whose city is missing drops out of both, so names and points
    // still match.
    std::vector<std::string> names, points;
    for (const auto& harbour : harbours) {
        const Port* port = portOf(harbour.city);
        if (!port) continue;
        names.push_back(harbour.column);
        points.push_back(text(port->port->berth->x) + "," + text(port->port->berth->y));
    }
    // The same points stand in each row, one row for each harbour to start from, and the first row
    // then gives way to the names.
    std::vector<std::vector<std::string>> rows(1 + std::size(harbours), points);
    rows.front() = names;
    return rows;
}

std::vector<std::vector<std::string>> World::conveyanceCosts() const {
    std::vector<std::vector<std::string>> rows{{}};
    for (const auto& from : harbours) {
        rows.front().push_back(from.column);
        rows.emplace_back();
        const Port* start = portOf(from.city);
        if (!start) continue;
        const std::map<int, int> ways = waysFrom(start->sea->id);
        for (const auto& to : harbours) {
            const Port* end = portOf(to.city);
            // The cost grows with the number of ways between the seas: with a Conveyance of 500,
            // two ways cost 1000, and a harbour in the same sea costs 0.
            if (end && ways.contains(end->sea->id))
                rows.back().push_back(text(market("Conveyance") * ways.at(end->sea->id)));
        }
    }
    return rows;
}

const World::Port* World::portOf(const char* cityID) const {
    for (const Port& port : ports)
        if (port.city->text("ID") == cityID) return &port;
    // There is no row to point at when the city is missing, so the report names the top of the
    // table's file.
    Faults::report({"content/tables/cities.txt", 1},
                   std::string("fleets can't be conveyed without city ") + cityID);
    return nullptr;
}

std::map<int, int> World::waysFrom(int start) const {
    // Spreads out from the start sea by sea, so the first count found for a sea is the smallest.
    // With ways from 1 to 2 and from 2 to 3, a start at 1 gives 0, 1 and 2.
    std::map<int, int> found{{start, 0}};
    for (std::vector<int> next{start}; !next.empty(); next.erase(next.begin())) {
        for (const SeaPlan& sea : seas) {
            if (sea.id != next.front()) continue;
            // try_emplace leaves a known sea alone, and only new ones are queued, which ends the
            // loop even when the ways form a ring.
            for (const SeaPlan::Way& way : sea.ways)
                if (found.try_emplace(way.sea, found[sea.id] + 1).second) next.push_back(way.sea);
        }
    }
    return found;
}

double World::market(const char* rule) const {
    const Row* row = tables.find("Market", rule, {"content/tables/market.txt", 1});
    // A missing rule counts as 0.
    return row ? row->number("Value") : 0;
}

bool World::sells(const Port& port, const Row& product) const {
    for (const std::string& ware : port.city->list("Wares"))
        if (ware == product.text("Name") || ware == product.text("ID")) return true;
    return false;
}

// Goods are cheap where they are made. Elsewhere they cost more the farther the nearest port lies that sells them,
// and more still where people are fond of them.
int World::priceIn(const Port& port, const Row& product, const std::map<std::string, double>& distances) const {
    // The whim moves the price by at most the share that the rule Whim sets, up or down: with 0.1
    // and a Price of 100 it stays between 90 and 110.
    double price =
        product.number("Price") * (1 + market("Whim") * whim(port.city->whole("ID"), product.whole("ID")));
    if (!sells(port, product)) {
        // Far is also the upper bound: a product that is sold farther away, or nowhere within
        // reach, is priced as if it came from there.
        double nearest = market("Far");
        for (const Port& other : ports) {
            if (sells(other, product) && distances.contains(other.port->city))
                nearest = std::min(nearest, distances.at(other.port->city));
        }
        // With Far 4000, Rise 0.5 and Curve 1, a nearest seller at 2000 makes the price 1.25 times
        // as high. A larger Curve keeps prices low for longer and lets them climb near Far.
        price *= 1 + market("Rise") * std::pow(nearest / market("Far"), market("Curve"));
        for (const std::string& district : product.list("Sought"))
            if (district == port.city->text("District")) price *= market("Fondness");
    }
    // Rounding could bring a cheap product down to 0, so the least price is 1.
    return int(std::max<long>(1, std::lround(price)));
}
