/*
 * Writes files and the folders they need; a checked file also gets a key made from the same bytes.
 */
#include "content/tables/packer/DataFile.h"

#include "content/tables/packer/Faults.h"
#include "foundation/Encode.h"
#include "platform/engine/Files.h"

void writeFile(const std::filesystem::path& path, const std::string& bytes) {
    std::filesystem::create_directories(path.parent_path());
    if (!engine::Files::replacePath(path.string(), bytes)) Faults::report({path.string(), 0}, "cannot be written");
}

void writeChecked(const std::filesystem::path& data, const std::filesystem::path& name, const std::string& bytes) {
    writeFile(data / name, bytes);
    // Named by the file name alone, without its folders: maps/a.txt gets encode/a.txt.key.
    writeFile(data / "encode" / (name.filename().string() + ".key"), Encode::singleton()->encodeData(bytes));
}
