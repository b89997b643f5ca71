#pragma once

#include <cmath>
#include <initializer_list>
#include <string>
#include <vector>

#include "content/pictures/painters/Colour.h"

// The painters' pictures are SVG, like all others; these write it.

// On the picture, y runs down.
struct Spot {
    double x = 0, y = 0;
};
using Line = std::vector<Spot>;

// In space: what x and y mean is the model's affair, z runs up.
struct Space {
    double x = 0, y = 0, z = 0;

    friend Space operator+(Space a, Space b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Space operator-(Space a, Space b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Space operator*(Space a, double factor) { return {a.x * factor, a.y * factor, a.z * factor}; }
};

inline double dot(Space a, Space b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline double lerp(double a, double b, double share) { return a + (b - a) * share; }
inline Space lerp(Space a, Space b, double share) { return a + (b - a) * share; }
inline Spot lerp(Spot a, Spot b, double share) { return {lerp(a.x, b.x, share), lerp(a.y, b.y, share)}; }

// A format with its values filled in.
std::string svgText(const char* format, ...) __attribute__((format(printf, 1, 2)));

// A path's data: straight from point to point, or smoothly through them.
std::string straight(const Line& line, bool closed = true);
std::string soft(const Line& line);

// Elements. "more" holds further attributes, with a blank before each.
std::string shape(const std::string& path, Colour fill, const std::string& more = "");
std::string stroke(const std::string& path, Colour colour, double width, const std::string& more = "");
// With an outline of ink.
std::string inked(const std::string& path, Colour fill, double width = 1.5);

// What is outlined together: faces of one colour each, and lines on top of them.
class Part {
public:
    // How wide the ink around it is, half of it hidden below the faces.
    explicit Part(double outline = 0) : outline(outline) {}

    void face(const Line& corners, Colour fill) { face(straight(corners), fill); }
    void face(const std::string& path, Colour fill);
    void line(const Line& points, Colour colour, double width, double opacity = 1);
    // Anything else that lies on the faces.
    void lay(const std::string& svg) { lines += svg; }
    std::string svg() const;

private:
    double outline;
    std::string outlines, faces, lines;
};
