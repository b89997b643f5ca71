#pragma once

#include <map>
#include <string>
#include <vector>

#include "content/tables/packer/GameTables.h"
#include "content/tables/packer/SeaPlan.h"
#include "content/tables/packer/SeaRoutes.h"

// The seas with their ports, and what everything costs there.
class World {
public:
    World(const GameTables& tables, std::vector<SeaPlan> seas);

    // Ports on their coasts and joined by lanes, supplies in all of them, limits that the game's records set.
    void check() const;

    // The game's "City" table: the cities of cities.txt with the places that the plans give them.
    engine::Value packedCities() const;
    // The treasure maps as the game reads them: they tell a place as shares of the sea's chart, from its upper left.
    engine::Value packedTreasureMaps() const;
    // One row for each product: its ID, then its base price in every city, sea by sea.
    std::vector<std::vector<std::string>> priceTable() const;
    // Where fleets appear that are conveyed across the world, and what it costs: a row for each harbour that they
    // leave, a column for each where they arrive.
    std::vector<std::vector<std::string>> conveyancePoints() const;
    std::vector<std::vector<std::string>> conveyanceCosts() const;

private:
    struct Port {
        const Row* city;
        const SeaPlan* sea;
        const SeaPlan::Port* port;
    };

    std::string spriteName(const Row& city) const;
    const Port* portOf(const char* cityID) const;
    // How many ways between seas lead from one to each other.
    std::map<int, int> waysFrom(int sea) const;
    double market(const char* rule) const;
    bool sells(const Port& port, const Row& product) const;
    int priceIn(const Port& port, const Row& product, const std::map<std::string, double>& distances) const;

    const GameTables& tables;
    std::vector<SeaPlan> seas;
    SeaRoutes routes;
    // In the order of the price table: sea by sea, each in the order of the City table.
    std::vector<Port> ports;
};
