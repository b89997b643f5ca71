/*
 * Checks that a folder claimed once is refused afterwards while another one stays free.
 */
#include "platform/desktop/FolderClaim.h"

#include <gtest/gtest.h>

#include "tests/TemporaryFolder.h"

TEST(FolderClaim, LetsOneProgramIn) {
    const TemporaryFolder folder, another;
    EXPECT_TRUE(claimFolder(folder.path));
    EXPECT_FALSE(claimFolder(folder.path));
    EXPECT_TRUE(claimFolder(another.path));
}
