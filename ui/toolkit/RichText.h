#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/engine/Label.h"
#include "platform/engine/Sprite.h"
#include "platform/engine/SystemText.h"

// The same text, but no picture in it is higher than that, in layout points. For what players send each other.
std::string withSmallPictures(std::string_view text, float tallest);

// Sets a marked-up text in lines of a given width, in pixels. The texts come from the game's own files, from the
// server and from other players: whatever stands there, it ends in a readable text.
class RichText {
public:
    RichText(const engine::BitmapFont& font, float width, engine::Color ink);

    void add(std::string_view text);
    // Moves everything to its final place. The first line is on top.
    engine::Size finish();

    std::vector<engine::BitmapLabel::Letter> letters;
    std::vector<engine::Ref<engine::Sprite>> pictures;

private:
    struct Line {
        size_t firstLetter, firstPicture;
        float height;
    };
    void startLine();
    void addWord(std::u32string_view word);
    // Players write in all scripts. What the drawn font lacks is set as pictures from the system's fonts.
    bool isForeign(std::u32string_view word) const;
    void addForeignWords(std::string_view& text);
    std::string takeForeignWord(std::string_view& text) const;
    void addForeignPicture(const std::string& words);
    engine::SystemText::Style foreignStyle() const;
    // What follows the tag may have to stay with its picture.
    void followTag(std::string_view tag, std::string_view rest);
    void addPicture(const engine::Ref<engine::Sprite>& picture, float scale, float follower);
    float widthOf(std::u32string_view word) const;
    bool overflows(float more) const { return x > 0 && x + more > width; }

    const engine::BitmapFont& font;
    const float width;
    const engine::Color ink;
    engine::Color color;
    float x = 0, widest = 0;
    char32_t previous;
    std::vector<Line> lines;
};
