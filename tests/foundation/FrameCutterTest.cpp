#include "foundation/FrameCutter.h"

#include <gtest/gtest.h>

#include <vector>

#include "foundation/CompressionManager.h"

using namespace std::string_literals;

namespace {

// What comes out of a stream that arrives in pieces of this size: "class/command text".
std::vector<std::string> cut(const std::string& stream, size_t piece, bool& broken) {
    FrameCutter cutter;
    std::vector<std::string> messages;
    for (size_t at = 0; at < stream.size(); at += piece) {
        cutter.append(std::string_view(stream).substr(at, piece));
        while (const auto frame = cutter.next()) {
            messages.push_back(std::to_string(frame->messageClass) + "/" + std::to_string(frame->command) + " " +
                               frame->text().value_or("damaged"));
        }
    }
    broken = cutter.isBroken();
    return messages;
}

} // namespace

TEST(FrameCutter, GivesTheSameMessagesHoweverTheBytesArrive) {
    const std::string hello = MessageFrame::pack(12, 1, R"({"type":1})");
    const std::string record = MessageFrame::pack(10, 6, std::string(30'000, 'x'));
    const struct {
        const char* name;
        std::string stream;
        std::vector<std::string> messages;
        bool broken;
    } cases[] = {
        {"two messages and the start of a third",
         hello + record + hello.substr(0, 5),
         {R"(12/1 {"type":1})", "10/6 " + std::string(30'000, 'x')},
         false},
        {"an empty text", MessageFrame::pack(19, 1, ""), {"19/1 "}, false},
        {"no body at all", "KV\x01\x04\x08\x08\0\0"s, {"1/4 "}, false},
        {"a longer header and another magic",
         "??\x01\x04\x0A\x0A\0\0ab"s + hello,
         {"1/4 ", R"(12/1 {"type":1})"},
         false},
        {"a body that was never compressed", "KV\x01\x04\x08\x0B\0\0abc"s, {"1/4 damaged"}, false},
        {"a length below the header's", hello + "KV\x01\x04\x08\x07\0\0"s + hello, {R"(12/1 {"type":1})"}, true},
        {"a header below its own size", "KV\x01\x04\x07\x09\0\0ab"s + hello, {}, true},
    };
    for (const auto& c : cases) {
        for (const size_t piece : {size_t{1}, size_t{7}, c.stream.size()}) {
            bool broken = false;
            EXPECT_EQ(cut(c.stream, piece, broken), c.messages) << c.name << ", in pieces of " << piece;
            EXPECT_EQ(broken, c.broken) << c.name << ", in pieces of " << piece;
        }
    }
}

TEST(FrameCutter, RefusesAFrameThatItsReaderWouldNotHold) {
    FrameCutter cutter(1000);
    cutter.append("KV\x01\x04\x08\xE9\x03\0"s);
    EXPECT_FALSE(cutter.next());
    EXPECT_TRUE(cutter.isBroken());
}

TEST(CompressionManager, CarriesTheLongestTextAndNoMore) {
    const std::string longest(MessageFrame::longestText, 'a');
    EXPECT_EQ(CompressionManager::Decompress(CompressionManager::Compress(longest).value()), longest);
    EXPECT_FALSE(CompressionManager::Decompress(CompressionManager::Compress(longest + "a").value()));
}
