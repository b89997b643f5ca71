#pragma once

#include <cstdint>
#include <string>

// Gold for real money. The app's Java part deals with the shop where the player pays, and reports each step.
class StoreManager {
public:
    // The pack that the player has paid, one of six.
    static void onPurchaseProduct(int32_t pack, const std::string& order);
    // How far he came; see PackSend::sendPurchaseStepResult.
    static void onPurchaseStep(int32_t step, int32_t pack);
};
