/*
 * Turns an officer number, a captain's name and role, or a letter's time and writer into what the
 * screens show.
 */
#include "ui/social/Captain.h"

#include "foundation/Global.h"
#include "model/Player.h"
#include "platform/engine/Files.h"

std::string captainFace(int64_t officerID) {
    const std::string face = "adjutant-icon-" + std::to_string(officerID) + ".png";
    return engine::Files::exists(face) ? face : "adjutant-icon-00000.png";
}

std::string captainCalled(const std::string& name, int64_t roleID) {
    return roleID == player().getRoleID() ? BWLocalizedString("STRING_0074") : captainName(name, roleID);
}

std::string letterHead(int64_t time, const std::string& writer) {
    // The invisible mark U+200E counts as a left-to-right letter, so the whole line takes its
    // direction from it and not from the first letters of the name.
    constexpr const char* leftToRight = "\u200E";
    return leftToRight + BWTimeString(time) + "  " + writer;
}
