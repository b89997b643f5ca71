#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "platform/engine/Object.h"
#include "world/Robot.h"

class City;

// Ships of one kind that sail between the ports: those at sea, and a reserve from which more set out. Both are
// ordered by name.
class NpcStrategy {
public:
    virtual ~NpcStrategy() = default;

    // Some set out around this city.
    virtual void refresh(const City* city) = 0;
    void update(float dt);
    // Back into the reserve. False when no ship of that name is at sea.
    bool removeFromSea(const std::string& name);
    void clear();

    virtual int32_t numberOnSea() const;
    // None outside the list.
    virtual Robot* currentShipAtIndex(int32_t index) const;

protected:
    using Ships = std::map<std::string, engine::Ref<Robot>>;

    // One from the reserve, from a port beside this city to the next one.
    void setOut(const City* city);

    Ships reserve, atSea;
};

// Seven merchants of the game's own.
class RobotStrategy : public NpcStrategy {
public:
    static RobotStrategy* singleton();

    void refresh(const City* city) override;
    int32_t numberOnSea() const override;

private:
    RobotStrategy();
};

// Friends' fleets, in their place while the game is online.
class FriendShipStrategy : public NpcStrategy {
public:
    static FriendShipStrategy* singleton();

    void refresh(const City* city) override;
    // The server has told of them.
    void updateFriendshipBuffer(const std::vector<_visitFriend>& friends);
};

// The best players' fleets, besides either of them.
class AchievementStrategy : public NpcStrategy {
public:
    static AchievementStrategy* singleton();

    void refresh(const City* city) override;
    Robot* currentShipAtIndex(int32_t index) const override;
    void updateTopAchieveShipBuffer();
};
