#pragma once

#include <string>

#include "platform/engine/Node.h"

// Who somebody is, on the water or on the land above him: bright letters with a dark rim. Places are layout points.

// The game's own names.
void placeSeaName(engine::Node* parent, const std::string& name, engine::Point place,
                  engine::Color color = engine::white);
// What another player calls himself. Answers how wide that is.
float placeCaptainName(engine::Node* parent, const std::string& name, engine::Point place);
