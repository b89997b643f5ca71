#pragma once

#include <string>
#include <vector>

// The players' chat. What they write to each other passes its word filter.
class CChatsManager {
public:
    static CChatsManager* singleton();

    void addSensitiveWord(std::string word) { sensitiveWords.push_back(std::move(word)); }
    // On one line, with a "*" for each such word.
    std::string checkSensitive(std::string text) const;

private:
    std::vector<std::string> sensitiveWords;
};
