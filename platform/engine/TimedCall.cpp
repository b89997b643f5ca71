#include "platform/engine/TimedCall.h"

#include "platform/engine/Node.h"

namespace engine {

float TimedCall::step(Node& node, float seconds) {
    waited += seconds;
    sinceCall += seconds;
    if (waited < interval) return -1;
    waited = interval > 0 ? waited - interval : 0;
    // Before the call, which may schedule the same function again.
    if (once) node.unschedule(callback);
    callback(std::exchange(sinceCall, 0.0f));
    return -1;
}

} // namespace engine
