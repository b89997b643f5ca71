#pragma once

#include <set>
#include <string>

// The record of what was made is also what tells the build that it is done. Files that it named before, and that are
// no longer made, go. When one of its sources changes, all is made anew; each stands on a line of its own.
void keepRecord(const std::string& folder, const std::string& record, const std::set<std::string>& made,
                const std::string& sources);
