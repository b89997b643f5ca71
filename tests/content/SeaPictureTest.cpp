#include <gmock/gmock.h>

#include "content/pictures/painters/seas/SeaPicture.h"

namespace {

// The greatest difference of any colour between two pictures where the second lies on the first.
int difference(cairo_surface_t* whole, cairo_surface_t* part, int left) {
    int greatest = 0;
    for (int y = 0; y < cairo_image_surface_get_height(part); ++y) {
        const auto* a = cairo_image_surface_get_data(whole) + y * cairo_image_surface_get_stride(whole) + left * 4;
        const auto* b = cairo_image_surface_get_data(part) + y * cairo_image_surface_get_stride(part);
        for (int i = 0; i < cairo_image_surface_get_width(part) * 4; ++i)
            greatest = std::max(greatest, std::abs(int(a[i]) - int(b[i])));
    }
    return greatest;
}

} // namespace

// A captain would see every seam between two tiles. This stretch has a port, woods, hills and a northern shore.
TEST(SeaPicture, PartsPaintedApartFitTogether) {
    const SeaPlan sea = SeaPlan::read(SOURCE_FOLDER "/content/tables/seas/2-slate-sea.txt");
    Easel easel(SOURCE_FOLDER "/content/pictures");
    SeaPicture picture(sea, easel);
    const engine::Point corner{1024 * 2 - 200, 2048 + 600};
    const SeaGround whole = picture.paint(corner, 400, 700);
    const SeaGround left = picture.paint(corner, 200, 700),
                    right = picture.paint(corner + engine::Point{200, 0}, 200, 700);
    const SeaGround upper = picture.paint(corner + engine::Point{0, 300}, 400, 400);
    for (const auto surface : {&SeaGround::colour, &SeaGround::ripple}) {
        EXPECT_LE(difference((whole.*surface).get(), (left.*surface).get(), 0), 4);
        EXPECT_LE(difference((whole.*surface).get(), (right.*surface).get(), 200), 4);
        EXPECT_LE(difference((whole.*surface).get(), (upper.*surface).get(), 0), 4);
    }
}
