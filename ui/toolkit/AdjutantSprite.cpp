/*
 * Makes portrait sprites at one common scale and gives null when the picture is missing, so
 * callers must test what they get.
 */
#include "ui/toolkit/AdjutantSprite.h"

#include "controller/AdjutantCommands.h"
#include "foundation/Global.h"
#include "platform/engine/Particles.h"

using engine::Ref;

AdjutantSprite::AdjutantSprite(const Ref<engine::Texture>& portrait) : Sprite(portrait) {
    setScale(1.5f * g_scale);
}

Ref<AdjutantSprite> AdjutantSprite::spriteWithFile(std::string_view file) {
    const auto portrait = file.empty() ? nullptr : engine::TextureCache::get(file);
    return portrait ? engine::make<AdjutantSprite>(portrait) : nullptr;
}

Ref<AdjutantSprite> AdjutantSprite::spriteWithAdjutant(uint32_t id) {
    auto sprite = spriteWithFile(StringWithFormat("adjutant-%u.png", id));
    // A particle file under the same ID makes the motes; without one the portrait stands plain. As
    // a child the aura grows with the portrait's scale.
    const auto aura = sprite ? engine::Particles::create(StringWithFormat("ps-adjutant-%u.plist", id)) : nullptr;
    if (aura) {
        aura->setPosition({sprite->contentSize().width / 2, sprite->contentSize().height / 2});
        sprite->addChild(aura);
    }
    return sprite;
}

Ref<AdjutantSprite> AdjutantSprite::spriteOfFleet() {
    const uint32_t id = adjutantDesk().gameAdjutantInFleet().id;
    // ID 0 can't go through spriteWithAdjutant(), which would look for adjutant-0.png.
    return id ? spriteWithAdjutant(id) : spriteWithFile("adjutant-00000.png");
}
