#pragma once

class GlideLayer;

// Hears a slider.
class GlideDelegate {
public:
    virtual ~GlideDelegate() = default;
    virtual void onValueChanged(GlideLayer*, int /*value*/) {}
};
