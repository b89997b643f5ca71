/*
 * Builds SVG as plain strings. Points become path data through straight or soft, and shape, stroke
 * and inked wrap such data in an element. A Part gathers faces and lines separately and joins them
 * at the end, so that one ink outline lies beneath them all.
 */
#include "content/pictures/painters/Sketch.h"

#include <algorithm>
#include <charconv>
#include <cstdarg>
#include <cstdio>
#include <iterator>

std::string svgText(const char* format, ...) {
    va_list arguments, again;
    va_start(arguments, format);
    // Measuring uses up the first list of arguments, so the writing needs a copy of its own.
    va_copy(again, arguments);
    // A format that fails gives a negative length, which becomes an empty text.
    std::string text(size_t(std::max(0, std::vsnprintf(nullptr, 0, format, arguments))), ' ');
    // The extra one is room for the closing null, which falls on the string's own.
    std::vsnprintf(text.data(), text.size() + 1, format, again);
    va_end(again);
    va_end(arguments);
    return text;
}

// A ship has ten thousand points, so these are written without a format.
std::string straight(const Line& line, bool closed) {
    std::string path;
    const auto add = [&](double number) {
        char digits[32];
        path.append(digits, std::to_chars(digits, std::end(digits), number, std::chars_format::fixed, 2).ptr);
    };
    for (const Spot& spot : line) {
        path += path.empty() ? 'M' : 'L';
        add(spot.x);
        path += ' ';
        add(spot.y);
    }
    return closed ? path + "z" : path;
}

std::string soft(const Line& line) {
    if (line.empty()) return "";
    std::string path = svgText("M%.1f %.1f", line[0].x, line[0].y);
    for (size_t i = 0; i + 1 < line.size(); i++) {
        // The handles follow the neighbours on both sides, and an end stands in for its missing
        // neighbour. For x at 0, 6 and 12, the first piece has its handles at 1 and 4.
        const Spot before = line[i ? i - 1 : 0], from = line[i], to = line[i + 1];
        const Spot after = line[std::min(i + 2, line.size() - 1)];
        path += svgText("C%.1f %.1f %.1f %.1f %.1f %.1f", from.x + (to.x - before.x) / 6,
                        from.y + (to.y - before.y) / 6, to.x - (after.x - from.x) / 6,
                        to.y - (after.y - from.y) / 6, to.x, to.y);
    }
    return path;
}

std::string shape(const std::string& path, Colour fill, const std::string& more) {
    return "<path d=\"" + path + "\" fill=\"" + fill.text() + "\"" + more + "/>";
}

std::string stroke(const std::string& path, Colour colour, double width, const std::string& more) {
    return "<path d=\"" + path + "\" fill=\"none\" stroke=\"" + colour.text() +
           svgText("\" stroke-width=\"%g\"", width) + more + "/>";
}

std::string inked(const std::string& path, Colour fill, double width) {
    return shape(path, fill,
                 svgText(" stroke=\"%s\" stroke-width=\"%g\" stroke-linejoin=\"round\"",
                         palette::ink.text().c_str(), width));
}

void Part::face(const std::string& path, Colour fill) {
    // All faces share one path, so the ink is drawn in one go.
    outlines += path;
    // Its own colour around it closes the gap to its neighbour.
    faces += shape(path, fill, " stroke=\"" + fill.text() + "\" stroke-width=\".5\"");
}

void Part::line(const Line& points, Colour colour, double width, double opacity) {
    lines += stroke(straight(points, false), colour, width,
                    opacity < 1 ? svgText(" stroke-opacity=\"%g\"", opacity) : std::string());
}

std::string Part::svg() const {
    // The ink comes first: the faces cover its inner half and the seams between them.
    return (outline && !outlines.empty() ? inked(outlines, palette::ink, outline) : "") + faces + lines;
}
