#pragma once

#include <string>
#include <vector>

#include "platform/engine/BitmapFont.h"
#include "platform/engine/Node.h"
#include "platform/engine/Renderer.h"
#include "platform/engine/SystemText.h"

namespace engine {

// A text in the tree. Its content size is right at once after the text was set.
class Label : public Node {
public:
    virtual void setText(const std::string& text) = 0;
    const std::string& text() const { return content; }
    // The width that the text has, in node units; a wider one is drawn smaller. 0 for as much as it takes.
    virtual void setRoom(float width) = 0;

protected:
    std::string content;
};

// Drawn characters: a line feed starts a line, a character without a glyph is skipped.
class BitmapLabel : public Label {
public:
    BitmapLabel(const std::string& text, std::string_view fontFile);

    void setText(const std::string& text) override;
    void setRoom(float width) override;
    void setFont(std::string_view fontFile);
    const Ref<BitmapFont>& font() const { return typeface; }
    void setAdditive(bool on) { additive = on; }
    // For the letters that stand and those to come.
    void setColor(Color color) override;
    void setOpacity(uint8_t opacity) override;
    void draw(Renderer& renderer) override;

    // One placed character: the lower-left corner of its picture, in pixels.
    struct Letter {
        const Glyph* glyph = nullptr;
        Point place;
        Color color = white;
        uint8_t opacity = 255;
        bool visible = true;
    };

protected:
    // Places the letters of the text and sets the content size; labels with a layout of their own override it.
    virtual void arrange();
    std::vector<Letter> letters;

private:
    Ref<BitmapFont> typeface;
    float room = 0, squeeze = 1;
    bool additive = false;
};

// Any text in any script, in the regular or the bold system font.
class SystemLabel : public Label {
public:
    enum class Align : uint8_t { Left, Center };

    // The size is in node units.
    SystemLabel(const std::string& text, std::string_view fontName, float size);
    // Wrapped at words inside a box, from its top. A box without a height grows with the text.
    SystemLabel(const std::string& text, std::string_view fontName, float size, Size box, Align align);

    void setText(const std::string& text) override;
    // With a room, the text is one line: it shrinks to 0.7 of its size, then it ends in "…".
    void setRoom(float width) override;
    void draw(Renderer& renderer) override;

private:
    // What of the text is drawn as its one line.
    std::string lineInRoom(const SystemText::Style& style);

    std::string fontName;
    float fontSize;
    Size box;
    Align align;
    float room = 0, squeeze = 1;
    Ref<Texture> image;
};

} // namespace engine
