#pragma once

#include <string>

// Where something stands in the sources.
struct Place {
    std::string file;
    int line = 0;
};

// What is wrong in the sources, told the way compilers do. Nothing is packed while there is a fault.
class Faults {
public:
    static void report(const Place& place, const std::string& what);
    static int count();
};
