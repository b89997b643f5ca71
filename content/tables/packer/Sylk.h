#pragma once

#include <string>
#include <vector>

// A spreadsheet in the SYLK text format, as the game's table reader takes it. Cells are whole numbers, or texts
// when they are no numbers; empty cells are left out. The first row holds the column names.
std::string writeSylk(const std::vector<std::vector<std::string>>& rows);
