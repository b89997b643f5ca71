#pragma once

namespace engine {

// Graphics drivers take and give back buffers of megabytes each frame, which the allocator would map anew each
// time. Call it first in the program, before anything large is allocated.
void keepLargeBlocks();

} // namespace engine
