#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "foundation/Held.h"

namespace engine {
class Value;
}

class Adjutant;

enum _PropertyType : int32_t {
    _PropertyAny, // only asks
    _PropertyPaper,
    _PropertySkill,
    _PropertyTraining,
    _PropertyTreasureMap,
    _PropertyMaterial, // award boxes are materials too
    _PropertyMedal,
};

// Items that rules know by their number.
namespace things {
enum : uint32_t { quartz = 5004, medal = 5101 };
}

// An item of the player's bag, and the template that it was made from: both are the same, for an item is a copy of
// its template. Materials and medals are this class itself; they stack, so that one item counts for many.
class Property {
public:
    Property(_PropertyType type, const engine::Value& row);
    virtual ~Property() = default;
    virtual std::unique_ptr<Property> copy() const { return std::make_unique<Property>(*this); }

    _PropertyType type() const { return kind; }
    bool isInstanceOf(_PropertyType asked) const { return asked == _PropertyAny || asked == kind; }
    // How many one item can count for.
    int64_t getMaxOverlappedNumber() const;
    bool stacks() const { return getMaxOverlappedNumber() > 1; }

    // What a shop takes for it, and what it pays.
    virtual int64_t getPrice() const { return 1000; }
    virtual int64_t getSalePrice() const { return getPrice(); }

    uint32_t getID() const { return id; }
    const std::string& getName() const { return name; }
    const std::string& getIcon() const { return icon; }
    const std::string& getDescription() const { return description; }
    const std::string& GetProduceArea() const { return produceArea; }
    bool isNotForSale() const { return notForSale; }
    void setNotForSale(bool on) { notForSale = on; }
    int64_t getCount() const { return count; }
    void setCount(int64_t number) { count = number; }

private:
    _PropertyType kind;
    uint32_t id;
    std::string name, icon, description, produceArea;
    bool notForSale = false;
    Count count = 1;
};

// A ship's blueprint: a shipyard can build the ship from it.
class Paper : public Property {
public:
    explicit Paper(const engine::Value& row);
    std::unique_ptr<Property> copy() const override { return std::make_unique<Paper>(*this); }
    int64_t getPrice() const override;
    int64_t getSalePrice() const override;

    uint32_t getShipBaseID() const { return shipBaseID; }

private:
    uint32_t shipBaseID;
};

// Teaches an adjutant a skill.
class SkillProp : public Property {
public:
    explicit SkillProp(const engine::Value& row);
    std::unique_ptr<Property> copy() const override { return std::make_unique<SkillProp>(*this); }
    int64_t getSalePrice() const override { return price; }

    // 0 learnt; 1 he knows it; 2 he lacks the skill that it builds on; 3 he has the better one; -1 no such slot. A
    // skill that replaces the one it builds on goes to that one's slot.
    int32_t trainAdjutant(Adjutant* adjutant, int32_t slot) const;

    int32_t getSkillID() const { return skillID; }

private:
    // The skill, the one that it builds on, and the one that is better still; 0 for none.
    int32_t skillID, preSkillID, advSkillID;
    BigCount price;
};

// Trains one of an adjutant's attributes.
class TrainingProp : public Property {
public:
    explicit TrainingProp(const engine::Value& row);
    std::unique_ptr<Property> copy() const override { return std::make_unique<TrainingProp>(*this); }
    int64_t getSalePrice() const override { return price; }

    // False when his level is too low.
    bool trainAdjutant(Adjutant* adjutant) const;

    int64_t getRequiredLv() const { return requiredLv; }
    // Only the first that is not 0 counts.
    int64_t getExplore() const { return explore; }
    int64_t getMilitary() const { return military; }
    int64_t getTrade() const { return trade; }

private:
    Count requiredLv;
    Count explore, military, trade;
    BigCount price;
};
