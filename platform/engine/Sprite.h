#pragma once

#include "platform/engine/Node.h"
#include "platform/engine/Renderer.h"
#include "platform/engine/SpriteFrame.h"

namespace engine {

// A picture in the tree. Its colour multiplies the texture's, or is added to it in the additive mode.
class Sprite : public Node {
public:
    // By name: the frame, else the file, else none and a log line.
    static Ref<Sprite> create(std::string_view name);
    static Ref<Sprite> createFromFrame(std::string_view name);
    static Ref<Sprite> createFromFile(std::string_view name);

    Sprite();
    explicit Sprite(const Ref<SpriteFrame>& frame);
    explicit Sprite(const Ref<Texture>& texture);
    Sprite(const Ref<Texture>& texture, const Rect& partInPixels);

    // The content size follows the picture.
    void setFrame(const Ref<SpriteFrame>& frame);
    // Keeps the old picture when there is none of that name.
    void setPicture(std::string_view name);
    void setTexture(const Ref<Texture>& texture);
    const Ref<Texture>& texture() const { return image; }
    void setPart(const Rect& inPixels);
    const Rect& part() const { return area; }
    void setBlend(const Blend& blend) { ownBlend = blend; }
    void setAdditive(bool on) { additive = on; }
    bool isAdditive() const { return additive; }

    void draw(Renderer& renderer) override;

protected:
    Paint paint() const;

private:
    Ref<Texture> image;
    Rect area;
    std::optional<Blend> ownBlend;
    bool additive = false;
};

// Shows its lower part only, as far as it is filled.
class FillSprite : public Sprite {
public:
    using Sprite::Sprite;
    void setPercent(float percent);
    float percent() const { return filled; }
    void draw(Renderer& renderer) override;

private:
    float filled = 0;
};

} // namespace engine
