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
    virtual void refresh(const City& city) = 0;
    void update(float dt);
    // Back into the reserve. False when no ship of that name is at sea.
    bool removeFromSea(const std::string& name);
    void clear() { reserve.merge(atSea); }

    int32_t numberOnSea() const { return int32_t(atSea.size()); }
    // None outside the list, and while such fleets are closed.
    virtual Robot* currentShipAtIndex(int32_t index) const;

protected:
    // Any of the reserve; none when that is empty.
    Robot* drawFromReserve() const;
    // From a port beside this city to the next one. Where there is none, the ship stays.
    void setOut(Robot& ship, const City& city);

    std::map<std::string, engine::Ref<Robot>> reserve, atSea;
};

// Seven merchants of the game's own.
class RobotStrategy : public NpcStrategy {
public:
    static RobotStrategy* singleton();

    void refresh(const City& city) override;

private:
    RobotStrategy();
};

// Friends' fleets, in their place while the game is online.
class FriendShipStrategy : public NpcStrategy {
public:
    static FriendShipStrategy* singleton();

    void refresh(const City& city) override;
    // The server has told of them. Who has no ship, or no name on the social platform, stays ashore.
    void updateFriendshipBuffer(const std::vector<_visitFriend>& friends);
    // Without any, merchants sail as ever.
    bool hasFleets() const { return !reserve.empty() || !atSea.empty(); }
};

// The best players' fleets, besides either of them.
class AchievementStrategy : public NpcStrategy {
public:
    static AchievementStrategy* singleton();

    void refresh(const City& city) override;
    Robot* currentShipAtIndex(int32_t index) const override;
    // The server has told of them, and CAchieve holds them.
    void updateTopAchieveShipBuffer();
};
