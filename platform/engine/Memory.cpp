/*
 * Fixes two malloc thresholds, which also stops glibc from adapting them.
 */
#include "platform/engine/Memory.h"

#include <malloc.h>

namespace engine {

void keepLargeBlocks() {
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
}

} // namespace engine
