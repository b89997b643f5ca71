#pragma once

#include <span>
#include <string>

#include "content/sounds/maker/Sound.h"

// One sound effect: its file, its length, what is played and in which kind, how loud it is and how much of the room
// answers. One that loops has no seam.
struct Effect {
    const char* name;
    double seconds;
    void (*play)(Stage& stage, int kind);
    int kind;
    double height, room;
    bool loops = false;
};

std::span<const Effect> seaEffects();  // waves, guns, and what is met at sea
std::span<const Effect> handEffects(); // what hands do: build, dig, turn pages

// Makes all sound effects of the game in this folder.
void makeEffects(const std::string& folder);
