#include <gtest/gtest.h>

#include <algorithm>
#include <cstring>

#include "foundation/MemPool.h"

TEST(MemPool, ServesSizesFromTheirTables) {
    const struct {
        size_t size, block;
    } cases[] = {
        {0, 8},       {4, 8},       {5, 16},      {252, 256},     {253, 272},
        {1020, 1024}, {1021, 1088}, {4093, 4352}, {16380, 16384}, {16381, 0},
    };
    for (const auto& c : cases) EXPECT_EQ(xs::MemPoolST::blockSize(c.size), c.block) << c.size;
}

TEST(MemPool, KeepsBlocksApartAndUsesThemAgain) {
    xs::MemPoolST pool;
    std::vector<std::pair<unsigned char*, size_t>> blocks;
    for (size_t size = 0; size < 20000; size += 1 + size / 8) {
        for (int copy = 0; copy < 3; ++copy) {
            auto* block = static_cast<unsigned char*>(pool.Allocate(size));
            ASSERT_TRUE(block);
            EXPECT_EQ(uintptr_t(block) % 8, 0);
            std::memset(block, int(blocks.size()), size);
            blocks.emplace_back(block, size);
        }
    }
    for (size_t i = 0; i < blocks.size(); ++i) {
        const auto [block, size] = blocks[i];
        EXPECT_EQ(std::count(block, block + size, (unsigned char)i), ptrdiff_t(size)) << size;
    }
    void* small = blocks[3].first;
    pool.Free(small, 0);
    pool.Free(small, 0);
    EXPECT_EQ(pool.Allocate(blocks[3].second), small);
    EXPECT_NE(pool.Allocate(blocks[3].second), small);
    for (const auto& [block, size] : blocks) pool.Free(block, size);
    pool.Free(nullptr, 0);
    EXPECT_FALSE(pool.Allocate(SIZE_MAX));
}
