/*
 * Keeps two lists of hosts and ports behind one mutex and hands out the one in use. The
 * constructor gives each list the package's host, loadFromConfig() appends to both, and
 * changeServerConnect() switches from the login's list to the game's, with no way back.
 */
#include "foundation/ServerConfig.h"

#include "foundation/CfgFileA.h"
#include "foundation/Format.h"
#include "platform/engine/PropertyList.h"

namespace {

constexpr int32_t loginPort = 10704;
constexpr int32_t gamePort = 10703;

} // namespace

ServerConfig* ServerConfig::singleton() {
    static ServerConfig instance;
    return &instance;
}

ServerConfig::ServerConfig() { init(); }

void ServerConfig::init() {
    // The file is read before the lock is taken, so readers of the lists do not wait for it.
    const engine::Value settings = engine::PropertyList::read("ServerConfig.plist").value_or(engine::Value());
    const std::lock_guard hold(lock);
    loginHosts.push_back({settings["HostIPLogin"].text(), loginPort});
    gameHosts.push_back({settings["HostIPGame"].text(), gamePort});
}

void ServerConfig::loadFromConfig(std::string_view text) {
    xs::CfgFileA list;
    list.LoadFromString(text);
    const struct {
        std::vector<_tagHOST_INFO>& hosts;
        const char *hostKey, *portKey;
    } kinds[] = {{loginHosts, "IPLogin%d", "PortLogin%d"}, {gameHosts, "IPGame%d", "PortGame%d"}};

    const std::lock_guard hold(lock);
    for (const auto& [hosts, hostKey, portKey] : kinds) {
        // A copy, since push_back may move the list's storage. For a cleared list it is an empty
        // entry, which nothing accepted below can equal.
        const _tagHOST_INFO first = hosts.empty() ? _tagHOST_INFO() : hosts.front();
        for (int32_t number = 1;; ++number) {
            const _tagHOST_INFO entry{list.GetString("", StringWithFormat(hostKey, number), ""),
                                      list.GetInt32("", StringWithFormat(portKey, number), 0)};
            // A missing port ends the list too: without PortLogin3, IPLogin4 is not reached.
            if (entry.host.empty() || entry.port == 0) break;
            // The package's own host is on every list.
            if (entry != first) hosts.push_back(entry);
        }
    }
}

void ServerConfig::clearHostInfo() {
    const std::lock_guard hold(lock);
    loginHosts.clear();
    gameHosts.clear();
}

std::vector<ServerConfig::_tagHOST_INFO> ServerConfig::getVecHostInfo() const {
    const std::lock_guard hold(lock);
    // Returned as a copy, so the caller can walk it without the lock.
    return inGame ? gameHosts : loginHosts;
}

void ServerConfig::changeServerConnect() {
    const std::lock_guard hold(lock);
    inGame = true;
}
