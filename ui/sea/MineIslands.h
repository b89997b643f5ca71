#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "platform/engine/Menu.h"
#include "ui/toolkit/Listening.h"

struct _MineislandData;

// The hundred islands of the mine waters, and who holds each. A finger finds them.
class MineIslands : public Listening<engine::Menu> {
public:
    // The callback gets the island, whose tag is its number.
    explicit MineIslands(const engine::Callback& onTap);

    void eventMineStateUpdate(int32_t island) override;
    void eventMineOccupyQuaryResult(int32_t island) override { updateMineByID(island); }
    void eventMineChoosed(int32_t island) override;
    // A face has arrived.
    void dealwithHeadImage(const std::string& id) override;

private:
    struct Island {
        engine::Ref<engine::MenuItem> icon;
        engine::Ref<engine::Node> detail;
    };
    void addIsland(int32_t number, const engine::Callback& onTap);
    void addMiners(engine::Node* icon);
    void updateMineByID(int32_t island);
    void askWhatHasChanged();
    static void showHolder(engine::Node* board, const _MineislandData& data);

    std::map<int32_t, Island> islands;
    engine::Ref<engine::Node> marker;
};
