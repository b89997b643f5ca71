/*
 * Runs family.lua to turn a drawing's name and values into SVG text, and has librsvg and cairo
 * paint such text as pixels. One Lua state lasts as long as the Easel, so globals that the script
 * sets carry over between calls. The Lua calls push a global function, then its arguments, and
 * take one result off the stack as text. Painting needs no Lua state, just the text.
 */
#include "content/pictures/packer/Easel.h"

#include <cmath>
#include <stdexcept>

#include <librsvg/rsvg.h>
#include <lua.hpp>

namespace {

// Copies the text before the pop, since Lua may free a string once it is off the stack. A value
// that is neither string nor number gives an empty result.
std::string takeText(lua_State* lua) {
    size_t length = 0;
    const char* text = lua_tolstring(lua, -1, &length);
    std::string result(text ? text : "", text ? length : 0);
    lua_pop(lua, 1);
    return result;
}

// On failure Lua leaves its message on top of the stack, and takeText removes it while making the
// exception.
void check(lua_State* lua, int failed) {
    if (failed) throw std::runtime_error(takeText(lua));
}

void setField(lua_State* lua, const char* key, const std::string& text) {
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    // Text goes in as a number only if strtod reads it to its end: "12" becomes 12, "12px" stays
    // text.
    if (!text.empty() && !*end) lua_pushnumber(lua, number);
    else lua_pushlstring(lua, text.data(), text.size());
    lua_setfield(lua, -2, key);
}

} // namespace

Surface newSurface(int width, int height) {
    return {cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy};
}

Easel::Easel(const std::string& folder) : lua(luaL_newstate(), lua_close) {
    luaL_openlibs(lua.get());
    lua_pushlstring(lua.get(), folder.data(), folder.size());
    lua_setglobal(lua.get(), "folder");
    check(lua.get(), luaL_dofile(lua.get(), (folder + "/family.lua").c_str()));
}

std::string Easel::svg(const PictureRow& picture) {
    lua_getglobal(lua.get(), "picture");
    lua_pushstring(lua.get(), picture.drawing.c_str());
    lua_newtable(lua.get());
    for (const auto& [key, value] : picture.values) setField(lua.get(), key.c_str(), value);
    // Set after the picture's own values, so the real size wins over a value named "w" or "h".
    setField(lua.get(), "w", std::to_string(picture.width));
    setField(lua.get(), "h", std::to_string(picture.height));
    check(lua.get(), lua_pcall(lua.get(), 2, 1, 0));
    return takeText(lua.get());
}

std::string Easel::part(const std::string& drawing, const std::map<std::string, std::string>& values) {
    lua_getglobal(lua.get(), "part");
    lua_pushstring(lua.get(), drawing.c_str());
    lua_newtable(lua.get());
    for (const auto& [key, value] : values) setField(lua.get(), key.c_str(), value);
    check(lua.get(), lua_pcall(lua.get(), 2, 1, 0));
    return takeText(lua.get());
}

Surface Easel::paint(const PictureRow& picture, const std::string& svg, double density) {
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, void (*)(void*)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
    // Part pixels are rounded up: 33 wide at density 1.5 is 49.5, so 50.
    const double width = std::ceil(picture.width * density), height = std::ceil(picture.height * density);
    Surface surface = newSurface(int(width), int(height));
    const std::unique_ptr<cairo_t, void (*)(cairo_t*)> canvas(cairo_create(surface.get()), cairo_destroy);
    const RsvgRectangle whole{0, 0, width, height};
    if (!handle || !rsvg_handle_render_document(handle.get(), canvas.get(), &whole, &error))
        throw std::runtime_error(picture.drawing + ": " + (error ? error->message : "cannot be drawn"));
    cairo_surface_flush(surface.get());
    return surface;
}

std::string Easel::usedFiles() {
    lua_getglobal(lua.get(), "usedFiles");
    check(lua.get(), lua_pcall(lua.get(), 0, 1, 0));
    return takeText(lua.get());
}
