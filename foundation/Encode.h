#pragma once

#include <string>
#include <string_view>

// Proves that a data file is the one that was shipped: a keyed digest of its bytes, 32 lower-case hexadecimal
// characters, stands in a digest file beside it.
class Encode {
public:
    static Encode* singleton();

    std::string encodeData(std::string_view bytes) const;
    // The empty text when the file cannot be opened.
    std::string encodeFile(const std::string& path) const;
    bool checkFileCode(const std::string& dataPath, const std::string& keyPath) const;

    // What every loader does before it reads "slk/GoodsPrice.slk" and the like in the writable directory: a file
    // that fails is shown to the player as a data error, and loaded all the same. Returns the full path.
    std::string checkedPath(std::string_view name) const;
};
