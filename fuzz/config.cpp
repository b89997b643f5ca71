#include "foundation/CfgFileA.h"
#include "fuzz/Input.h"

// The first line names the key that is looked up in the rest.
void feed(std::string_view bytes) {
    const std::string_view key = bytes.substr(0, bytes.find('\n'));
    xs::CfgFileA file;
    file.LoadFromString(bytes.substr(key.size()));
    for (const std::string_view section : {std::string_view(), std::string_view("S")}) {
        expect(file.GetString(section, key).size() < 512);
        file.GetFloat(section, key);
        file.GetDouble(section, key);
        file.GetInt32(section, key);
        file.GetBool(section, key);
    }
}
