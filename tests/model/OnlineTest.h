#pragma once

#include <string>
#include <vector>

#include "tests/ServerEnd.h"
#include "tests/ServerSays.h"
#include "tests/model/GameTest.h"

// A new game whose server stands at the other end of the wire.
struct OnlineTest : GameTest, ServerEnd {
    // --- What the server says ---
    static engine::Value::Dict parse(const std::string& text) {
        JsonObject json;
        json.parseJson(text);
        return json.parsedDict.dict();
    }
    static void says(int32_t messageClass, int32_t command, const JsonText& reply) {
        serverSays(messageClass, command, reply);
    }

    // What it has heard since the last time, each as "class/command text".
    std::vector<std::string> letterTexts() {
        std::vector<std::string> texts;
        for (const Wire::Message& letter : letters()) {
            texts.push_back(std::to_string(letter.messageClass) + "/" + std::to_string(letter.command) + " " +
                            letter.text);
        }
        return texts;
    }
};
