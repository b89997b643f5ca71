/*
 * Answers the game's common questions about texts, fonts, colours, directions, times and paths.
 * BWGlobalInitialize has to run first: it fills StringDictionary and derives the font names from
 * it. Before that, a text lookup gives back its key and a font name is empty. The time functions
 * pass around a std::tm with the full year and months from 1, which BWLocalTime makes and
 * BWTimeLocal turns back.
 */
#include "foundation/Global.h"

#include <algorithm>
#include <array>
#include <cstdlib>

#include "foundation/Device.h"
#include "foundation/JavaCalls.h"
#include "foundation/Lookup.h"
#include "foundation/MemPool.h"
#include "foundation/StringsFile.h"
#include "platform/engine/Action.h"
#include "platform/engine/Files.h"
#include "platform/engine/Log.h"
#include "platform/engine/Menu.h"
#include "platform/engine/PropertyList.h"
#include "platform/engine/Sprite.h"

float g_scale = 1, g_scaleX = 1, g_scaleY = 1;
float g_posXScale = 0.5f, g_posYScale = 0.5f;

namespace {

constexpr int32_t phoneLayout = 200, tabletLayout = 102;
constexpr int32_t channel = 3080;

StringsFile::Texts StringDictionary;

// The position is the style number that BWFontBMPName takes, so the order must stay.
constexpr std::string_view fontFiles[] = {
    "font-small.fnt",        "font-normal.fnt",        "font-large.fnt",
    "shadow-font-small.fnt", "shadow-font-normal.fnt", "shadow-font-large.fnt",
};
// One place more than the files above, for the battle font, which is looked up without the
// language prefix.
std::array<std::string, std::size(fontFiles) + 1> g_bmpFont;

constexpr float fontSizes[] = {14, 28, 12, 10};

constexpr engine::Color palette[] = {
    {255, 240, 195}, {127, 92, 45}, {96, 73, 45},  {75, 55, 0},     {90, 56, 0},     {0, 86, 0},      {160, 0, 0},
    {118, 81, 33},   {0, 125, 0},   {161, 21, 19}, {255, 240, 0},   {255, 255, 255}, {252, 225, 124}, {166, 43, 38},
    {0, 174, 203},   {166, 43, 38}, {255, 204, 0}, {255, 251, 179}, {75, 75, 75},    {51, 51, 0},
};

// The entry at an index, or the first one: indices come from tables and scripts.
template <class Table>
const auto& entryOf(const Table& table, int32_t index) {
    // The sign is tested before the cast, since a negative index would become a huge one. Style 9
    // of the four font sizes gives the first, 14.
    return table[index >= 0 && size_t(index) < std::size(table) ? size_t(index) : 0];
}

// Up is positive y. The caller gives the up-right diagonal, and the other three differ from it
// only in their signs.
engine::Point stepTo(int32_t direction, engine::Point diagonal) {
    switch (direction) {
    case _DirectionUp: return {0, 1};
    case _DirectionUpRight: return diagonal;
    case _DirectionRight: return {1, 0};
    case _DirectionDownRight: return {diagonal.x, -diagonal.y};
    case _DirectionDownLeft: return {-diagonal.x, -diagonal.y};
    case _DirectionLeft: return {-1, 0};
    case _DirectionUpLeft: return {-diagonal.x, diagonal.y};
    default: return {0, -1}; // down, also for what is no direction
    }
}

} // namespace

void BWGlobalInitialize() {
    xs::MemPoolST::DefaultInst(0);
    engine::log("go parse string");
    const auto file = engine::Files::readPath(BWPathWithBundlePath("other/Localizable.strings"));
    // An unreadable file counts as an empty one: the game starts, and texts appear as their keys.
    StringDictionary = StringsFile::parse(file.value_or(""));
    engine::log("go parse string end");
    // The fonts' names need the texts.
    std::ranges::transform(fontFiles, g_bmpFont.begin(), BWLocalizedStringNeedPrefix);
    g_bmpFont.back() = BWLocalizedString("battle-font-large.fnt");
}

void BWGlobalCleanup() {}

std::string BWLocalizedString(std::string_view key) {
    const std::string* text = lookUp(StringDictionary, key);
    return text ? *text : std::string(key);
}

std::string BWLocalizedStringNeedPrefix(std::string_view name) {
    // The name is itself looked up as a key, so a language can replace the file name as well as
    // the prefix.
    return name.empty() ? "" : BWLocalizedString("STRING_0000") + "-" + BWLocalizedString(name);
}

std::string BWDefaultFontName() { return ".HelveticaNeueUI"; }
std::string BWDefaultBoldFontName() { return ".HelveticaNeueUI-Bold"; }
float BWDefaultFontSize(int32_t style) {
    return entryOf(fontSizes, style) * (BWGetDeviceModel() == tabletLayout ? 2 : 1);
}
std::string BWFontBMPName(int32_t style) { return entryOf(g_bmpFont, style); }
engine::Color BWForegroundColor(int32_t color) { return entryOf(palette, color); }

engine::Size BWRenderSize() { return {960, 640}; }
engine::Size BWScreenSize() {
    return BWGetDeviceModel() == tabletLayout ? engine::Size{1024, 768} : BWRenderSize();
}
int32_t BWGetDeviceModel() { return phoneLayout; }
int32_t BWGetChannelType() { return channel; }
std::string BWAppVersion() { return appVersion; }
std::string BWAppShortVersion() {
    const auto info = engine::PropertyList::read("Info.plist");
    // A missing file and an empty entry both end in "1.0".
    const std::string version = info ? (*info)["CFBundleShortVersionString"].text() : "";
    return version.empty() ? "1.0" : version;
}

// The diagonal has length 1, like the straight steps, but is flatter than 45 degrees: it rises 2
// for every 3 across.
engine::Point BWOffsetByDirection(int32_t direction) { return stepTo(direction, {0.8321f, 0.5547f}); }
engine::Point BWOffsetByDirection2(int32_t direction) { return stepTo(direction, {0.7071f, 0.7071f}); }

_Direction BWDirectionByOffset(float dx, float dy) {
    // Keeps the division below from a zero dx. No movement at all counts as down.
    if (dx == 0) return dy > 0 ? _DirectionUp : _DirectionDown;
    // The slopes of 60 and 15 degrees part the eight directions.
    const float slope = dy / dx;
    // Counts clockwise from up through the right half: dx 1, dy 1 has slope 1 and gives 1,
    // up-right.
    const int32_t toTheRight = slope > 1.732f    ? 0
                               : slope > 0.268f  ? 1
                               : slope > -0.268f ? 2
                               : slope > -1.732f ? 3
                                                 : 4;
    // A point on the left has the slope of its opposite on the right, so half a turn is added: dx
    // -1, dy 1 has slope -1, which gives 3 and then 7, up-left.
    return _Direction(dx > 0 ? toTheRight : (toTheRight + 4) % 8);
}

std::tm BWLocalTime(int64_t time) {
    const time_t seconds = time;
    std::tm parts{};
    localtime_r(&seconds, &parts);
    // The C library counts years from 1900 and months from 0: March 2024 arrives as 124 and 2 and
    // leaves as 2024 and 3. Such a value must go through BWTimeLocal, not straight to mktime.
    parts.tm_year += 1900;
    parts.tm_mon += 1;
    return parts;
}

int64_t BWTimeLocal(const std::tm& time) {
    // Works on a copy, because mktime also normalises the fields it is given.
    std::tm parts = time;
    parts.tm_year -= 1900;
    parts.tm_mon -= 1;
    return std::mktime(&parts);
}

std::string BWTimeString(int64_t time) {
    const std::tm parts = BWLocalTime(time);
    return StringWithFormat("%d-%02d-%02d %d:%02d", parts.tm_year, parts.tm_mon, parts.tm_mday, parts.tm_hour,
                            parts.tm_min);
}

std::string BWTimeString(const std::tm& then, const std::tm& now) {
    constexpr int64_t hour = 3600, minute = 60;
    // A moment in the future counts as 0 seconds ago, and anything older than a day reads as 24
    // hours.
    const int64_t passed = std::clamp<int64_t>(BWTimeLocal(now) - BWTimeLocal(then), 0, 24 * hour);
    constexpr struct {
        const char* key;
        int64_t seconds;
    } units[] = {{"STRING_CHAT_0018", hour}, {"STRING_CHAT_0019", minute}, {"STRING_CHAT_0020", 1}};
    // The largest unit that fits wins, and the remainder is dropped: 7500 seconds are 2 hours, 95
    // seconds are 1 minute. Under one second no unit fits and the text is empty.
    for (const auto& unit : units) {
        if (passed >= unit.seconds) return StringWithFormat(BWLocalizedString(unit.key), passed / unit.seconds);
    }
    return "";
}

bool BWIsSameDay(int64_t a, int64_t b) {
    // Compares calendar days in local time, not a span of 24 hours: 23:59 and 00:01 are different
    // days.
    const std::tm one = BWLocalTime(a), other = BWLocalTime(b);
    return one.tm_year == other.tm_year && one.tm_yday == other.tm_yday;
}

bool BWTimeSubOneDay(int64_t a, int64_t b) {
    return std::abs(BWLocalTime(a).tm_yday - BWLocalTime(b).tm_yday) == 1;
}

std::string BWPathWithBundlePath(std::string_view name) {
    // Despite the name, the path leads into the writable directory, from which the strings file is
    // read at the start.
    return engine::Files::writablePath() + std::string(name);
}

std::string getPathFromDatadata() { return getPathDatadataJNI(); }
void delFile(const std::string& path) { delFileJNI(path); }

void BWSetSpriteHighlight(engine::Sprite* sprite, bool on) {
    if (!sprite) return;
    sprite->setAdditive(on);
    if (!on) {
        // Ends the endless pulse; otherwise it would go on tinting the sprite after the colour is
        // set back to white.
        sprite->stopActions();
        sprite->setColor(engine::white);
        return;
    }
    using namespace engine::actions;
    sprite->setBlend({engine::Blend::sourceAlpha, engine::Blend::oneMinusSourceAlpha});
    sprite->setColor(engine::black);
    // One round takes a second, half of it up to grey and half back to black.
    sprite->run(forever(sequence({tintTo(0.5f, {160, 160, 160}), tintTo(0.5f, engine::black)})));
}

void BWRemoveUnusedSpriteTexture() { engine::TextureCache::purge(); }

// There is one indicator, whoever asks for it.
void BWShowActivityIndicator(int64_t) { AndroidProgressBarShowJNI(); }
// Calls are not counted here: one hide is passed on, however many have asked to show.
void BWHideActivityIndicator(int64_t) { AndroidProgressBarHideJNI(); }
// Gives the state stored last and does not ask the device.
bool getAndroidNetworkState() { return g_NetworkState; }
