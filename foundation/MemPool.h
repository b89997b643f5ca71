#pragma once

#include <array>
#include <cstddef>
#include <memory>
#include <vector>

namespace xs {

class IMemPool {
public:
    virtual ~IMemPool() = default;
    virtual void* Allocate(size_t size) = 0;
    virtual void Free(void* block, size_t size) = 0;
};

// Memory for many small blocks that come and go on one thread. Blocks of up to 16,384 bytes, with their header of
// four, come from pages cut into one of 128 sizes, and the pages stay until the pool goes; larger ones come from
// the system.
class MemPoolST : public IMemPool {
public:
    // One of eight pools, 0 to 7, that live until the program ends.
    static MemPoolST* DefaultInst(size_t index);

    // Aligned for everything up to 8 bytes; none when there is no memory left.
    void* Allocate(size_t size) override;
    // The size is not needed. A block that is free already stays so.
    void Free(void* block, size_t size) override;

    // The size of the pooled blocks that serve so many bytes; 0 when the system serves them.
    static size_t blockSize(size_t size);

private:
    std::byte* takePooled(size_t bytes);

    std::array<std::vector<std::byte*>, 128> free;
    std::vector<std::unique_ptr<std::byte[]>> pages;
};

} // namespace xs
