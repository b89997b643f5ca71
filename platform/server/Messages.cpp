/*
 * Turns one incoming frame into the frames that go back. answerMessage finds the row for its class
 * and command, lets settle do what is due, and has heard check, parse and run the message in a
 * transaction; sendAnswer packs the result. Frames gather in visitor.frames, so what a handler
 * sends on its own stands before the answer.
 */
#include "platform/server/Messages.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "foundation/JsonObject.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Log.h"
#include "platform/server/Captains.h"
#include "platform/server/Subjects.h"

namespace {

constexpr const Subject* allSubjects[] = {
    &accountSubject,    &friendsSubject, &mailboxSubject,  &chatSubject,     &leaderboardSubject, &treasureSubject,
    &mineIslandSubject, &shopSubject,    &activitySubject, &rechargeSubject, &achievementSubject, &defenceSubject,
};

// Only these are heard from somebody who has not shown who he is, and no more than a page of them.
constexpr std::pair<int32_t, int32_t> heardFromStrangers[] = {{1, 1}, {1, 4}, {10, 7}, {17, 1}};
constexpr size_t longestFromStrangers = 4096;

// A short message could unpack to so many empty things that everybody waits. The richest record has 7,000.
constexpr int64_t mostParts = 20'000;
// Counting these before the parser runs limits how many values it can build: {"a":[1,2]} has 3.
// Those inside strings count as well, so long texts use up some of the limit.
bool beginsPart(char letter) { return letter == ',' || letter == '[' || letter == '{'; }

// The game hears all that concerns treasures under command 0, with the command that it had asked.
constexpr int32_t answeredTogether[] = {3, 4};

const MessageRow* rowOf(int32_t messageClass, int32_t command) {
    for (const Subject* subject : subjects) {
        for (const MessageRow& row : subject->messages)
            if (row.messageClass == messageClass && row.command == command) return &row;
    }
    return nullptr;
}

JsonText answerOf(Visitor& visitor, const MessageRow& row, const Message& message) {
    if (const auto* answering = std::get_if<0>(&row.handler)) return (*answering)(visitor, message);
    std::get<1>(row.handler)(visitor, message);
    return {};
}

void sendAnswer(Visitor& visitor, const MessageRow& row, JsonText answer) {
    int32_t command = row.command;
    // In these classes, command 7 is answered under command 0 with minorMsg 7: exchange returns
    // the old command while it sets the new one.
    if (std::ranges::find(answeredTogether, row.messageClass) != std::end(answeredTogether)) {
        answer.add("minorMsg", std::exchange(command, 0));
    }
    visitor.send(row.messageClass, command, answer);
}

void settle(Backroom& room) {
    // The new time is stored before the work, so a subject that fails is tried again in a later
    // second, not by the next message in this one.
    const int64_t now = engine::Clock::seconds(), before = std::exchange(room.lookedAt, now);
    if (now == before) return;
    // refresh stands first so that it runs on the very first look, too; the other way round, the
    // condition would skip it.
    if (room.tables.refresh() || before == 0) seatHouseCaptains(room);
    for (const Subject* subject : subjects) {
        if (!subject->settle) continue;
        // Each subject has its own transaction, so a failure undoes its work alone and the next
        // subjects still get their turn.
        try {
            Database::Transaction transaction(room.database);
            subject->settle(room);
            transaction.keep();
        } catch (const std::exception& error) {
            engine::log("what the calendar asks for failed: %s", error.what());
        }
    }
}

bool speaksForHimself(Visitor& visitor, const MessageRow& row, const Message& message) {
    const engine::Value& named = message[row.speaker];
    // A message that names nobody passes. Handlers take the captain from visitor.role, not from
    // this member.
    if (named.isNone()) return true;
    if (row.speaker == "platform_id") return ownsPlatformID(visitor, named.text());
    return named.toInt64() == visitor.role;
}

// None when the message may not be heard.
std::optional<JsonText> heard(Visitor& visitor, const MessageRow& row, const MessageFrame& frame) {
    if (visitor.role == 0 && std::ranges::find(heardFromStrangers, std::pair(row.messageClass, row.command)) ==
                                 std::end(heardFromStrangers))
        return {};
    auto text = frame.text(visitor.role ? row.longest : std::min(row.longest, longestFromStrangers));
    if (!text || std::ranges::count_if(*text, beginsPart) > mostParts) return {};
    JsonObject json;
    json.parseJson(*text);
    const Message message{std::move(json.parsedDict), std::move(*text)};

    Database::Transaction transaction(visitor.database);
    if (!speaksForHimself(visitor, row, message)) return {};
    JsonText answer = answerOf(visitor, row, message);
    transaction.keep();
    return answer;
}

} // namespace

const std::span<const Subject* const> subjects = allSubjects;

void Visitor::send(int32_t messageClass, int32_t command, const JsonText& body) {
    frames += MessageFrame::pack(messageClass, command, body.text());
}

// This goes straight to the handler, without the speaker check or a transaction of its own. It
// also skips sendAnswer, so the command stays as given even for classes 3 and 4.
void Visitor::tell(int32_t messageClass, int32_t command) {
    const MessageRow* row = rowOf(messageClass, command);
    const JsonText answer = row ? answerOf(*this, *row, {}) : JsonText();
    if (!answer.isNone()) send(messageClass, command, answer);
}

void tellAllAtLogin(Visitor& visitor, JsonText& answer) {
    for (const Subject* subject : subjects)
        if (subject->tellAtLogin) subject->tellAtLogin(visitor, answer);
}

JsonText refused() { return {{"result", -1}}; }

std::string answerMessage(Visitor& visitor, const MessageFrame& frame) {
    const MessageRow* row = rowOf(frame.messageClass, frame.command);
    if (!row) return {};

    const int64_t roleBefore = visitor.role;
    std::optional<JsonText> answer;
    try {
        settle(visitor.room);
        answer = heard(visitor, *row, frame);
    } catch (const std::exception& error) {
        engine::log("message [%d, %d] failed: %s", frame.messageClass, frame.command, error.what());
        // The handler may have changed the role or queued frames before it threw. Its rows are
        // undone, so these must not outlive them.
        visitor.role = roleBefore;
        visitor.frames.clear();
    }
    // No value here means refused or failed; a value that is none means that the handler chose to
    // be silent.
    if (!answer && row->handler.index() == 0) answer = refused();
    if (answer && !answer->isNone()) sendAnswer(visitor, *row, std::move(*answer));
    return std::exchange(visitor.frames, {});
}
