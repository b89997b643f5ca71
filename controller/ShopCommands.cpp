#include "controller/ShopCommands.h"

#include "online/CVipManager.h"

float ShopCommands::getTradeScale() const { return CVipManager::singleton()->getTradeScale(); }
float ShopCommands::getStoreDiscount() const { return CVipManager::singleton()->getStoreDiscount(); }
float ShopCommands::getShipMakeDiscount() const { return CVipManager::singleton()->getShipMakeDiscount(); }
float ShopCommands::getRefreshAdjutantDiscount() const {
    return CVipManager::singleton()->getRefreshAdjutantDiscount();
}
float ShopCommands::getRemakeAdjutatDiscount() const {
    return CVipManager::singleton()->getRemakeAdjutatDiscount();
}
float ShopCommands::getExpSacle() const { return CVipManager::singleton()->getExpSacle(); }
