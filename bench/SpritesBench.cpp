// How fast the engine draws a crowd: 10,000 moving, tinted sprites from one sheet as nodes, against a bare loop
// that fills one vertex array, and against SDL's own 2-D renderer, all on the same driver. Then 2,000 nodes that
// only stand there.

#include <GLES/gl.h>
#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <vector>

#include "platform/engine/Memory.h"
#include "platform/engine/Renderer.h"
#include "platform/engine/Sprite.h"
#include "platform/engine/Window.h"

using namespace engine;

namespace {

constexpr int width = 960, height = 640, crowd = 10'000, frames = 200, sheetSide = 256;

// One sprite of the crowd, in pixels from the upper left.
struct Mover {
    float x, y, stepX, stepY;
    Rect part;
    Color tint;

    // Only the direction turns, the position is not pulled back. From x = 959.5 a step of 1.5
    // leads to 961, outside; the next step is -1.5 and leads back to 959.5, so nobody gets stuck
    // at the edge.
    void move() {
        x += stepX;
        y += stepY;
        if (x < 0 || x > width) stepX = -stepX;
        if (y < 0 || y > height) stepY = -stepY;
    }
};

// Starts from the same seed each time, so every way of drawing gets the same crowd with the same
// movements.
std::vector<Mover> makeCrowd(int side) {
    std::vector<Mover> movers;
    uint32_t seed = 1;
    // The lowest bits of such a generator repeat quickly, so eight of them are dropped. The
    // remaining 24 bits fit an int without becoming negative. From seed 1 the first value is
    // 1015568748, shifted 3967065, and with a limit of 8 that gives 1.
    const auto random = [&seed](int limit) { return int((seed = seed * 1664525 + 1013904223) >> 8) % limit; };
    for (int i = 0; i < crowd; ++i) {
        // 256 / 32 = 8 marks in each direction. A part begins at a multiple of 32, at most at 224,
        // so with a side of up to 32 it stays inside the sheet.
        const int places = sheetSide / 32;
        const Rect part{random(places) * 32.0f, random(places) * 32.0f, float(side), float(side)};
        const Color tint{uint8_t(random(256)), uint8_t(random(256)), uint8_t(random(256))};
        movers.push_back({float(random(width)), float(random(height)), random(40) / 10.0f - 2,
                          random(40) / 10.0f - 2, part, tint});
    }
    return movers;
}

// Round marks with soft edges, as sprites have.
Picture makeSheet() {
    Picture sheet{sheetSide, sheetSide, {}};
    for (int y = 0; y < sheetSide; ++y) {
        for (int x = 0; x < sheetSide; ++x) {
            const int fromMiddle = (x % 32 - 16) * (x % 32 - 16) + (y % 32 - 16) * (y % 32 - 16);
            sheet.pixels.insert(sheet.pixels.end(), {uint8_t(x), uint8_t(y), 200, uint8_t(255 - fromMiddle / 2)});
        }
    }
    return sheet;
}

// One way to draw; its context is current while it does.
class Way {
public:
    virtual ~Way() = default;
    virtual const char* name() const = 0;
    virtual void makeCurrent() = 0;
    virtual void frame() = 0;
    // Filled by measure(), without the frames for warming up.
    std::vector<double> milliseconds;
};

class AsNodes : public Way {
public:
    AsNodes(Window& window, int side) : window(window), movers(makeCrowd(side)) {
        const auto sheet = make<Texture>(makeSheet());
        // The sprites are added in the order of the movers. frame() relies on it: child number n
        // shows mover number n.
        for (const Mover& mover : movers) {
            const auto sprite = make<Sprite>(sheet, mover.part);
            sprite->setColor(mover.tint);
            root->addChild(sprite);
        }
    }
    const char* name() const override { return "nodes"; }
    void makeCurrent() override { window.makeCurrent(); }
    void frame() override {
        size_t next = 0;
        for (Mover& mover : movers) {
            mover.move();
            // The movers count y from the top, the nodes from the bottom.
            root->children()[next++]->setPositionInPixels({mover.x, height - mover.y});
        }
        renderer.beginFrame(width, height);
        root->visit(renderer);
        renderer.endFrame();
        window.swap();
    }

private:
    Window& window;
    std::vector<Mover> movers;
    Renderer renderer;
    Ref<Node> root = make<Node>();
};

// What the driver costs and nothing else, in the renderer's base state.
class BareLoop : public Way {
public:
    BareLoop(Window& window, int side) : window(window), movers(makeCrowd(side)), vertices(crowd * 4) {
        // Two triangles for each sprite, which share the corners 1 and 2: the second sprite gets
        // 4, 5, 6, 6, 5, 7. The indices have 16 bits; 10,000 sprites reach 39,999, and more than
        // 16,384 sprites would no longer fit.
        for (int first = 0; first < crowd * 4; first += 4) {
            for (const int corner : {0, 1, 2, 2, 1, 3}) indices.push_back(uint16_t(first + corner));
        }
    }
    const char* name() const override { return "bare loop"; }
    void makeCurrent() override { window.makeCurrent(); }
    void frame() override {
        Vertex* vertex = vertices.data();
        for (Mover& mover : movers) {
            mover.move();
            const float halfWidth = mover.part.width / 2, halfHeight = mover.part.height / 2;
            const Color tint = mover.tint;
            // OpenGL reads four bytes in the order red, green, blue, alpha, so on a little-endian
            // processor red is the lowest byte. Red 1, green 2 and blue 3 give 0xFF030201, always
            // opaque before the sheet's own alpha.
            const uint32_t color = 0xFF000000u | tint.blue << 16 | tint.green << 8 | tint.red;
            // Texture coordinates run from 0 to 1 over the sheet: a part from 32 to 64 becomes
            // 0.125 to 0.25.
            const float left = mover.part.x / sheetSide, right = (mover.part.x + mover.part.width) / sheetSide;
            const float top = mover.part.y / sheetSide, bottom = (mover.part.y + mover.part.height) / sheetSide;
            *vertex++ = {mover.x - halfWidth, mover.y + halfHeight, left, bottom, color};
            *vertex++ = {mover.x + halfWidth, mover.y + halfHeight, right, bottom, color};
            *vertex++ = {mover.x - halfWidth, mover.y - halfHeight, left, top, color};
            *vertex++ = {mover.x + halfWidth, mover.y - halfHeight, right, top, color};
        }
        renderer.beginFrame(width, height);
        // Turns pixels counted from the top into units of two pixels counted from the bottom. The
        // call made last works first, so y is halved and negated and then moved: (0, 0) becomes
        // (0, 320), and (960, 640) becomes (480, 0).
        glTranslatef(0, 320, 0);
        glScalef(0.5f, -0.5f, 1);
        glBindTexture(GL_TEXTURE_2D, sheet->glName());
        // With no index buffer bound, the last argument of glDrawElements is an address in memory;
        // with one bound it would be an offset into that buffer.
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, 0);
        glVertexPointer(2, GL_FLOAT, sizeof(Vertex), &vertices[0].x);
        glTexCoordPointer(2, GL_FLOAT, sizeof(Vertex), &vertices[0].u);
        glColorPointer(4, GL_UNSIGNED_BYTE, sizeof(Vertex), &vertices[0].color);
        glDrawElements(GL_TRIANGLES, GLsizei(indices.size()), GL_UNSIGNED_SHORT, indices.data());
        renderer.endFrame();
        window.swap();
    }

private:
    struct Vertex {
        float x, y, u, v;
        uint32_t color;
    };
    Window& window;
    std::vector<Mover> movers;
    std::vector<Vertex> vertices;
    std::vector<uint16_t> indices;
    Renderer renderer;
    Ref<Texture> sheet = make<Texture>(makeSheet());
};

class SdlRenderer : public Way {
public:
    explicit SdlRenderer(int side) : movers(makeCrowd(side)) {
        // Must be set before the renderer is created, since SDL looks at it then.
        SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
        window = SDL_CreateWindow("SDL", 0, 0, width, height, SDL_WINDOW_OPENGL);
        renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
        Picture picture = makeSheet();
        // RGBA32 means the bytes red, green, blue, alpha on any processor, as makeSheet() writes
        // them. A row has 256 * 4 = 1,024 bytes.
        sheet = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, sheetSide, sheetSide);
        SDL_UpdateTexture(sheet, nullptr, picture.pixels.data(), sheetSide * 4);
        SDL_SetTextureBlendMode(sheet, SDL_BLENDMODE_BLEND);
        SDL_SetTextureScaleMode(sheet, SDL_ScaleModeLinear);
        SDL_RendererInfo info{};
        SDL_GetRendererInfo(renderer, &info);
        title = std::string("SDL, ") + info.name;
        // Creating an OpenGL renderer leaves its context current. It is kept here so that
        // makeCurrent() can return to it after another way has drawn.
        context = SDL_GL_GetCurrentContext();
    }
    ~SdlRenderer() override {
        // Destroying the renderer frees its textures too, so the sheet needs no call of its own.
        // The window goes last because the renderer draws into it.
        SDL_DestroyRenderer(renderer);
        SDL_DestroyWindow(window);
    }
    const char* name() const override { return title.c_str(); }
    void makeCurrent() override { SDL_GL_MakeCurrent(window, context); }
    void frame() override {
        SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
        SDL_RenderClear(renderer);
        for (Mover& mover : movers) {
            mover.move();
            const Rect& part = mover.part;
            const SDL_Rect from{int(part.x), int(part.y), int(part.width), int(part.height)};
            // SDL counts y from the top like the movers, so nothing is turned over. The target
            // keeps fractions of a pixel, as the other ways do.
            const SDL_FRect to{mover.x - part.width / 2, mover.y - part.height / 2, part.width, part.height};
            // The tint belongs to the texture and holds for the copies that follow, so it is set
            // anew before each copy.
            SDL_SetTextureColorMod(sheet, mover.tint.red, mover.tint.green, mover.tint.blue);
            SDL_RenderCopyF(renderer, sheet, &from, &to);
        }
        SDL_RenderPresent(renderer);
    }

private:
    std::vector<Mover> movers;
    std::string title;
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    SDL_Texture* sheet = nullptr;
    SDL_GLContext context = nullptr;
};

// Takes a copy, because nth_element reorders the values. For an even count it gives the upper of
// the two middle ones, for 200 values the 101st smallest. The list must not be empty.
double median(std::vector<double> values) {
    std::nth_element(values.begin(), values.begin() + values.size() / 2, values.end());
    return values[values.size() / 2];
}

// In turns, so that whatever else the machine does meets all alike.
void measure(const std::vector<Way*>& ways) {
    // After each change of context three frames pass uncounted, with i from -3 to -1; then 20
    // count. Ten rounds give each way its 200 frames.
    constexpr int turn = 20, warmUp = 3;
    for (int round = 0; round < frames / turn; ++round) {
        for (Way* way : ways) {
            way->makeCurrent();
            for (int i = -warmUp; i < turn; ++i) {
                const auto start = std::chrono::steady_clock::now();
                way->frame();
                // Waits until the driver has carried out everything; otherwise much of the work
                // could fall outside the measured time.
                glFinish();
                const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
                if (i >= 0) way->milliseconds.push_back(time.count());
            }
        }
    }
}

void compare(Window& window, int side) {
    // The constructors of the first two ways create textures and need the window's context. The
    // SDL way is built last, since it makes its own context current.
    window.makeCurrent();
    AsNodes nodes(window, side);
    BareLoop bare(window, side);
    SdlRenderer sdl(side);
    measure({&nodes, &bare, &sdl});
    std::printf("%d sprites of %d pixels, median of %d frames:\n", crowd, side, frames);
    const double own = median(nodes.milliseconds);
    for (const Way* way : {static_cast<Way*>(&nodes), static_cast<Way*>(&bare), static_cast<Way*>(&sdl)}) {
        const double time = median(way->milliseconds);
        std::printf("  %-16s %7.3f ms   nodes take %.2f times that\n", way->name(), time, own / time);
    }
}

// The processor's time of walking the tree into the batch, without the driver's.
void standing(Window& window) {
    const auto root = make<Node>();
    const auto sheet = make<Texture>(makeSheet());
    for (int i = 0; i < 2000; ++i) {
        const auto node = make<Sprite>(sheet, Rect{0, 0, 32, 32});
        node->setPosition({float(i % 480), float(i % 320)});
        root->addChild(node);
    }
    Renderer renderer;
    std::vector<double> times;
    for (int i = 0; i < frames; ++i) {
        renderer.beginFrame(width, height);
        timespec before{}, after{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &before);
        root->visit(renderer);
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &after);
        // The nanoseconds may have wrapped: from 1 s 999,000,000 ns to 2 s 1,000,000 ns is 1000 -
        // 998 = 2 ms.
        times.push_back((after.tv_sec - before.tv_sec) * 1e3 + (after.tv_nsec - before.tv_nsec) / 1e6);
        renderer.endFrame();
        window.swap();
    }
    std::printf("2000 standing nodes: %.3f ms of processor time\n", median(times));
}

} // namespace

int main() {
    keepLargeBlocks();
    const auto window = Window::open("Sprites", width, height, true);
    if (!window) return 1;
    std::printf("%s\n", reinterpret_cast<const char*>(glGetString(GL_RENDERER)));
    // With 4 pixels each, the sprites cost mostly the work per sprite; with 1,024 each, filling
    // the pixels comes on top.
    for (const int side : {2, 32}) compare(*window, side);
    // The comparison ended with SDL's context current, and standing() creates a texture for this
    // window.
    window->makeCurrent();
    standing(*window);
}
