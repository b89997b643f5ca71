#include "foundation/CompressionManager.h"

#include <lzo/lzo1x.h>

#include <algorithm>
#include <memory>

namespace {

bool prepared() {
    static const bool ready = lzo_init() == LZO_E_OK;
    return ready;
}

const unsigned char* raw(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }

} // namespace

std::optional<std::string> CompressionManager::Compress(std::string_view bytes) {
    if (!prepared()) return {};
    // Too large for the stack of a Java thread, and kept, because fresh pages cost more than the packing.
    thread_local const auto work = std::make_unique_for_overwrite<unsigned char[]>(LZO1X_1_MEM_COMPRESS);
    std::string packed(GetCompressOutLen(bytes.size()), '\0');
    lzo_uint length = packed.size();
    if (lzo1x_1_compress(raw(bytes), bytes.size(), reinterpret_cast<unsigned char*>(packed.data()), &length,
                         work.get()) != LZO_E_OK)
        return {};
    packed.resize(length);
    return packed;
}

std::optional<std::string> CompressionManager::Decompress(std::string_view bytes, size_t longest) {
    if (!prepared()) return {};
    constexpr size_t most = GetDecompressOutLen(0);
    // Left unfilled: most messages touch only its first page.
    thread_local const auto text = std::make_unique_for_overwrite<unsigned char[]>(most);
    lzo_uint length = std::min(longest, most);
    if (lzo1x_decompress_safe(raw(bytes), bytes.size(), text.get(), &length, nullptr) != LZO_E_OK) return {};
    return std::string(reinterpret_cast<const char*>(text.get()), length);
}
