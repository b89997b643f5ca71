#include "platform/engine/SpriteFrame.h"

#include <map>

#include "platform/engine/Log.h"
#include "platform/engine/PropertyList.h"

namespace engine {

namespace {

using Parts = std::map<std::string, Rect, std::less<>>;

struct Sheet {
    std::string picture;
    Parts parts;
};

// Where a frame's name leads: the sheet that was loaded last among those that know it.
struct Place {
    const Sheet* sheet;
    Rect part;
};

std::map<std::string, Sheet, std::less<>> sheets;
std::map<std::string, Place, std::less<>> places;

std::string withoutExtension(std::string_view file) { return std::string(file.substr(0, file.rfind('.'))); }

// A frame that does not lie on its picture is left out.
Parts readParts(std::string_view list, const Value& frames, Size picture) {
    Parts parts;
    for (const auto& [name, entry] : frames.dict()) {
        const Rect part{entry["x"].toFloat(), entry["y"].toFloat(), entry["width"].toFloat(),
                        entry["height"].toFloat()};
        const bool fits = part.x >= 0 && part.y >= 0 && part.width > 0 && part.height > 0 &&
                          part.x + part.width <= picture.width && part.y + part.height <= picture.height;
        if (fits) parts.emplace(name, part);
        else log("%.*s: the frame %s does not lie on its picture", int(list.size()), list.data(), name.c_str());
    }
    return parts;
}

// A sheet serves many frames, so its picture is not read anew as long as it is there.
Ref<Texture> sheetPicture(const std::string& name) {
    const auto loaded = TextureCache::find(name);
    return loaded ? loaded : TextureCache::get(name);
}

const Sheet* readSheet(std::string_view list, std::string_view picture) {
    const auto known = sheets.find(list);
    if (known != sheets.end() && (picture.empty() || picture == known->second.picture)) return &known->second;

    const auto content = PropertyList::read(list);
    if (!content) return nullptr;
    std::string file(picture);
    if (file.empty()) file = (*content)["texture"].text();
    if (file.empty()) file = withoutExtension(list) + ".png";
    const auto texture = sheetPicture(file);
    if (!texture) return nullptr;
    Parts parts = readParts(list, (*content)["frames"], texture->contentInPixels());
    // The sheet keeps its place in memory: other names may lead to it.
    Sheet& sheet = sheets[std::string(list)];
    sheet = {std::move(file), std::move(parts)};
    return &sheet;
}

} // namespace

Ref<Texture> SpriteFrames::load(std::string_view list, std::string_view picture) {
    const Sheet* sheet = readSheet(list, picture);
    auto texture = sheet ? sheetPicture(sheet->picture) : nullptr;
    if (!texture) return nullptr;
    for (const auto& [name, part] : sheet->parts) places.insert_or_assign(name, Place{sheet, part});
    return texture;
}

bool SpriteFrames::knows(std::string_view name) { return places.contains(name); }

Ref<SpriteFrame> SpriteFrames::frame(std::string_view name) {
    const auto place = places.find(name);
    if (place == places.end()) return nullptr;
    const auto texture = sheetPicture(place->second.sheet->picture);
    return texture ? make<SpriteFrame>(texture, place->second.part) : nullptr;
}

Ref<SpriteFrame> SpriteFrames::picture(std::string_view name) {
    if (auto known = frame(name)) return known;
    const auto texture = TextureCache::get(name);
    return texture ? make<SpriteFrame>(texture, texture->contentInPixels().box()) : nullptr;
}

} // namespace engine
