#pragma once

#include <cstdint>

namespace engine {

// Node units: the screen is 480 x 320 of them, the origin lies at the lower left, and y grows upwards. Pictures,
// fonts and layouts count in pixels, two to a unit.
constexpr float pixelsPerUnit = 2;

struct Point {
    float x = 0, y = 0;

    friend Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
    friend Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
    friend Point operator*(Point a, float factor) { return {a.x * factor, a.y * factor}; }
    friend Point operator/(Point a, float factor) { return {a.x / factor, a.y / factor}; }
    Point& operator+=(Point other) { return *this = *this + other; }
    Point& operator-=(Point other) { return *this = *this - other; }
    bool operator==(const Point&) const = default;
    float length() const;
    // Of length 1; no way at all has no direction and stays (0, 0).
    Point normalized() const;
};

struct Rect;

struct Size {
    float width = 0, height = 0;

    // So large, with its lower-left corner at the origin.
    constexpr Rect box() const;

    friend Size operator*(Size a, float factor) { return {a.width * factor, a.height * factor}; }
    friend Size operator/(Size a, float factor) { return {a.width / factor, a.height / factor}; }
    bool operator==(const Size&) const = default;
};

// All four borders belong to it.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    bool contains(Point point) const {
        return point.x >= x && point.x <= x + width && point.y >= y && point.y <= y + height;
    }
    Rect intersection(const Rect& other) const;
    Point middle() const { return {x + width / 2, y + height / 2}; }
    bool operator==(const Rect&) const = default;
};

constexpr Rect Size::box() const { return {0, 0, width, height}; }

constexpr Size screenSize{480, 320};

struct Color {
    uint8_t red = 255, green = 255, blue = 255;
    bool operator==(const Color&) const = default;
};
constexpr Color white{255, 255, 255};
constexpr Color black{0, 0, 0};

// Moves points from one space to another: x' = a x + c y + x0, y' = b x + d y + y0.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, x0 = 0, y0 = 0;

    Point operator()(Point point) const { return {a * point.x + c * point.y + x0, b * point.x + d * point.y + y0}; }
    // First inner, then this.
    Transform operator*(const Transform& inner) const {
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
                b * inner.c + d * inner.d, a * inner.x0 + c * inner.y0 + x0, b * inner.x0 + d * inner.y0 + y0};
    }
    // The smallest upright rectangle around the moved one.
    Rect boundsOf(const Rect& rect) const;
    // False for a transform that flattens everything, as a scale of 0 does.
    bool canInvert() const { return a * d - b * c != 0; }
    Transform inverted() const;
};

} // namespace engine
