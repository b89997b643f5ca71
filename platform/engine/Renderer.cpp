/*
 * Gathers textured quads in one vertex array in main memory and hands them to OpenGL ES in as few
 * calls as the changes of state allow. enter() stacks a node's transform and summed depth, and a
 * look too where its style changes something; leave() takes them off, so the two must come in
 * pairs. Pictures, lines and particles each ask the batch for four vertices and fill them at once.
 * Waiting quads go out when the texture, blend, depth writing, glow or look changes, or when the
 * array is full. beginFrame() must run before any drawing, and endFrame() sends the rest.
 */
#include "platform/engine/Renderer.h"

#include <GLES/gl.h>

#include <algorithm>
#include <cmath>
#include <vector>

#include "platform/engine/Texture.h"
#include "platform/engine/Window.h"

namespace engine {

namespace {

// As many quads as 16-bit indices reach.
constexpr int quadLimit = 65536 / 4;
// Depths are doubled; 2,048 node units fit on both sides, finely enough to order ships.
constexpr float depthScale = 2, depthRange = 4096;

// OpenGL reads this layout straight from memory. The colour has red in its lowest byte, so on a
// little-endian machine the bytes lie as red, green, blue, alpha.
struct Vertex {
    float x, y, z;
    float u, v;
    uint32_t color;
};

struct WindowBox {
    int x = 0, y = 0, width = 0, height = 0;
    bool operator==(const WindowBox&) const = default;
};

// What the subtree styles come to at one place of the tree.
struct Look {
    WindowBox clip;
    bool alphaTest = false, depthWrites = true;
    Blend blend;
    bool operator==(const Look&) const = default;
};

// What one call draws with.
struct State {
    const Texture* texture = nullptr;
    Blend blend;
    bool writesDepth = false;
    bool glows = false; // the colour times the texture's alpha, instead of times its colour
    bool operator==(const State&) const = default;
};

// Particles have soft edges, which would cut holes into what lies behind if they wrote depth.
enum class Kind : uint8_t { Picture, Glow, Particle };

// One for each node entered and not yet left, above a root. styled records that a look was pushed
// too, so that leave() pops both stacks alike.
struct Level {
    Transform toScreen;
    float depth = 0;
    bool writesDepth = false, styled = false;
};

// Rounded: 200 at opacity 128 gives (25600 + 127) / 255 = 100.
uint32_t share(unsigned value, unsigned opacity) { return (value * opacity + 127) / 255; }

void enable(GLenum what, bool on) { on ? glEnable(what) : glDisable(what); }

} // namespace

struct Renderer::Batch {
    std::vector<Vertex> vertices = std::vector<Vertex>(size_t(quadLimit) * 4);
    // The first free vertex; those before it wait to be drawn. It moves in steps of four and
    // points into the vector, which must therefore keep its size.
    Vertex* next = vertices.data();
    Vertex* const last = next + vertices.size();
    GLuint indices = 0;
    // The context in which the index buffer was made, 0 before there is one.
    int context = 0;

    std::vector<Level> levels{Level{}};
    std::vector<Look> looks{Look{}};
    // What OpenGL is set to during a frame, and what the waiting quads share.
    State state;
    Ref<const Texture> held; // a texture may lose its last owner while its quads wait
    // Pictures of this texture without a blend of their own need no other state than the present one.
    const Texture* ready = nullptr;
    bool testsDepth = false;
    float texelWidth = 1, texelHeight = 1;
    // The blend itself multiplies by the alpha, so sent() must leave the colour whole or the
    // opacity would count twice.
    bool blendDims = false;
    Ref<Texture> plain;

    Viewport viewport;
    int calls = 0, lastCalls = 0;

    void prepare();
    void setBaseState();
    // False when the style changes nothing here, as the clip box of a full screen does.
    bool pushLook(const SubtreeStyle& style, const Transform& clipSpace);
    void applyLook();
    void draw();
    void change(const State& wanted);
    void prepareFor(const Paint& paint, const Texture* texture, Kind kind);
    // Room for one quad drawn with this paint.
    Vertex* quad(const Paint& paint, Kind kind);
    // The colour is multiplied by the opacity, unless the blend does that.
    uint32_t sent(Color color, unsigned opacity) const;
    // Its place in the texture and its colour.
    void finish(Vertex* quad, const Rect& part, uint32_t color) const;
    WindowBox toWindow(const Rect& onScreen) const;
};

// The indices are the same for ever: two triangles a quad.
void Renderer::Batch::prepare() {
    // Buffers and textures end with their context, so a new number means making them again.
    if (context == Window::contextNumber()) return;
    context = Window::contextNumber();
    std::vector<uint16_t> triangles;
    triangles.reserve(size_t(quadLimit) * 6);
    for (int first = 0; first < quadLimit * 4; first += 4) {
        // Quad 1 gives 4, 5, 6, 6, 5, 7. The last index of all is 65535, the largest that 16 bits
        // hold.
        for (const int corner : {0, 1, 2, 2, 1, 3}) triangles.push_back(uint16_t(first + corner));
    }
    glGenBuffers(1, &indices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(triangles.size() * sizeof(uint16_t)), triangles.data(),
                 GL_STATIC_DRAW);
    // One white pixel lets plain colours take the same path as pictures, since white times a
    // colour is that colour.
    plain = make<Texture>(Picture{1, 1, {255, 255, 255, 255}});
}

void Renderer::Batch::setBaseState() {
    glMatrixMode(GL_PROJECTION);
    glLoadIdentity();
    // Coordinates are those of the screen with y upwards, and a greater z lies nearer to the
    // viewer.
    glOrthof(0, screenSize.width, 0, screenSize.height, -depthRange, depthRange);
    glMatrixMode(GL_MODELVIEW);
    glLoadIdentity();

    glEnable(GL_TEXTURE_2D);
    glEnableClientState(GL_VERTEX_ARRAY);
    glEnableClientState(GL_COLOR_ARRAY);
    glEnableClientState(GL_TEXTURE_COORD_ARRAY);
    // With no array buffer bound, the pointers below are plain addresses in the vertex vector,
    // read anew at each drawing call.
    glBindBuffer(GL_ARRAY_BUFFER, 0);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    glVertexPointer(3, GL_FLOAT, sizeof(Vertex), &vertices[0].x);
    glTexCoordPointer(2, GL_FLOAT, sizeof(Vertex), &vertices[0].u);
    glColorPointer(4, GL_UNSIGNED_BYTE, sizeof(Vertex), &vertices[0].color);

    glEnable(GL_BLEND);
    glDisable(GL_DEPTH_TEST);
    // Equal depths pass, so that within one depth later quads still cover earlier ones.
    glDepthFunc(GL_LEQUAL);
    glAlphaFunc(GL_GREATER, 0);
    glEnable(GL_SCISSOR_TEST);
    // The picture's own alpha stays 1, so that a blend may build on it.
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_FALSE);
    // Where a draw glows, its colour is multiplied with the texture's alpha only.
    glTexEnvi(GL_TEXTURE_ENV, GL_COMBINE_RGB, GL_MODULATE);
    glTexEnvi(GL_TEXTURE_ENV, GL_SRC0_RGB, GL_PRIMARY_COLOR);
    glTexEnvi(GL_TEXTURE_ENV, GL_SRC1_RGB, GL_TEXTURE);
    glTexEnvi(GL_TEXTURE_ENV, GL_OPERAND1_RGB, GL_SRC_ALPHA);
    glTexEnvi(GL_TEXTURE_ENV, GL_TEXTURE_ENV_MODE, GL_MODULATE);
    glBlendFunc(state.blend.source, state.blend.destination);
    glDepthMask(state.writesDepth);
    applyLook();
}

// Sends only the clip and the alpha test; blend and depth writing reach OpenGL through
// prepareFor(). Quads made under the former look must be drawn before this.
void Renderer::Batch::applyLook() {
    const Look& look = looks.back();
    glScissor(look.clip.x, look.clip.y, look.clip.width, look.clip.height);
    enable(GL_ALPHA_TEST, look.alphaTest);
    // The new look may have another blend, which the short way in quad() would not notice.
    ready = nullptr;
}

void Renderer::Batch::draw() {
    const auto count = next - vertices.data();
    if (!count) return;
    next = vertices.data();
    const GLuint texture = state.texture->glName();
    if (!texture) return;
    glBindTexture(GL_TEXTURE_2D, texture);
    // Four vertices make six indices: 12 waiting vertices are 3 quads and 18 indices. The null
    // pointer is an offset into the bound index buffer.
    glDrawElements(GL_TRIANGLES, GLsizei(count / 4 * 6), GL_UNSIGNED_SHORT, nullptr);
    ++calls;
}

void Renderer::Batch::change(const State& wanted) {
    draw();
    if (wanted.blend != state.blend) glBlendFunc(wanted.blend.source, wanted.blend.destination);
    if (wanted.writesDepth != state.writesDepth) glDepthMask(wanted.writesDepth);
    // Until something wrote depth, all would pass the test.
    if (wanted.writesDepth && !testsDepth) {
        testsDepth = true;
        glEnable(GL_DEPTH_TEST);
    }
    if (wanted.glows != state.glows) {
        glTexEnvi(GL_TEXTURE_ENV, GL_TEXTURE_ENV_MODE, wanted.glows ? GL_COMBINE : GL_MODULATE);
    }
    if (wanted.texture != held.get()) {
        // Only now may the former texture go, because the draw() above still needed it.
        held = wanted.texture;
        const Size sides = held->sidesInPixels();
        texelWidth = 1 / sides.width;
        texelHeight = 1 / sides.height;
    }
    blendDims = !held->isPremultiplied() && wanted.blend.source == Blend::sourceAlpha;
    state = wanted;
}

void Renderer::Batch::prepareFor(const Paint& paint, const Texture* texture, Kind kind) {
    State wanted{texture, paint.blend.value_or(looks.back().blend),
                 kind != Kind::Particle && levels.back().writesDepth, kind == Kind::Glow};
    // Such a picture already carries its alpha.
    if (texture->isPremultiplied() && wanted.blend.source == Blend::sourceAlpha) wanted.blend.source = Blend::one;
    if (wanted.glows) wanted.blend = {Blend::one, Blend::one};
    if (wanted != state) change(wanted);
    // Glows, particles and pictures with their own blend are not remembered, so the next quad is
    // compared in full.
    ready = kind == Kind::Picture && !paint.blend ? texture : nullptr;
}

// Call this before sent() and finish(): it may change the texture, and with it the texel size and
// blendDims that they use. The vertices must be filled before the next call, which may draw them.
Vertex* Renderer::Batch::quad(const Paint& paint, Kind kind) {
    const Texture* texture = paint.texture ? paint.texture : plain.get();
    // Depth writing is compared here because enter() and leave() can change it without clearing
    // ready.
    const bool isReady =
        texture == ready && !paint.blend && kind == Kind::Picture && levels.back().writesDepth == state.writesDepth;
    if (!isReady) prepareFor(paint, texture, kind);
    if (next == last) draw();
    return std::exchange(next, next + 4);
}

uint32_t Renderer::Batch::sent(Color color, unsigned opacity) const {
    // Red 200 at opacity 128 goes out as 100, or as 200 where the blend dims it. The alpha carries
    // the opacity either way.
    const unsigned factor = blendDims ? 255 : opacity;
    if (factor == 255) return color.red | color.green << 8 | color.blue << 16 | opacity << 24;
    return share(color.red, factor) | share(color.green, factor) << 8 | share(color.blue, factor) << 16 |
           opacity << 24;
}

void Renderer::Batch::finish(Vertex* quad, const Rect& part, uint32_t color) const {
    // A part from x 32, 64 wide, in a texture of 256 runs from 0.125 to 0.375. Parts count from
    // the top, so the lower corners get the greater v.
    const float left = part.x * texelWidth, right = (part.x + part.width) * texelWidth;
    const float top = part.y * texelHeight, bottom = (part.y + part.height) * texelHeight;
    quad[0].u = quad[2].u = left;
    quad[1].u = quad[3].u = right;
    quad[0].v = quad[1].v = bottom;
    quad[2].v = quad[3].v = top;
    for (int i = 0; i < 4; ++i) quad[i].color = color;
}

bool Renderer::Batch::pushLook(const SubtreeStyle& style, const Transform& clipSpace) {
    Look look = looks.back();
    if (style.clip) {
        const WindowBox box = toWindow(clipSpace.boundsOf(*style.clip)), outer = look.clip;
        const int left = std::max(box.x, outer.x), right = std::min(box.x + box.width, outer.x + outer.width);
        const int bottom = std::max(box.y, outer.y), top = std::min(box.y + box.height, outer.y + outer.height);
        // A clip can only narrow the outer one: 700 to 900 inside 0 to 800 leaves 700 to 800.
        // Boxes that do not meet get size 0, which draws nothing, as glScissor refuses negative
        // sizes.
        look.clip = {left, bottom, std::max(0, right - left), std::max(0, top - bottom)};
    }
    look.alphaTest = style.alphaTest.value_or(look.alphaTest);
    look.depthWrites = style.depthWrites.value_or(look.depthWrites);
    look.blend = style.blend.value_or(look.blend);
    if (look == looks.back()) return false;
    draw();
    looks.push_back(look);
    applyLook();
    return true;
}

WindowBox Renderer::Batch::toWindow(const Rect& onScreen) const {
    const Rect box = viewport.toWindow(onScreen);
    // Edges are rounded rather than sizes, so that touching boxes still touch: 0 to 10.4 and 10.4
    // to 20.8 become 0 to 10 and 10 to 21.
    const int left = int(std::lround(box.x)), right = int(std::lround(box.x + box.width));
    const int bottom = int(std::lround(box.y)), top = int(std::lround(box.y + box.height));
    return {left, bottom, right - left, top - bottom};
}

// --- The frame ---

Renderer::Renderer() : batch(std::make_unique<Batch>()) {}

Renderer::~Renderer() {
    // In another context the same number could name a different buffer.
    if (batch->context && batch->context == Window::contextNumber()) glDeleteBuffers(1, &batch->indices);
}

void Renderer::beginFrame(int windowWidth, int windowHeight) {
    batch->viewport = Viewport::fit(windowWidth, windowHeight);
    const WindowBox whole = batch->toWindow(screenSize.box());
    // The root entries stay for the whole frame, so back() is valid and enter() finds a parent.
    batch->levels.assign(1, {});
    batch->looks.assign(1, {});
    batch->looks[0].clip = whole;
    batch->calls = 0;
    batch->testsDepth = false;
    batch->next = batch->vertices.data();
    batch->prepare();

    // glClear obeys the scissor and both masks. Left as the last frame set them, they would keep
    // old colours, alpha or depths.
    glDisable(GL_SCISSOR_TEST);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glDepthMask(GL_TRUE);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    glViewport(whole.x, whole.y, whole.width, whole.height);
    batch->setBaseState();
}

void Renderer::endFrame() {
    batch->draw();
    batch->held = nullptr;
    // Without a texture in the state, the first quad of the next frame must differ from it and so
    // goes through change(), which holds a texture again.
    batch->state = {};
    batch->lastCalls = batch->calls;
}

int Renderer::drawCalls() const { return batch->lastCalls; }

// --- The tree ---

void Renderer::enter(const Transform& toParent, float depth, const SubtreeStyle* style) {
    // Adding may move the whole vector, so the parent is found from the new level afterwards.
    Level& level = batch->levels.emplace_back();
    const Level& parent = *(&level - 1);
    level.toScreen = parent.toScreen * toParent;
    level.depth = parent.depth + depth;
    level.styled = style && batch->pushLook(*style, style->clipInParent ? parent.toScreen : level.toScreen);
    // Read after pushLook(), so that the node's own style counts. Nodes at depth 0 write none,
    // which leaves a flat scene without the depth test.
    level.writesDepth = level.depth != 0 && batch->looks.back().depthWrites;
}

void Renderer::leave() {
    if (batch->levels.back().styled) {
        // These quads belong under the clip that is about to go.
        batch->draw();
        batch->looks.pop_back();
        batch->applyLook();
    }
    batch->levels.pop_back();
}

// --- Pictures ---

namespace {

constexpr Rect wholePlain{0, 0, 1, 1};

// Written straight into the batch: a detour over arrays of points would take twice as long.
void place(Vertex* quad, const Level& level, const Rect& area) {
    // One corner is transformed and the others follow by adding the two edges. Moved by (100, 50)
    // without turning, a 10 by 5 area at 0 has corners (100, 50), (110, 50), (100, 55) and (110,
    // 55).
    const Transform& move = level.toScreen;
    const float x = move.a * area.x + move.c * area.y + move.x0, y = move.b * area.x + move.d * area.y + move.y0;
    const float rightX = move.a * area.width, rightY = move.b * area.width;
    const float upX = move.c * area.height, upY = move.d * area.height, z = level.depth * depthScale;
    quad[0].x = x;
    quad[0].y = y;
    quad[1].x = x + rightX;
    quad[1].y = y + rightY;
    quad[2].x = x + upX;
    quad[2].y = y + upY;
    quad[3].x = x + rightX + upX;
    quad[3].y = y + rightY + upY;
    for (int i = 0; i < 4; ++i) quad[i].z = z;
}

} // namespace

void Renderer::drawPicture(const Paint& paint, const Rect& part, const Rect& area) {
    const auto add = [&](Kind kind, Color color) {
        Vertex* quad = batch->quad(paint, kind);
        place(quad, batch->levels.back(), area);
        batch->finish(quad, part, batch->sent(color, paint.opacity));
    };
    if (!paint.additive) return add(Kind::Picture, paint.color);
    // The picture comes first, then a second quad adds the colour times the texture's alpha: with
    // the usual blend, an opaque 100 and a colour of 50 make 150. Black would add nothing.
    add(Kind::Picture, white);
    if (paint.color != black) add(Kind::Glow, paint.color);
}

void Renderer::fill(const Rect& area, Color color, uint8_t opacity) {
    drawPicture({nullptr, color, opacity, {}, false}, wholePlain, area);
}

void Renderer::drawQuads(const Paint& paint, const Rect& part, std::span<const Corner> corners) {
    const Level& level = batch->levels.back();
    for (size_t first = 0; first + 4 <= corners.size(); first += 4) {
        Vertex* quad = batch->quad(paint, Kind::Particle);
        // Only the places in the texture matter here. The colour is overwritten below, corner by
        // corner, and the paint's own colour and opacity are not used.
        batch->finish(quad, part, 0);
        for (int i = 0; i < 4; ++i) {
            const Corner& corner = corners[first + i];
            const Point place = level.toScreen(corner.place);
            quad[i].x = place.x;
            quad[i].y = place.y;
            quad[i].z = level.depth * depthScale;
            quad[i].color = batch->sent({corner.red, corner.green, corner.blue}, corner.alpha);
        }
    }
}

// Neighbouring pieces share their end points, so that a clear line has no darker joints.
void Renderer::drawLines(std::span<const Point> points, float width, Color color, uint8_t opacity) {
    // Repeated points are dropped, because a piece of length 0 would make across() divide by zero.
    std::vector<Point> path;
    for (const Point point : points) {
        if (path.empty() || path.back() != point) path.push_back(point);
    }
    if (path.size() < 2) return;
    const float half = width / pixelsPerUnit / 2;
    const auto across = [&](size_t piece) {
        const Point along = path[piece + 1] - path[piece];
        return Point{-along.y, along.x} / along.length();
    };
    // From the middle of a piece to its left edge, where it meets another piece.
    const auto edge = [&](size_t piece, size_t neighbour) {
        const Point own = across(piece), both = own + across(neighbour);
        // This is 1 plus the cosine of the turn. At a right angle, normals (0, 1) and (-1, 0) add
        // up to (-1, 1) with a stretch of 1, so the corner lies at half the width from both
        // pieces. Below 0.5, a turn of more than 120 degrees, the piece ends square.
        const float stretch = both.x * own.x + both.y * own.y;
        // A sharp turn would throw its corner far out.
        return stretch < 0.5f ? own * half : both * (half / stretch);
    };
    std::vector<Corner> corners;
    for (size_t i = 0; i + 1 < path.size(); ++i) {
        // At the ends a piece is its own neighbour: the stretch is 2 and the edge comes out
        // square.
        const Point from = edge(i, i ? i - 1 : 0), to = edge(i, std::min(i + 1, path.size() - 2));
        for (const Point corner : {path[i] - from, path[i + 1] - to, path[i] + from, path[i + 1] + to}) {
            corners.push_back({corner, color.red, color.green, color.blue, opacity});
        }
    }
    drawQuads({}, wholePlain, corners);
}

} // namespace engine
