/*
 * Prints each fault to the error stream and counts it; the count only grows.
 */
#include "content/tables/packer/Faults.h"

#include <iostream>

namespace {

int reported = 0;

} // namespace

void Faults::report(const Place& place, const std::string& what) {
    std::cerr << place.file << ':' << place.line << ": error: " << what << '\n';
    ++reported;
}

int Faults::count() { return reported; }
