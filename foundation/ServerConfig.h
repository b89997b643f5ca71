#pragma once

#include <cstdint>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

// Where the servers are: one list for the login, one for the game that follows. Each starts with the host of the
// package's "ServerConfig.plist"; a downloaded list adds more.
class ServerConfig {
public:
    struct _tagHOST_INFO {
        std::string host;
        int32_t port = 0;

        bool operator==(const _tagHOST_INFO&) const = default;
    };

    static ServerConfig* singleton();

    ServerConfig();
    void init();

    // Configuration text with the keys IPLogin1, PortLogin1, IPGame1, PortGame1 and so on, up to the first gap.
    void loadFromConfig(std::string_view text);
    // Keeps an outdated app away from the servers.
    void clearHostInfo();

    // The list in use.
    std::vector<_tagHOST_INFO> getVecHostInfo() const;
    // From now on the game's list counts. An open connection stays, and the next one goes to a server of that list.
    void changeServerConnect();

private:
    // The send thread reads the lists while others change them.
    mutable std::mutex lock;
    bool inGame = false;
    std::vector<_tagHOST_INFO> loginHosts, gameHosts;
};
