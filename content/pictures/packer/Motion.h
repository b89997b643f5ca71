#pragma once

#include <set>
#include <string>

// What moves pictures, written as the lists that the engine reads.

// A row reads "NAME FRAMES-A-SECOND PATTERN 0..7 ...": the frames that an animation plays, with "*" in the pattern
// for the number. "@" in the pattern is the heading: the row then plays the same numbers in all eight, from north
// round by east. "|" begins the numbers of the next heading, where they differ. A pattern with a blank stands in quotes.
// Makes NAME.amt.plist and tells the files made.
std::set<std::string> makeAnimations(const std::string& list, const std::string& folder);

// Clouds of particles, each a block of lines under [NAME]. "12 ~ 3" is 12, give or take 3; "A -> B" is how a
// particle begins and ends. Lengths are pixels, angles count from the right against the clock, colours are
// "red green blue opacity" from 0 to 1. Makes NAME.plist.
//
//     picture   FILE                how many are born each second:  rate      N
//     duration  SECONDS or forever  how long each lives:            life      SECONDS ~ S
//     angle     DEGREES ~ D         pixels a second:                speed     P ~ P
//     size      P ~ P -> P ~ P      how far from the middle:        spread    X Y
//     color     R G B A -> R G B A  pull, pixels a second squared:  gravity   X Y
//     blend     light or paint
std::set<std::string> makeParticles(const std::string& list, const std::string& folder);
