#pragma once

#include "platform/engine/Node.h"

namespace engine {

// A screen or a panel: as large as the screen, placed by its lower-left corner whatever its anchor.
class Layer : public Node {
public:
    Layer();
    void setContentSize(Size size) override;
    // Draws nothing outside its own content box, whatever size that has.
    void setClipsToBounds(bool on);

    // Escape and the phone's back key go to the topmost visible layer that switched this on.
    void setBackKeyEnabled(bool on) { takesBackKey = on; }
    bool isBackKeyEnabled() const { return takesBackKey; }
    virtual void onBackKey() {}

private:
    bool clips = false, takesBackKey = false;
};

// A layer of one colour. With an opacity of 0 it only carries its children.
class ColorLayer : public Layer {
public:
    explicit ColorLayer(Color color = black, uint8_t opacity = 255);
    ColorLayer(Color color, uint8_t opacity, Size size);
    void draw(Renderer& renderer) override;
};

} // namespace engine
