#pragma once

#include <vector>

#include "platform/engine/Sprite.h"

struct _GameChallengeResult;

// The board with what an attempt has brought: three lines of points, their sum, what the officer has learnt, and up to
// three stars. All of it is hidden until it is revealed, one piece after the other.
class ResultBar : public engine::Sprite {
public:
    explicit ResultBar(const _GameChallengeResult& result);

    static constexpr int32_t pieces = 8;
    // Answers the seconds until the next piece.
    float reveal(int32_t piece);
    // Several boards share it.
    static void playSound(int32_t piece);

private:
    // What belongs to a piece, in their order.
    std::vector<std::vector<engine::Ref<engine::Node>>> hidden;
    const int32_t stars;
};
