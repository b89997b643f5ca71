#pragma once

#include <string>

#include "content/sounds/maker/Sound.h"

// Plays a tune file, which leads back to its beginning. A tune is written in lines:
//
//     step 0.27                    seconds for the shortest note
//     bar 6                        steps in a bar
//     ends                         is played once: the last notes ring out
//     pattern strum C3 1 3 5 . 5 3 what accompanists make of a chord, one word a step: 1, 3, 5 are its notes from the
//                                  lowest at or above C3, 8, 10, 12 the same an octave higher, "." lets ring
//     [A]                          a part of the tune:
//     chords G | C | Am D | G      one or more a bar
//     lead   B4:2 D5 G5:3 | ...    a voice: notes and their steps, "-" for silence
//     [play]                       who plays what, part by part:
//     A lead=whistle strum=harp
//
// Higher moves everything by half tones, slower stretches it.
Stage playTune(const std::string& path, int higher, double slower);
