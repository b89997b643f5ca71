/*
 * Hands the player's message to a captain of the real server's code, running in this process, and
 * posts each of his answers to the game as a reply.
 */
#include "tests/album/Harbour.h"

#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "tests/TemporaryFolder.h"
#include "tests/album/Album.h"
#include "tests/server/Harbour.h"

void harbourAnswers(Album& album, int32_t messageClass, int32_t command) {
    // These live from the first call to the end of the process, so later calls meet the same
    // captain and database. The room needs memory's path, hence the order.
    static const TemporaryFolder memory;
    static Backroom room{Database(memory.path + "server.sqlite"), ServerTables(built("server-tables.plist"))};
    static Captain captain{room, "album"};
    for (const auto& answer : captain.hear(messageClass, command, {{"roleid", captain.role}})) {
        const auto json = engine::make<JsonObject>();
        json->parsedDict = answer.body.dict();
        BWPostMessage(replyMessage(answer.messageClass, answer.command), json);
    }
    album.play(0.1f);
}
