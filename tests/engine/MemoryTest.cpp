/*
 * Checks with glibc's mallinfo2 that ten freed pictures of 4 MB leave the heap less than one
 * picture larger, although small blocks made between them are still in use.
 */
#include "platform/engine/Memory.h"

#include <gtest/gtest.h>
#include <malloc.h>

#include <cstdint>
#include <vector>

// Small things that were made between the pictures stay.
TEST(Memory, GivesTheRoomOfPicturesBack) {
    constexpr size_t picture = 4 << 20, thing = 1 << 10;
    engine::keepLargeBlocks();
    const size_t before = mallinfo2().arena;
    std::vector<std::vector<uint8_t>> pictures, things;
    for (int i = 0; i < 10; ++i) {
        pictures.emplace_back(picture);
        things.emplace_back(thing);
    }
    pictures.clear();
    EXPECT_LT(mallinfo2().arena, before + picture);
}
