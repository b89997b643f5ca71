#include "foundation/JsonObject.h"
#include "fuzz/Input.h"

void feed(std::string_view bytes) {
    JsonObject object;
    if (object.parseJson(bytes) == 0) object.generateJsonString();

    // Whatever a player writes arrives as it was.
    JsonObject sent;
    sent.addDictString("text", std::string(bytes));
    expect(object.parseJson(sent.generateJsonString()) == 0 && object.parsedDict["text"].text() == bytes);
}
