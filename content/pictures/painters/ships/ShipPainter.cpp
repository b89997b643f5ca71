// Paints the ships: for each row of SHIPS a sheet "ship-N-sail" with its animation, and "ship-N.png" for the shipyard.
//
//     ship_painter SHIPS PACKAGE RECORD
#include <cstdio>
#include <set>

#include "content/pictures/packer/Easel.h"
#include "content/pictures/packer/Record.h"
#include "content/pictures/packer/SavePicture.h"
#include "content/pictures/packer/Sheet.h"
#include "content/pictures/painters/ships/Ship.h"
#include "content/tables/packer/Faults.h"
#include "platform/engine/Files.h"
#include "platform/engine/PropertyList.h"

namespace {

// The game enlarges ships by this.
constexpr double density = 1.5;
// The phases are 0, 1/3 and 2/3; phase 1 would repeat phase 0 and is left out. At five a second,
// one round takes .6 seconds.
constexpr int headings = 8, phases = 3, phasesASecond = 5;
// At sea, the hull's middle on the water in the middle of the frame.
constexpr int frameWidth = 123, frameHeight = 149;
constexpr int portrait = 256;

// A part of the ship's plane on a picture of this size.
Surface paint(int width, int height, double left, double top, double shownWidth, double shownHeight,
              const std::string& ship) {
    // The viewBox picks the part of the ship's plane to show, in the ship's units, and fits it to
    // the picture; the hull's middle on the water is at 0, 0.
    const std::string svg = svgText("<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"%d\" height=\"%d\" "
                                    "viewBox=\"%g %g %g %g\">",
                                    width, height, left, top, shownWidth, shownHeight);
    return Easel::paint({.width = width, .height = height, .drawing = "ship"}, svg + ship + "</svg>", density);
}

// A mast or a bowsprit that the frame cuts off would look broken at sea.
bool isCutOff(cairo_surface_t* picture) {
    // Fainter traces, such as the thin end of the wake, may touch the edge. Stronger water counts
    // just as the ship does, which is why drawWater holds its bow waves back.
    constexpr unsigned visible = 40;
    const int width = cairo_image_surface_get_width(picture), height = cairo_image_surface_get_height(picture);
    const unsigned char* pixels = cairo_image_surface_get_data(picture);
    const int stride = cairo_image_surface_get_stride(picture);
    // Reads the fourth byte of a four-byte pixel as its alpha. Rows must be stepped by stride,
    // which may be longer than width * 4.
    const auto isVisible = [&](int x, int y) { return pixels[y * stride + x * 4 + 3] > visible; };
    for (int x = 0; x < width; x++)
        if (isVisible(x, 0) || isVisible(x, height - 1)) return true;
    for (int y = 0; y < height; y++)
        if (isVisible(0, y) || isVisible(width - 1, y)) return true;
    return false;
}

void paintSail(const ShipType& type, const std::string& name, const std::string& folder) {
    Sheet sheet(density);
    engine::Value animation, directions;
    for (int heading = 0; heading < headings; heading++) {
        engine::Value frames;
        for (int phase = 0; phase < phases; phase++) {
            const std::string frame = svgText("%s-%d-%d.png", name.c_str(), heading, phase);
            // A frame shows 184.5 by 223.5 units from -92.25, -111.75, which puts the hull's
            // middle in the middle of the frame.
            const double width = frameWidth * density, height = frameHeight * density;
            Surface picture = paint(frameWidth, frameHeight, -width / 2, -height / 2, width, height,
                                    Ship(type, heading, double(phase) / phases).svg());
            // A report does not stop the work, so one run names all the frames that are cut off.
            // The check must come before the picture is moved into the sheet.
            if (isCutOff(picture.get())) Faults::report(type.place, frame + " is too large for its frame");
            sheet.add(frame, std::move(picture), frameWidth, frameHeight);
            frames.append(frame);
        }
        // Frames becomes a list of eight headings from north round by east, with three names in
        // each; the position in the list is the only sign of the heading.
        directions.append(std::move(frames));
    }
    sheet.write(folder, name);
    animation.set("FrameRate", engine::Value(phasesASecond));
    animation.set("Frames", std::move(directions));
    if (!engine::Files::replacePath(folder + "/" + name + ".amt.plist", engine::PropertyList::write(animation)))
        throw std::runtime_error("cannot write " + name);
}

void paintPortrait(const ShipType& type, const std::string& path) {
    constexpr double shown = 178;
    constexpr int east = 2;
    // The hull's middle stands at .47 of the width and .80 of the height, which leaves most of the
    // picture to masts and sails. body leaves out the water, so the ship stands alone.
    savePicture(paint(portrait, portrait, -shown * .47, -shown * .80, shown, shown, Ship(type, east).body()).get(),
                path, density);
}

void paintAll(const std::string& table, const std::string& folder, const std::string& record) {
    std::set<std::string> made;
    for (const auto& [id, type] : readShipTypes(table)) {
        const std::string name = "ship-" + std::to_string(id), sail = name + "-sail";
        paintSail(type, sail, folder);
        paintPortrait(type, folder + "/" + name + ".png");
        made.insert({sail + ".png", sail + ".plist", sail + ".amt.plist", name + ".png"});
    }
    // After a fault no record is kept, though the pictures painted so far are already in the
    // folder.
    if (Faults::count() > 0) return;
    keepRecord(folder, record, made, table);
}

} // namespace

int main(int count, char** arguments) {
    if (count != 4) return std::fprintf(stderr, "usage: ship_painter SHIPS PACKAGE RECORD\n"), 2;
    try {
        paintAll(arguments[1], arguments[2], arguments[3]);
        // Exit codes: 0 when all went well, 1 for reported faults or an exception, 2 for a wrong
        // number of arguments.
        return Faults::count() > 0;
    } catch (const std::exception& error) {
        return std::fprintf(stderr, "%s: %s\n", arguments[1], error.what()), 1;
    }
}
