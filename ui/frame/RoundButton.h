#pragma once

#include "ui/toolkit/Place.h"

// The round buttons around a screen: the middle stands there, and the caption lies on the lower rim.
engine::Ref<Button> placeRoundButton(const engine::Ref<engine::Menu>& menu, std::string_view picture,
                                     engine::Point place, const engine::Callback& callback,
                                     const std::string& caption);
