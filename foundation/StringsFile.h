#pragma once

#include <map>
#include <string>
#include <string_view>

// The game's texts in one language, as a strings file: each line holds "KEY" = "text"; and all else is a comment.
class StringsFile {
public:
    using Texts = std::map<std::string, std::string, std::less<>>;

    // A key that comes twice keeps its first text.
    static Texts parse(std::string_view file);
};
