#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "model/FunctionMgr.h"
#include "ui/frame/LeaveBar.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/ViewLayer.h"

// A house in port: the room as the port's people furnish it, its keeper who greets the player, and things to press. Each
// house is a class of its own that says what happens then.
class House : public Listening<ViewLayer> {
public:
    // The upper half of a room of that kind, or the lower one, as this port's people have it.
    static std::string roomPicture(const char* kind, int32_t half);

    // The guide points at a thing, or at the way out. False when there is none of that name.
    virtual bool setHighlight(std::string_view key);
    void updateFromUnlock() override;

protected:
    // What opens in it lies above all else.
    static constexpr int windowZ = 110;

    // A picture that carries its caption, and stands with its lower left corner there.
    struct Thing {
        const char* key;
        const char* picture;
        const char* caption;
        engine::Point corner;
        // Where on the picture its caption stands, in points from its lower left corner.
        engine::Point captionAt;
        // It is there once the story has opened this.
        Function opensWith = Function::count;
    };

    // The greeting's key takes the people's number.
    House(const char* kind, Sheets&& pictures, const char* greeting, engine::Point keeper,
          const engine::Callback& onLeave);
    engine::Ref<Button> placeThing(const Thing& thing, const engine::Callback& onPress);
    // It has been pressed.
    static void stopHighlight(const engine::Ref<Button>& thing);

    const Sheets pictures;
    const engine::Ref<engine::Menu> things;

private:
    struct Placed {
        std::string key;
        Function opensWith;
        engine::Ref<Button> button;
    };
    std::vector<Placed> placed;
    engine::Ref<LeaveBar> way;
};
