#include <gtest/gtest.h>

#include "platform/engine/Files.h"

TEST(Files, NamesStayInTheirFolder) {
    const struct {
        std::string_view name;
        bool stays;
    } cases[] = {
        {"ship.png", true},
        {"a/b..c/..d.png", true},
        {"", false},
        {"/etc/passwd", false},
        {"..", false},
        {"a/../../b", false},
        {"../ship.png", false},
        {std::string_view("a\0b", 3), false},
    };
    for (const auto& c : cases) EXPECT_EQ(engine::Files::staysInFolder(c.name), c.stays) << c.name;
}
