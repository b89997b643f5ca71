#include "platform/engine/PictureReader.h"

#include <SDL_image.h>

#include <future>
#include <map>
#include <thread>
#include <utility>

namespace engine {

namespace {

using Answer = std::optional<Picture>;

struct Reader {
    std::map<std::string, std::future<Answer>, std::less<>> begun;
    std::jthread thread;
};

Reader& reader() {
    static Reader reader;
    return reader;
}

} // namespace

void PictureReader::begin(std::vector<std::string> names) {
    // The decoders load at their first use, which is not made for two threads.
    IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    std::vector<std::packaged_task<Answer()>> tasks;
    for (std::string& name : names) {
        auto& task = tasks.emplace_back([name] { return Picture::load(name); });
        reader().begun.insert_or_assign(std::move(name), task.get_future());
    }
    reader().thread = std::jthread([tasks = std::move(tasks)]() mutable {
        for (auto& task : tasks) task();
    });
}

std::optional<Picture> PictureReader::take(std::string_view name) {
    const auto begun = reader().begun.find(name);
    if (begun == reader().begun.end()) return Picture::load(name);
    return reader().begun.extract(begun).mapped().get();
}

} // namespace engine
