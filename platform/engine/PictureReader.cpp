/*
 * Decodes pictures ahead of need on one background thread and hands them over by path. begin()
 * puts an order in line; the worker takes the first waiting one, decodes it with the mutex free
 * and keeps the answer in the order. take() fetches that answer, waits for it, or decodes on the
 * calling thread when the worker hasn't got to it. Orders go from Waits through IsRead to Done,
 * and the list, states and answers change only under the one mutex. Answers that nobody fetches
 * leave by age in screens, or when too many bytes are held.
 */
#include "platform/engine/PictureReader.h"

#include <SDL_image.h>

#include <algorithm>
#include <bit>
#include <condition_variable>
#include <list>
#include <mutex>
#include <thread>

#include "platform/engine/Files.h"
#include "platform/engine/Log.h"

namespace engine {

namespace {

using Answer = std::optional<JoinedPicture>;

// All ships of a sea, and the sheets of its popups.
constexpr size_t mostBytes = size_t{192} << 20;

// A picture is named by its path; one that is joined has a second one.
struct Source {
    std::string colour, alpha;
    bool operator==(const Source&) const = default;
};

Answer join(const Picture& picture, const Picture& mask, const std::string& path) {
    if (picture.width != mask.width || picture.height != mask.height) {
        log("%s and its alpha differ in size", path.c_str());
        return std::nullopt;
    }
    const size_t width = std::bit_ceil(unsigned(picture.width)), height = std::bit_ceil(unsigned(picture.height));
    Picture rows{int(width), int(height), std::vector<uint8_t>(width * height * 4)};
    const uint8_t* from = picture.pixels.data();
    const uint8_t* opacity = mask.pixels.data();
    for (int y = 0; y < picture.height; ++y) {
        // With 100 rows in a height of 128, row 0 goes to 127 and row 99 to 28; rows 0 to 27, and
        // what is right of the picture, keep their zeros.
        uint8_t* to = rows.pixels.data() + (height - 1 - size_t(y)) * width * 4;
        for (int x = 0; x < picture.width; ++x, from += 4, opacity += 4) {
            to = std::copy_n(from, 3, to);
            *to++ = *opacity;
        }
    }
    return JoinedPicture{std::move(rows), {float(picture.width), float(picture.height)}};
}

Answer read(const Source& files) {
    auto picture = Picture::loadPath(files.colour);
    if (!picture) return std::nullopt;
    if (files.alpha.empty()) {
        // Only a single picture is premultiplied; join() copies the colours unchanged.
        picture->premultiply();
        return JoinedPicture{std::move(*picture), {}};
    }
    const auto mask = Picture::loadPath(files.alpha);
    return mask ? join(*picture, *mask, files.colour) : std::nullopt;
}

class Line {
public:
    void begin(const Source& files, std::string_view name = "") {
        const std::lock_guard guard(lock);
        // A second request for the same files changes nothing: the first keeps its place, name and
        // screen.
        if (std::ranges::find(orders, files, &Order::files) != orders.end()) return;
        orders.push_back({.files = files, .name = std::string(name), .screen = screen});
        changed.notify_all();
        if (thread.joinable()) return;
        // The decoders load at their first use, which is not made for two threads.
        IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
        thread = std::jthread([this](const std::stop_token& end) { work(end); });
    }

    Answer take(const Source& files) {
        std::unique_lock guard(lock);
        const auto order = std::ranges::find(orders, files, &Order::files);
        // An order still in line is taken out and read here, since waiting for it would mean
        // waiting for those before it too.
        if (order == orders.end() || order->state == Order::Waits) {
            if (order != orders.end()) orders.erase(order);
            guard.unlock();
            return read(files);
        }
        changed.wait(guard, [&] { return order->state == Order::Done; });
        Answer answer = std::move(order->answer);
        orders.erase(order);
        return answer;
    }

    std::optional<std::string> ready() {
        const std::lock_guard guard(lock);
        // An emptied name marks an order as told; joined ones have none from the start and are
        // never named here.
        for (Order& order : orders)
            if (order.state == Order::Done && !order.name.empty()) return std::exchange(order.name, "");
        return std::nullopt;
    }

    void forgetEarlier() {
        const std::lock_guard guard(lock);
        // What was begun on screen 3 survives the call that ends screen 3 and goes with the next,
        // when screen is 4. The one being read is spared, since the worker still holds a reference
        // to it.
        std::erase_if(orders,
                      [&](const Order& order) { return order.state != Order::IsRead && order.screen < screen; });
        ++screen;
    }

private:
    struct Order {
        Source files;
        // Until somebody has been told that it is ready.
        std::string name;
        int screen = 0;
        enum : uint8_t { Waits, IsRead, Done } state = Waits;
        Answer answer;

        size_t bytes() const { return answer ? answer->rows.pixels.size() : 0; }
    };

    void work(const std::stop_token& end) {
        std::unique_lock guard(lock);
        const auto next = [this] { return std::ranges::find(orders, Order::Waits, &Order::state); };
        // A stopped wait still answers true while orders stand in line, so the stop is asked for
        // separately; otherwise the thread would read them all before it ends.
        while (changed.wait(guard, end, [&] { return next() != orders.end(); }) && !end.stop_requested()) {
            Order& order = *next();
            order.state = Order::IsRead;
            guard.unlock();
            Answer answer = read(order.files);
            guard.lock();
            order.answer = std::move(answer);
            // Comes before Done, so that the new answer is counted once, through the argument, and
            // isn't thrown out to make room for itself.
            forget(order.bytes());
            order.state = Order::Done;
            changed.notify_all();
        }
    }

    // The oldest first, until there is room for so much more.
    void forget(size_t more) {
        size_t held = more;
        for (const Order& order : orders) held += order.state == Order::Done ? order.bytes() : 0;
        // With 150 MB done and 60 more coming, 210 is over the limit of 192; dropping an oldest
        // one of 20 leaves 190, and the rest stay.
        std::erase_if(orders, [&](const Order& order) {
            if (order.state != Order::Done || held <= mostBytes) return false;
            held -= order.bytes();
            return true;
        });
    }

    std::mutex lock;
    std::condition_variable_any changed;
    std::list<Order> orders;
    int screen = 0;
    // The last member: it ends before the others do.
    std::jthread thread;
};

Line& line() {
    static Line line;
    return line;
}

} // namespace

void PictureReader::begin(const std::vector<std::string>& names) {
    // A name without a file is passed over in silence here; take() is where it gets reported.
    for (const std::string& name : names)
        if (const std::string path = Files::find(name); !path.empty()) line().begin({path, ""}, name);
}

std::optional<std::string> PictureReader::ready() { return line().ready(); }
void PictureReader::forgetEarlier() { line().forgetEarlier(); }

void PictureReader::beginJoined(std::string_view colour, std::string_view alpha) {
    const Source files{Files::find(colour), Files::find(alpha)};
    if (!files.colour.empty() && !files.alpha.empty()) line().begin(files);
}

std::optional<Picture> PictureReader::take(std::string_view name) {
    const std::string path = Files::find(name);
    // It tells what is missing.
    if (path.empty()) return Picture::load(name);
    Answer answer = line().take({path, ""});
    if (!answer) return std::nullopt;
    return std::move(answer->rows);
}

std::optional<JoinedPicture> PictureReader::takeJoined(std::string_view colour, std::string_view alpha) {
    const Source files{Files::find(colour), Files::find(alpha)};
    for (const auto& [name, path] : {std::pair(colour, &files.colour), std::pair(alpha, &files.alpha)}) {
        if (!path->empty()) continue;
        log("No picture %.*s", int(name.size()), name.data());
        return std::nullopt;
    }
    return line().take(files);
}

} // namespace engine
