#pragma once

#include "platform/engine/Sprite.h"

// The quill that lies on the chart when the player wants to draw his ship's way, and the line that it leaves: it is kept
// in AreaMap::route. Places are layout points.
class DrawLayer : public engine::Node {
public:
    DrawLayer();

    // The pen lies beside the ship, and nothing has been drawn yet.
    void lay(engine::Point ship);
    void clear();
    bool isOut() const { return pen->isVisible(); }
    bool isDrawing() const { return drawing; }

    // A finger takes the pen, or misses it. The line begins at the ship.
    void take(engine::Point finger, engine::Point ship);
    void draw(engine::Point finger);
    // Whether there is a way now.
    bool finish();

    void draw(engine::Renderer& renderer) override;

private:
    const engine::Ref<engine::Sprite> pen;
    // From the finger to the nib.
    engine::Point grip;
    bool drawing = false;
};
