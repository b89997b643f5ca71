/*
 * Shows a part of a texture at the size that the part has in node units. The ways to set a picture
 * meet in setPart(), which keeps the content size in step with the part, and draw() hands both to
 * the renderer.
 */
#include "platform/engine/Sprite.h"

#include <algorithm>

namespace engine {

Ref<Sprite> Sprite::create(std::string_view name) {
    const auto frame = SpriteFrames::picture(name);
    return frame ? make<Sprite>(frame) : nullptr;
}

Ref<Sprite> Sprite::createFromFrame(std::string_view name) {
    const auto frame = SpriteFrames::frame(name);
    return frame ? make<Sprite>(frame) : nullptr;
}

Ref<Sprite> Sprite::createFromFile(std::string_view name) {
    const auto texture = TextureCache::get(name);
    return texture ? make<Sprite>(texture) : nullptr;
}

Sprite::Sprite() { setAnchor({0.5f, 0.5f}); }

Sprite::Sprite(const Ref<SpriteFrame>& frame) : Sprite() { setFrame(frame); }

Sprite::Sprite(const Ref<Texture>& texture) : Sprite() { setTexture(texture); }

Sprite::Sprite(const Ref<Texture>& texture, const Rect& partInPixels) : Sprite() {
    image = texture;
    setPart(partInPixels);
}

void Sprite::setFrame(const Ref<SpriteFrame>& frame) {
    // No frame leaves the old picture and size as they are.
    if (!frame) return;
    image = frame->texture;
    setPart(frame->part);
}

void Sprite::setPicture(std::string_view name) { setFrame(SpriteFrames::picture(name)); }

void Sprite::setTexture(const Ref<Texture>& texture) {
    image = texture;
    // Without a texture the part is empty, and the content size with it.
    setPart(texture ? texture->contentInPixels().box() : Rect());
}

void Sprite::setPart(const Rect& inPixels) {
    area = inPixels;
    setContentSize(Size{area.width, area.height} / pixelsPerUnit);
}

Paint Sprite::paint() const { return {image.get(), color(), opacity(), ownBlend, additive}; }

void Sprite::draw(Renderer& renderer) {
    if (image) renderer.drawPicture(paint(), area, {0, 0, area.width / pixelsPerUnit, area.height / pixelsPerUnit});
}

void FillSprite::setPercent(float percent) { filled = std::clamp(percent, 0.0f, 100.0f); }

void FillSprite::draw(Renderer& renderer) {
    if (!texture() || filled <= 0) return;
    // The part counts from the top, so its start moves down by what is missing: 80 pixels at 25
    // percent show the last 20, starting 60 lower. The area still begins at 0, which keeps the
    // bottom in place.
    Rect shown = part();
    shown.height *= filled / 100;
    shown.y += part().height - shown.height;
    renderer.drawPicture(paint(), shown, {0, 0, shown.width / pixelsPerUnit, shown.height / pixelsPerUnit});
}

} // namespace engine
