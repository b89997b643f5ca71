#pragma once

#include <functional>

#include "ui/toolkit/OfferCards.h"

enum EShopClass : int32_t;

// A shelf of the store with cards.
class StoreShelf : public OfferCards {
protected:
    explicit StoreShelf(EShopClass shelf);

private:
    int32_t count() const override;
    Card cardOf(int32_t index) const override;
    void fill(engine::Node* card, int32_t index) const override;
    void ask(int32_t index) override;

    const EShopClass shelf;
};

// What officers learn from, for gold.
class StoreBuyBookLayer : public StoreShelf {
public:
    StoreBuyBookLayer();
};

// Books of skills, and cargo, for reputation.
class StoreBuyComponentLayer : public StoreShelf {
public:
    StoreBuyComponentLayer();
};

// The question of every shelf, and what comes of it.
void askToBuyInStore(engine::Object* tab, EShopClass shelf, int32_t index, int64_t price, const std::string& name,
                     const std::function<void()>& onBought);
