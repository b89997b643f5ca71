#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/engine/Texture.h"

namespace engine {

// Decodes pictures on a thread of its own while the main thread does something else: opening the window takes as
// long as reading the first screen's pictures.
class PictureReader {
public:
    static void begin(std::vector<std::string> names);
    // A picture that was begun is waited for; every other one is read now.
    static std::optional<Picture> take(std::string_view name);
};

} // namespace engine
