#include <algorithm>

#include "platform/server/Subjects.h"

// Who is the richest, the strongest, the cleverest. Captains are ranked by what their games last uploaded.

using engine::Value;

namespace {

struct Board {
    int32_t type;
    std::string_view values;
    int32_t shown = 100;
};
constexpr Board boards[] = {
    {1, "riches"},
    {2, "fleet_power fleet_ship_count"},
    {3, "challenge_score"},
    {4, "adjutant_id adjutant_score adjutant_name$"},
    {5, "treasure_count"},
    // How he does in the challenges, beside the best.
    {6, "challenge_score", 1},
    {8, "achievement"},
};

JsonText entryText(const Value& captain, const Board& board) {
    return JsonText::picked(captain, "rank name$ role_id$ " + std::string(board.values));
}

JsonText tellBoard(Visitor& visitor, const Message& message) {
    const auto board = std::ranges::find(boards, message["type"].toInt(), &Board::type);
    if (board == std::end(boards)) return refused();
    // His own entry comes first, also when he has no place.
    const Value own = visitor.database.run(
        "SELECT *, known.role AS role_id,"
        " ifnull((SELECT rank FROM place WHERE board = ? AND place.role = known.role), 0) AS rank"
        " FROM known LEFT JOIN showcase USING (role) WHERE known.role = ?",
        {board->type, visitor.role});
    const Value best = visitor.database.run("SELECT *, role AS role_id FROM place JOIN showcase USING (role)"
                                            " JOIN known USING (role) WHERE board = ? ORDER BY rank LIMIT ?",
                                            {board->type, board->shown});
    std::vector<JsonText> list{entryText(own[0], *board)};
    for (const Value& captain : best.list()) list.push_back(entryText(captain, *board));
    return {{"type", board->type},
            {"count", visitor.database.value("SELECT count(*) FROM place WHERE board = ?", {board->type}).toInt()},
            {"list", list}};
}

constexpr MessageRow messages[] = {
    {12, 1, tellBoard, "RoleID"},
};

} // namespace

constinit const Subject leaderboardSubject{messages};
