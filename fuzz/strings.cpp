/*
 * Checks that parsed keys and texts stay within their greatest lengths.
 */
#include "foundation/StringsFile.h"
#include "fuzz/Input.h"

void feed(std::string_view bytes) {
    for (const auto& [key, text] : StringsFile::parse(bytes)) expect(key.size() <= 63 && text.size() <= 5119);
}
