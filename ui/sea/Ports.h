#pragma once

#include <cstdint>
#include <string>

#include "controller/CityCommands.h"
#include "platform/engine/Menu.h"
#include "ui/toolkit/Listening.h"

// The ports on the shores of this sea, as far as the player knows them. A finger finds them.
class Ports : public Listening<engine::Menu> {
public:
    // The callback gets the port, whose tag is the city's id.
    explicit Ports(const engine::Callback& onTap);

    // None when there is no such city here.
    engine::MenuItem* iconOf(uint32_t cityID) const;

    void eventSetCittShow(const _CityShow& city) override;
    void eventShowMinePort(uint32_t cityID) override;

private:
    void addPort(const _GameCity& city, const engine::Callback& onTap);
    void addMinePort(engine::MenuItem& icon, const _GameCity& city);
    void addDefence(engine::MenuItem& icon);
};
