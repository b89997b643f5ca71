// Makes what one list names: a sheet from NAME.sheet, single pictures from NAME.files, and what moves them from
// NAME.animations and NAME.particles.
#include <cstdio>
#include <filesystem>
#include <set>

#include "content/pictures/packer/Motion.h"
#include "content/pictures/packer/Record.h"
#include "content/pictures/packer/SavePicture.h"
#include "content/pictures/packer/Sheet.h"

namespace {

// The names go back as the list has them, for the record of what was made. Painting at the list's
// density happens here too, as it does for a sheet.
std::set<std::string> makeFiles(Easel& easel, const std::string& list, const std::string& folder) {
    std::set<std::string> made;
    const auto [density, pictures] = readPictureList(list);
    for (const PictureRow& picture : pictures) {
        const Surface painted = Easel::paint(picture, easel.svg(picture), density);
        savePicture(painted.get(), folder + "/" + picture.name, density);
        made.insert(picture.name);
    }
    return made;
}

// The letters of a font, as its maker left them.
Surface readPage(const std::string& path, std::string& usedFiles) {
    // Cairo gives back a surface even when reading fails, so failure shows in its status and not
    // as a null pointer.
    Surface page(cairo_image_surface_create_from_png(path.c_str()), cairo_surface_destroy);
    // The break comes first, so that these paths can be hung straight onto the end of the inputs
    // in make.
    usedFiles += "\n" + path;
    if (cairo_surface_status(page.get()) != CAIRO_STATUS_SUCCESS) throw std::runtime_error("cannot read " + path);
    return page;
}

// Rows drawn as "font" are read from the output folder, so their pages must lie there before the
// sheet is made. Other rows are painted.
std::set<std::string> makeSheet(Easel& easel, const std::string& list, const std::string& folder,
                                std::string& usedFiles) {
    const auto [density, pictures] = readPictureList(list);
    Sheet sheet(density);
    for (const PictureRow& picture : pictures) {
        sheet.add(picture.name,
                  picture.drawing == "font" ? readPage(folder + "/" + picture.name, usedFiles)
                                            : Easel::paint(picture, easel.svg(picture), density),
                  picture.width, picture.height);
    }
    // A list "a/b/ui.sheet" gives "ui", and so ui.png and ui.plist.
    const std::string name = std::filesystem::path(list).stem();
    sheet.write(folder, name);
    return {name + ".png", name + ".plist"};
}

void make(const std::string& list, const std::string& folder, const std::string& record) {
    const std::filesystem::path path(list);
    const std::string kind = path.extension();
    // The easel starts two levels above the list: "a/b/ui.sheet" gives "a".
    Easel easel(path.parent_path().parent_path());
    std::string fonts;
    // Any ending but the first three counts as particles.
    const std::set<std::string> made = kind == ".sheet"        ? makeSheet(easel, list, folder, fonts)
                                       : kind == ".files"      ? makeFiles(easel, list, folder)
                                       : kind == ".animations" ? makeAnimations(list, folder)
                                                               : makeParticles(list, folder);
    // This comes last: if something above throws, no new record is kept.
    keepRecord(folder, record, made, list + "\n" + easel.usedFiles() + fonts);
}

} // namespace

int main(int count, char** arguments) {
    // The comma prints first and then yields 2, which tells wrong usage from a failure while
    // making, which is 1.
    if (count != 4) return std::fprintf(stderr, "usage: picture_packer LIST FOLDER RECORD\n"), 2;
    try {
        make(arguments[1], arguments[2], arguments[3]);
        return 0;
    } catch (const std::exception& error) {
        return std::fprintf(stderr, "%s: %s\n", arguments[1], error.what()), 1;
    }
}
