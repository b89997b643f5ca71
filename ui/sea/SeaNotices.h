#pragma once

#include <cstdint>

#include "platform/engine/Node.h"
#include "ui/toolkit/Listening.h"

// What the captain hears under way: a port lies ahead, another sea begins, the supplies run low. Each holds his ship until
// he has answered.
class SeaNotices : public Listening<engine::Node> {
public:
    SeaNotices();

    void eventInCityPortDistance(uint32_t cityID) override;
    void eventInMapEntry(const _GameMapEntry& entry) override;
    void eventNoFoodAtSea(int32_t level) override;
    void eventNoSailorAtSea(int32_t level) override;
    void eventRefreshPirateShip() override;
    void eventAdjutantLevelUp(const _GameAdjutantLevelUp& rise) override;
    void eventAdjutantDealSalary(const _GameAdjutantPaySalary& payment) override;
    void eventChallenge15Tips(const _Challenge15_tips& tip) override;

private:
    void enterPort(engine::Object* city);
    void onChangeMap(engine::Object* entry);
    void changeMap(engine::Object* entry);
    void onNoSailor();
    // The faith of an officer has filled the larder.
    bool believe();
};
