#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/engine/Texture.h"

namespace engine {

// A picture whose alpha was the first channel of another one. It stands upside down, at the end of rows whose sides are
// powers of two.
struct JoinedPicture {
    Picture rows;
    Size content;
};

// Decodes pictures on a thread of its own while the main thread does something else. Screens say what they will need;
// what nobody takes is forgotten two screens later, or when there is too much of it.
class PictureReader {
public:
    // One after the other, behind those that were begun before.
    static void begin(const std::vector<std::string>& names);
    static void beginJoined(std::string_view colour, std::string_view alpha);
    // Waits for the one that is being read; what hasn't been begun, or still stands in line, is read now.
    static std::optional<Picture> take(std::string_view name);
    // The name of one that is ready and waits to be taken. Each is named once.
    static std::optional<std::string> ready();
    // A new screen has come: nobody will take what was begun before the last one.
    static void forgetEarlier();
    // None when one of them is missing or their sizes differ.
    static std::optional<JoinedPicture> takeJoined(std::string_view colour, std::string_view alpha);
};

} // namespace engine
