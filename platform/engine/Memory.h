#pragma once

namespace engine {

// Graphics drivers take and give back large buffers each frame, which the allocator would map anew each time. What
// takes a megabyte or more is mostly a picture, and goes back to the system: else the small things between them keep
// the room of all that were ever shown. Call it first in the program, before anything large is allocated.
void keepLargeBlocks();

} // namespace engine
