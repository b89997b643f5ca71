#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>

#include <gtest/gtest.h>

#include "foundation/StringsFile.h"
#include "platform/engine/Files.h"
#include "tests/Built.h"

namespace {

// A key with a number in it, as GOODS_NAME_%u, is there when any key begins like it.
bool isThere(const StringsFile::Texts& texts, const std::string& key) {
    const size_t number = key.find('%');
    if (number == key.npos) return texts.contains(key);
    const std::string begin = key.substr(0, number);
    return std::ranges::any_of(texts, [&](const auto& text) { return text.first.starts_with(begin); });
}

} // namespace

// Where a text is missing, players read its key. Only a file's name may stand for itself.
TEST(Texts, HaveEveryKeyInTheSources) {
    const auto texts =
        StringsFile::parse(engine::Files::readPath(built("pack/data/other/Localizable.strings")).value_or(""));
    const std::regex keys(R"re(BWLocalizedString\("([^".]+)"|"([A-Z][A-Z0-9]*(_[A-Za-z0-9%-]+)+)")re");
    for (const char* room : {"foundation", "model", "world", "battle", "online", "controller", "script", "ui"}) {
        for (const auto& file :
             std::filesystem::recursive_directory_iterator(std::filesystem::path(SOURCE_FOLDER) / room)) {
            std::ifstream source(file.path());
            for (std::string line; std::getline(source, line);) {
                if (line.find('"') == line.npos || line.starts_with("//")) continue;
                // Nobody reads for what the gold went, or the names of places that stories wait for.
                if (line.find("ConsumeGold(") != line.npos || line.find("\"UNLOCK_CHALL_") != line.npos) continue;
                for (std::sregex_iterator found(line.begin(), line.end(), keys), end; found != end; ++found) {
                    const std::string key = (*found)[1].matched ? (*found)[1] : (*found)[2];
                    EXPECT_TRUE(isThere(texts, key))
                        << key << " in " << file.path() << " needs a line in content/texts";
                }
            }
        }
    }
}
