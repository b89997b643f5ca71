#pragma once

#include <cstddef>
#include <cstdint>
#include <cstdlib>
#include <string_view>

// What each program here does with one input.
void feed(std::string_view bytes);

// A promise of the reader; a broken one is a finding like a crash.
inline void expect(bool kept) {
    if (!kept) std::abort();
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size) {
    feed({reinterpret_cast<const char*>(bytes), size});
    return 0;
}
