#pragma once

#include <cstdint>
#include <ctime>
#include <string>
#include <string_view>

#include "foundation/Format.h"
#include "foundation/Lettering.h"
#include "foundation/TextTools.h"
#include "platform/engine/Geometry.h"

namespace engine {
class MenuItem;
class Node;
class Sprite;
}

// The small things that every room of the game asks for: texts by key, fonts, colours, directions, times, paths.

// --- Start ---
void BWGlobalInitialize();
void BWGlobalCleanup();

// --- Texts ---
// The text of a key, or the key itself when it is missing.
std::string BWLocalizedString(std::string_view key);
// With the language's prefix and a hyphen in front: resources that differ by language.
std::string BWLocalizedStringNeedPrefix(std::string_view name);

// --- Fonts and colours ---
std::string BWDefaultFontName();
std::string BWDefaultBoldFontName();
// By style, as all three: foundation/Lettering.h names them. 14, 28, 12, 10.
float BWDefaultFontSize(int32_t style);
// 0 small, 1 normal, 2 large; 3 to 5 the same with a shadow; 6 the battle's numbers.
std::string BWFontBMPName(int32_t style);
engine::Color BWForegroundColor(int32_t color);

// --- Sizes, device and version ---
// Layouts count 960 x 640 of these.
engine::Size BWRenderSize();
// Of the device's own layout: tablets have a larger one.
engine::Size BWScreenSize();
// A layout point in node units.
constexpr engine::Point designPoint(float x, float y) { return {x / 2, y / 2}; }
int32_t BWGetDeviceModel();
int32_t BWGetChannelType();
std::string BWAppVersion();
// As the app's package names it to players.
std::string BWAppShortVersion();

extern float g_scale, g_scaleX, g_scaleY, g_posXScale, g_posYScale;

// --- Directions: 0 up, then clockwise to 7 up-left ---
enum _Direction : int32_t {
    _DirectionUp,
    _DirectionUpRight,
    _DirectionRight,
    _DirectionDownRight,
    _DirectionDown,
    _DirectionDownLeft,
    _DirectionLeft,
    _DirectionUpLeft,
};
engine::Point BWOffsetByDirection(int32_t direction);
// With diagonals of 45 degrees.
engine::Point BWOffsetByDirection2(int32_t direction);
_Direction BWDirectionByOffset(float dx, float dy);

// --- Time, as the player's clock shows it ---
// With the full year and months from 1.
std::tm BWLocalTime(int64_t time);
int64_t BWTimeLocal(const std::tm& time);
std::string BWTimeString(int64_t time);
// How long ago.
std::string BWTimeString(const std::tm& then, const std::tm& now);
bool BWIsSameDay(int64_t a, int64_t b);
// Whether the one day follows the other in the calendar, of whatever year.
bool BWTimeSubOneDay(int64_t a, int64_t b);

// --- Paths and files ---
std::string BWPathWithBundlePath(std::string_view name);
std::string getPathFromDatadata();
void delFile(const std::string& path);

// --- For screens ---
// Pulses brighter and back, until switched off.
void BWSetSpriteHighlight(engine::Sprite* sprite, bool on);
void BWRemoveUnusedSpriteTexture();
void BWShowActivityIndicator(int64_t tag = 0);
void BWHideActivityIndicator(int64_t tag = 0);
bool getAndroidNetworkState();
