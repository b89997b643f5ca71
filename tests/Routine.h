#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "controller/AdjutantCommands.h"
#include "controller/CityCommands.h"
#include "controller/DigCommands.h"
#include "controller/MarketCommands.h"
#include "controller/PlayerCommands.h"
#include "model/Excavation.h"
#include "script/ScriptMgr.h"

// What every captain does again and again, with the screens' commands: for programs that play long stretches of the game.

// Everything in his hold; answers what it had cost him.
inline int64_t sellCargo() {
    int64_t cost = 0;
    while (marketDesk().numOfHoldGoods() > 0) {
        const _GameHoldGoods goods = marketDesk().gameHoldGoodsAtIndex(0);
        cost += goods.cost * goods.quantity;
        marketDesk().sellGoodsAtIndex(0, int32_t(goods.quantity));
        ScriptMgr::singleton()->onSellGoods(goods.id, goods.quantity);
    }
    return cost;
}

// As much of each as there is, has room, and leaves him so many coins; answers what he has bought.
inline std::string fillHold(const std::vector<uint32_t>& wishes, int64_t coinsToKeep, int64_t most = INT32_MAX) {
    std::string bought;
    for (const uint32_t wish : wishes) {
        for (int32_t i = 0; i < marketDesk().numOfMarketGoods(); ++i) {
            const _GameMarketGoods goods = marketDesk().gameMarketGoodsAtIndex(i);
            const int64_t affordable =
                (playerDesk().gamePlayer().coins - coinsToKeep) / std::max<int64_t>(1, goods.price);
            const int64_t number = std::min({marketDesk().tryToBuyGoodsAtIndex(i), affordable, most});
            if (goods.id != wish || number <= 0) continue;
            marketDesk().buyGoodsAtIndex(i, int32_t(number));
            ScriptMgr::singleton()->onBuyGoods(goods.id, number);
            bought += (bought.empty() ? "" : " and ") + std::to_string(number) + " " + goods.name;
        }
    }
    return bought;
}

inline void supplyCrew() {
    cityDesk().gameAddSailor();
    cityDesk().gameAddSupply();
    cityDesk().gameAddDurable();
}

// The place of the cheapest officer in the pub; -1 when nobody sits there.
inline int32_t cheapestOfficer() {
    int32_t cheapest = -1;
    for (int32_t i = 0; i < adjutantDesk().numOfEnlistAdjutant(); ++i) {
        const _GameAdjutant guest = adjutantDesk().gameEnlistAdjutantAtIndex(i);
        if (guest.id && (cheapest < 0 || guest.price < adjutantDesk().gameEnlistAdjutantAtIndex(cheapest).price))
            cheapest = i;
    }
    return cheapest;
}

// Row by row, there and back, until the dig is over.
inline void digAllGround(const std::function<void()>& afterStep) {
    for (int32_t row = 0; row < Excavation::rows; ++row) {
        for (int32_t step = row == 0 ? 1 : 0; step < Excavation::columns; ++step) {
            const int32_t dx = step == 0 ? 0 : row % 2 ? -1 : 1;
            digDesk().digMoveOffsetColRow(dx, step == 0);
            afterStep();
            if (digDesk().checkExcavationFinish() != digAnswers::goesOn) return;
        }
    }
}
