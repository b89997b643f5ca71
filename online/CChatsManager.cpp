#include "online/CChatsManager.h"

#include "foundation/TextTools.h"

CChatsManager* CChatsManager::singleton() {
    static CChatsManager manager;
    return &manager;
}

std::string CChatsManager::checkSensitive(std::string text) const {
    std::erase_if(text, [](char character) { return character == '\r' || character == '\n'; });
    for (const std::string& word : sensitiveWords) replace_all_distinct(text, word, "*");
    return text;
}
