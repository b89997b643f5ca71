#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {
class Value;
}

enum _ChatType : int32_t { _ChatWorld = 1, _ChatPrivate };

// A line of the chat.
struct CChatData {
    int32_t id = 0;
    int64_t roleID = 0;
    std::string name, content;
    int64_t timestamp = 0;
    int32_t status = 1;
    // Of the writer's officer.
    int32_t adjutantID = 0;
    // In the world's chat: the officer's level, and the power of the writer's fleet.
    int32_t adjutantLevel = 0, fleetPower = 0;
    // In private: who got it.
    int64_t receiverID = 0;
    std::string receiverName;
};

// The players' chat: with everybody, and in private. While a chat is open, the server is asked for new lines every
// fifteen seconds, and when he has written one. What players write to each other passes the word filter.
class CChatsManager {
public:
    static CChatsManager* singleton();

    // Every frame.
    void update(float dt);
    // Whether such a chat is open.
    void setCanRequest(bool on, _ChatType type);
    // After each line he draws breath for ten seconds, also while the chat is closed.
    bool canWrite(_ChatType type) const { return (type == _ChatWorld ? worldChat : privateChat).breath <= 0; }

    // --- The lines: the world's as the server sends them, private ones from the newest on ---
    int32_t getChatsDataNumWithType(_ChatType type) const { return int32_t(lines(type).size()); }
    // Empty outside the list.
    CChatData getChatData(_ChatType type, int32_t index) const;
    // The server has told of it, be it that nobody has said anything.
    bool hasHeard(_ChatType type) const { return (type == _ChatWorld ? worldChat : privateChat).heard; }
    const std::vector<CChatData>& getPrivateChats() const { return privateChat.lines; }
    void initWorldChatData(const engine::Value& list);
    // Adds his own; another captain's go. What the server or the device tells again is known by its id and time.
    void initPrivateChatData(const engine::Value& list);
    void Clear();

    // --- Writing ---
    void sendWorldChatData(const std::string& text);
    // To the partner.
    void sendPrivateChatData(const std::string& text, int32_t check);
    // Role 0 is nobody.
    void setPrivateChatUser(int64_t roleID, std::string name);
    int64_t getPrivateChatUserID() const { return partnerID; }
    const std::string& getPrivateChatUserName() const { return partnerName; }

    // --- The word filter ---
    void addSensitiveWord(std::string word) { sensitiveWords.push_back(std::move(word)); }
    // On one line, with a "*" for each such word.
    std::string checkSensitive(std::string text) const;

private:
    static constexpr float pollInterval = 15, writeInterval = 10;

    struct Chat {
        bool open = false, heard = false;
        // The first question comes at once.
        float sinceRequest = pollInterval;
        // Until the player may write again.
        float breath = 0;
        std::vector<CChatData> lines;

        bool isDue(float dt);
        void onWritten();
    };
    const std::vector<CChatData>& lines(_ChatType type) const;

    Chat worldChat, privateChat;
    int64_t partnerID = 0;
    std::string partnerName;
    std::vector<std::string> sensitiveWords;
};
