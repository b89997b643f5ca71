/*
 * Plays two captains against one server with an empty database in memory. Ann saves a game;
 * mallory then sends what the input says, and ann's role and record must be unchanged.
 */
#include "foundation/FrameCutter.h"
#include "foundation/JsonObject.h"
#include "fuzz/Input.h"
#include "platform/engine/Clock.h"
#include "platform/server/Messages.h"

namespace {

// Packs the request and cuts the answer as on a real connection. No answer gives an empty text; a
// body that is not text makes value() throw, which ends the run as a finding.
std::string ask(Visitor& visitor, int32_t messageClass, int32_t command, std::string_view body) {
    FrameCutter sent, answer;
    sent.append(MessageFrame::pack(messageClass, command, body));
    answer.append(answerMessage(visitor, *sent.next()));
    const auto frame = answer.next();
    return frame ? frame->text().value() : "";
}

} // namespace

// What a logged-in captain says: on each line a class, a command, the seconds that have passed, and a body. Another
// captain's game must come through it as it was.
void feed(std::string_view bytes) {
    engine::Clock::set(1'700'049'600'000'000);
    static const ServerTables tables(SERVER_TABLES);
    Backroom room{Database(":memory:"), tables};
    Visitor ann(room), mallory(room);
    constexpr std::string_view login = R"({"UDID":"ann"})", download = R"({"udid":"ann"})";
    ask(ann, 1, 1, login);
    ask(ann, 1, 6, R"({"platform_id":"id-a"})");
    const int64_t role = ann.role;
    ask(ann, 10, 6,
        R"({"RoleID":")" + std::to_string(role) + R"(","SaveCount":5,"Gold":7,"Fleet":"{\"Sailor\":3}"})");
    const std::string record = ask(ann, 10, 7, download);
    ask(mallory, 1, 1, R"({"UDID":"mallory"})");

    for (size_t line = 0; !bytes.empty() && line < 40; ++line) {
        const std::string_view text = bytes.substr(0, bytes.find('\n'));
        // The last line may have no line end to skip.
        bytes.remove_prefix(std::min(text.size() + 1, bytes.size()));
        int32_t numbers[3] = {};
        size_t at = 0;
        for (int32_t& number : numbers) {
            number = int32_t(engine::parseInt64(text.substr(at)));
            // Goes behind the next blank: in "10 6 60 {}" at becomes 3, 5 and 8, where the body
            // starts. Without a blank it becomes the size, and the body is empty. In an empty line
            // size() - 1 wraps around and the + 1 brings it back to 0.
            at = std::min(text.find(' ', at), text.size() - 1) + 1;
        }
        engine::Clock::advance(numbers[2] * int64_t{1'000'000});
        ask(mallory, numbers[0], numbers[1], text.substr(at));
    }
    ask(ann, 1, 1, login);
    expect(ann.role == role && ask(ann, 10, 7, download) == record);
}
