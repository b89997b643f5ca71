#include "foundation/ServerConfig.h"

#include <gtest/gtest.h>

#include "platform/engine/Files.h"
#include "tests/TemporaryFolder.h"

namespace {

std::string listed(const ServerConfig& config) {
    std::string hosts;
    for (const auto& [host, port] : config.getVecHostInfo()) hosts += host + ":" + std::to_string(port) + " ";
    return hosts;
}

} // namespace

TEST(ServerConfig, AddsTheDownloadedServersToItsOwn) {
    const TemporaryFolder package;
    package.write("ServerConfig.plist", "<plist><dict><key>HostIPLogin</key><string>login.example</string>"
                                        "<key>PortLogin</key><integer>1</integer>"
                                        "<key>HostIPGame</key><string>game.example</string></dict></plist>");
    engine::Files::setPackagePath(package.path);
    const struct {
        const char *name, *text, *login, *game;
    } cases[] = {
        {"nothing", "", "login.example:10704 ", "game.example:10703 "},
        {"its own server again, and another",
         "IPLogin1=login.example\nPortLogin1=10704\nIPLogin2=b\nPortLogin2=10704\nIPGame1=game.example\nPortGame1="
         "7",
         "login.example:10704 b:10704 ", "game.example:10703 game.example:7 "},
        {"a gap", "IPLogin2=b\nPortLogin2=1\nIPGame1=a\nPortGame1=0\nIPGame2=b\nPortGame2=1",
         "login.example:10704 ", "game.example:10703 "},
    };
    for (const auto& c : cases) {
        ServerConfig config;
        config.loadFromConfig(c.text);
        EXPECT_EQ(listed(config), c.login) << c.name;
        config.changeServerConnect();
        EXPECT_EQ(listed(config), c.game) << c.name;
        config.clearHostInfo();
        EXPECT_EQ(listed(config), "") << c.name;
    }
}
