#pragma once

#include <cstdint>

#include "platform/engine/Label.h"

// An envelope and a number: so many wait for him. Without any it isn't there.
class LetterCount : public engine::Node {
public:
    LetterCount();
    void show(int64_t letters);

private:
    engine::Ref<engine::Label> number;
};
