#pragma once

#include "platform/engine/Sprite.h"

// The portrait of an adjutant as he stands in dialogs; rare ones have golden motes about them.
class AdjutantSprite : public engine::Sprite {
public:
    // None when there is no such picture.
    static engine::Ref<AdjutantSprite> spriteWithAdjutant(uint32_t id);
    // The one who leads the fleet, or old Barnaby, who speaks while nobody does.
    static engine::Ref<AdjutantSprite> spriteOfFleet();
    // Any other character, by picture file.
    static engine::Ref<AdjutantSprite> spriteWithFile(std::string_view file);

    explicit AdjutantSprite(const engine::Ref<engine::Texture>& portrait);
};
