#pragma once

#include <cstdint>

class Battleground;
enum _CampType : int32_t;
struct _updateSkillCountDownInfo;
namespace engine {
class Node;
}

// What a battle's skills look and sound like, and what the player is told of them.
class SkillShow {
public:
    // Flashes lie over the screen's panels.
    SkillShow(Battleground& waters, engine::Node* screen) : waters(waters), screen(screen) {}

    // The player's officer gives the sign.
    void cast(int32_t skillID);
    void begin(_CampType user, int32_t skillID);
    void end(_CampType user, int32_t skillID);

    // Of a skill that hides the flagship for some seconds.
    void countDown(const _updateSkillCountDownInfo& rest);
    // Every frame of a round.
    void follow();

private:
    void tell(_CampType user, int32_t skillID);

    Battleground& waters;
    engine::Node* const screen;
};
