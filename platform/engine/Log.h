#pragma once

namespace engine {

// A line on the standard error stream, printf style. Text from outside is an argument, never the format.
[[gnu::format(printf, 1, 2)]] void log(const char* format, ...);

} // namespace engine
