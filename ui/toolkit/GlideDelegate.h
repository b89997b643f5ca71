#pragma once

class GlideLayer;

// Hears a slider.
class GlideDelegate {
public:
    virtual ~GlideDelegate() = default;
    virtual void onValueChanged(GlideLayer* slider, int value) { (void)slider, (void)value; }
};
