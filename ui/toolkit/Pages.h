#pragma once

#include <functional>
#include <vector>

#include "platform/engine/Layer.h"

// Pages for a PagedScrollLayer, with so many things side by side on each; the rest stands on the last. The size is a
// page's, in layout points.
std::vector<engine::Ref<engine::Layer>> pagesOf(size_t things, size_t perPage, engine::Size page,
                                                const std::function<engine::Ref<engine::Node>(size_t)>& make);
