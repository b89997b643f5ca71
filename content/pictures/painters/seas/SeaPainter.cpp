// Paints one sea: its tiles "N-R-C.jpg", each with "N-R-C-a.jpg", which says how much of the ripple remains on it, and
// the chart "area-map-N.jpg". The mine lots have one ground for the whole sea.
//
//     sea_painter PLAN PICTURES PACKAGE RECORD
#include <cstdio>
#include <set>

#include "content/pictures/packer/Record.h"
#include "content/pictures/packer/SavePicture.h"
#include "content/pictures/painters/seas/SeaPicture.h"
#include "content/pictures/painters/Sketch.h"

namespace {

// Parts are painted with one map unit to a pixel, so this is both a tile's size in pixels and its
// step on the map.
constexpr int tile = SeaPlan::block;
constexpr int mineLots = 3;

class SeaPainter {
public:
    SeaPainter(const std::string& plan, const std::string& pictures, const std::string& folder)
        : sea(SeaPlan::read(plan)), easel(pictures), picture(sea, easel), folder(folder) {}

    void paint() {
        save(picture.chart().get(), svgText("area-map-%d.jpg", sea.id));
        // This sea gets its chart and one piece of open water that repeats on all sides, but no
        // numbered tiles.
        if (sea.id == mineLots) return saveGround(SeaGround::openWater(tile), "minelot-ground");
        for (int row = 0; row < sea.rows; ++row) {
            for (int column = 0; column < sea.columns; ++column) {
                // The corner is the lower left one, so row 0 is the southern edge of the map, and
                // the names count up from 1 there.
                saveGround(picture.paint({float(column * tile), float(row * tile)}, tile, tile),
                           svgText("%d-%d-%d", sea.id, row + 1, column + 1));
            }
        }
    }
    // Has to follow paint(), which fills "made" and makes the easel read its files.
    void keepRecords(const std::string& plan, const std::string& record) {
        keepRecord(folder, record, made, plan + "\n" + easel.usedFiles());
    }

private:
    void saveGround(const SeaGround& ground, const std::string& name) {
        save(ground.colour.get(), name + ".jpg");
        save(ground.ripple.get(), name + "-a.jpg");
    }
    void save(cairo_surface_t* surface, const std::string& name) {
        savePicture(surface, folder + "/" + name);
        made.insert(name);
    }

    // The order of these members matters: the picture is built from the sea and the easel, so both
    // must stand before it.
    const SeaPlan sea;
    Easel easel;
    SeaPicture picture;
    const std::string folder;
    std::set<std::string> made;
};

} // namespace

int main(int count, char** arguments) {
    if (count != 5) return std::fprintf(stderr, "usage: sea_painter PLAN PICTURES PACKAGE RECORD\n"), 2;
    try {
        SeaPainter painter(arguments[1], arguments[2], arguments[3]);
        // Faults found while the plan was read end the run before any tile is written.
        if (Faults::count() > 0) return 1;
        painter.paint();
        painter.keepRecords(arguments[1], arguments[4]);
        return 0;
    } catch (const std::exception& error) {
        return std::fprintf(stderr, "%s: %s\n", arguments[1], error.what()), 1;
    }
}
