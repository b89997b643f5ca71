/*
 * Checks the MD5 digests and the key files that vouch for data files. A key file holds the code
 * that encodeData makes from the data file's content, and checkFileCode compares the two.
 */
#include <gtest/gtest.h>

#include "foundation/CMD5.h"
#include "foundation/Encode.h"
#include "foundation/Format.h"
#include "platform/engine/Files.h"
#include "tests/TemporaryFolder.h"

namespace {

// The members are initialised in this order, and goods needs the folder to be there already.
struct DataFiles : testing::Test {
    const Encode& encode = *Encode::singleton();
    const TemporaryFolder folder;
    const std::string goods = folder.write("slk/Goods.slk", "rum");
    const std::string code = encode.encodeData("rum");
    bool passes(const std::string& key) {
        // Each call writes the same key file anew, so only the latest key counts.
        return encode.checkFileCode(goods, folder.write("encode/Goods.slk.key", key));
    }
};

} // namespace

TEST(CMD5, MatchesThePublishedDigests) {
    const auto code = [](std::string_view text) {
        std::string code;
        // The leading zero matters: the byte 4 must give "04", or the digest gets too short.
        for (const int byte : CMD5::MD5(text)) code += StringWithFormat("%02x", byte);
        return code;
    };
    EXPECT_EQ(code(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(code("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
}

TEST_F(DataFiles, PassOnlyWithTheirOwnKey) {
    EXPECT_EQ(code.size(), 32);
    EXPECT_EQ(encode.encodeFile(goods), code);
    EXPECT_TRUE(passes(code));
    EXPECT_TRUE(passes(code + "\n"));
    std::string upper = code;
    for (char& letter : upper) letter = char(std::toupper(letter));
    // A line end behind the key is allowed, but capitals, a missing first digit, an empty key and
    // the code of another text are not.
    for (const std::string& wrong : {upper, code.substr(1), std::string(), encode.encodeData("rums")}) {
        EXPECT_FALSE(passes(wrong)) << wrong;
    }
}

TEST_F(DataFiles, FailWhenTheyAreMissing) {
    EXPECT_FALSE(encode.checkFileCode(goods, folder.path + "missing.key"));
    // An empty key must not pass for a data file that cannot be read.
    EXPECT_FALSE(encode.checkFileCode(folder.path + "missing.slk", folder.write("empty.key", "")));
    engine::Files::setWritablePath(folder.path);
    EXPECT_EQ(encode.checkedPath("slk/Missing.slk"), folder.path + "slk/Missing.slk");
}
