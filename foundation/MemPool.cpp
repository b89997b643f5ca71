/*
 * Hands out memory blocks from lists of free blocks sorted by size, and takes larger ones from
 * malloc. A header before each block records its length and whether it is in use, so Free() finds
 * the right list without being told the size. Pages stay with their pool, and freed blocks are
 * reused, not returned to the system.
 */
#include "foundation/MemPool.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <new>

namespace xs {

namespace {

// Every group holds the block sizes above the group before it, up to its largest one.
struct SizeGroup {
    size_t largest, step, firstTable, pageSize;
};
// Tables are numbered through the groups: the first has 256 / 8 = 32, so the next starts at 32.
// Changing a step or limit means renumbering what follows.
constexpr SizeGroup groups[] = {
    {256, 8, 0, 4096},      {512, 16, 32, 8192},    {1024, 32, 48, 8192},     {2048, 64, 64, 16384},
    {4096, 128, 80, 32768}, {8192, 256, 96, 65536}, {16384, 512, 112, 65536},
};
constexpr size_t largestPooled = 16384;
// A header counts the bytes in 31 bits; the last one marks a block in use.
constexpr size_t largestBlock = INT32_MAX;

using Header = uint32_t;
// Behind a lead of this size and a header, a block begins at a multiple of 8.
constexpr size_t lead = 8 - sizeof(Header);

struct Table {
    size_t index, blockSize, pageSize;
};

// For 300 bytes the group up to 512 applies: (300 - 256 - 1) / 16 = 2, so table 34 with blocks of
// 304. The count must be from 1 to largestPooled.
Table tableOf(size_t bytes) {
    const SizeGroup& group = *std::ranges::lower_bound(groups, bytes, {}, &SizeGroup::largest);
    const size_t below = &group == groups ? 0 : (&group - 1)->largest;
    const size_t step = (bytes - below - 1) / group.step;
    return {group.firstTable + step, below + (step + 1) * group.step, group.pageSize};
}

Header& headerOf(void* block) { return static_cast<Header*>(block)[-1]; }

std::byte* takeFromSystem(size_t bytes) {
    auto* memory = static_cast<std::byte*>(std::malloc(lead + bytes));
    return memory ? memory + lead : nullptr;
}

} // namespace

MemPoolST* MemPoolST::DefaultInst(size_t index) {
    static std::array<MemPoolST, 8> pools;
    return index < pools.size() ? &pools[index] : nullptr;
}

size_t MemPoolST::blockSize(size_t size) {
    const size_t bytes = std::max<size_t>(size, 1) + sizeof(Header);
    return bytes > largestPooled ? 0 : tableOf(bytes).blockSize;
}

std::byte* MemPoolST::takePooled(size_t bytes) {
    const Table table = tableOf(bytes);
    std::vector<std::byte*>& blocks = free[table.index];
    if (blocks.empty()) {
        std::unique_ptr<std::byte[]> page(new (std::nothrow) std::byte[lead + table.pageSize]());
        if (!page) return nullptr;
        // Filled from the end, so that blocks are taken from the list in rising address order.
        for (size_t at = table.pageSize / table.blockSize; at-- > 0;) {
            blocks.push_back(page.get() + lead + at * table.blockSize);
        }
        pages.push_back(std::move(page));
    }
    std::byte* start = blocks.back();
    blocks.pop_back();
    return start;
}

void* MemPoolST::Allocate(size_t size) {
    // Checked before the header is added, so the sum cannot wrap round.
    if (size > largestBlock - sizeof(Header)) return nullptr;
    const size_t bytes = std::max<size_t>(size, 1) + sizeof(Header);
    std::byte* start = bytes > largestPooled ? takeFromSystem(bytes) : takePooled(bytes);
    if (!start) return nullptr;
    void* block = start + sizeof(Header);
    // 300 bytes are stored as 601: twice the length, plus the mark for in use.
    headerOf(block) = Header(bytes * 2 + 1);
    return block;
}

void MemPoolST::Free(void* block, size_t) {
    if (!block || !(headerOf(block) & 1)) return;
    std::byte* start = static_cast<std::byte*>(block) - sizeof(Header);
    // The length comes from the header; the size argument is ignored.
    const size_t bytes = headerOf(block) / 2;
    if (bytes > largestPooled) {
        std::free(start - lead);
    } else {
        // Clearing the mark makes a second Free() return early while the block waits in its list.
        headerOf(block) = 0;
        free[tableOf(bytes).index].push_back(start);
    }
}

} // namespace xs
