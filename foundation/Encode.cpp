/*
 * Computes a keyed digest of a data file and compares it with the one stored for it. encodeData
 * hashes the bytes, mixes the digest and hashes the mix; encodeFile reads a file for it, and
 * checkFileCode compares the result. checkedPath derives both paths from one name and starts the
 * check.
 */
#include "foundation/Encode.h"

#include "foundation/CMD5.h"
#include "foundation/Global.h"
#include "foundation/ShareMgr.h"
#include "platform/engine/Files.h"
#include "platform/engine/Log.h"

namespace {

constexpr size_t codeLength = 32;

// The game and the tool that packs its data must agree on this step.
CMD5::Digest mixed(const CMD5::Digest& digest) {
    CMD5::Digest mix;
    for (size_t i = 0; i < mix.size(); ++i) {
        // The last byte takes the first as its neighbour. Bytes 200 and 100 add up to 300, of
        // which only the low eight bits, 44, count in the result.
        mix[i] = uint8_t((digest[i] + digest[(i + 1) % mix.size()]) ^ DIGEST_KEY);
    }
    return mix;
}

} // namespace

Encode* Encode::singleton() {
    static Encode encode;
    return &encode;
}

std::string Encode::encodeData(std::string_view bytes) const {
    const CMD5::Digest mix = mixed(CMD5::MD5(bytes));
    std::string code;
    for (const uint8_t byte : CMD5::MD5({reinterpret_cast<const char*>(mix.data()), mix.size()})) {
        // Two digits even for a small byte, 5 as 05, keep the length at 32.
        code += StringWithFormat("%02x", byte);
    }
    return code;
}

std::string Encode::encodeFile(const std::string& path) const {
    const auto bytes = engine::Files::readPath(path);
    if (!bytes) engine::log("Encode::encodeFile open failed! file(%s)", path.c_str());
    return bytes ? encodeData(*bytes) : "";
}

bool Encode::checkFileCode(const std::string& dataPath, const std::string& keyPath) const {
    const auto key = engine::Files::readPath(keyPath);
    if (!key) {
        engine::log("Encode::checkFileCode open failed! file(%s)", keyPath.c_str());
        return false;
    }
    const std::string code = encodeFile(dataPath);
    // An unreadable data file gives an empty code, which would equal an empty digest file without
    // the first test. What follows the 32 characters, such as a line end, is ignored.
    if (!code.empty() && key->substr(0, codeLength) == code) return true;
    engine::log("Check file Error,the error file is %s", dataPath.c_str());
    return false;
}

std::string Encode::checkedPath(std::string_view name) const {
    const std::string path = BWPathWithBundlePath(name);
    // slk/GoodsPrice.slk is checked against encode/GoodsPrice.slk.key. Without a slash, npos + 1
    // is 0 and the whole name stays.
    const std::string_view file = name.substr(name.rfind('/') + 1);
    if (!checkFileCode(path, BWPathWithBundlePath("encode/" + std::string(file) + ".key"))) ExitMsgBox("", "");
    return path;
}
