#pragma once

#include <string>

#include "platform/engine/Sprite.h"
#include "ui/toolkit/ViewLayer.h"

struct _Award;
struct _GameAward;
struct _GamePart;
struct _GameProp;

// Explains a reward that the player has touched in a list: what it is, what a part does for a ship, and where a treasure
// map leads. A screen makes one, fills it and shows it again and again.
class PrizeShowLayer : public ViewLayer {
public:
    PrizeShowLayer();

    void updatePropShow(const _Award& award);
    void updatePropShow(const _GameAward& award);
    // What is no award. Each may be missing.
    void updateShowDirectly(const engine::Ref<engine::Sprite>& picture, const std::string& title,
                            const std::string& text);

private:
    void onClose() { hideWithStyle(_HideStyleNone); }
    void clear();
    void showThing(const std::string& picture, const std::string& title, const std::string& text = "");
    void showProp(const _GameProp& prop);
    void showPart(const _GamePart& part);

    // Another reward takes the place of all that stands on it.
    engine::Ref<engine::Layer> content;
};
