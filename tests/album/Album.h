#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/JsonText.h"
#include "platform/engine/Node.h"

// What can be seen of that kind, in drawing order.
template <class Kind>
void eachSeen(const engine::Node& node, const std::function<void(const Kind&)>& show) {
    if (!node.isVisible()) return;
    if (const auto* found = dynamic_cast<const Kind*>(&node)) show(*found);
    for (const auto& child : node.children()) eachSeen<Kind>(*child, show);
}

// Plays the real game, without a window, a server or a Java part, and takes its pictures. A room sets its scene through
// the model and the server's replies; then it only taps and drags, as a player does. Whatever doesn't go as it should is
// thrown. Places are layout points.
class Album {
public:
    // Pictures go there; without a folder there are none.
    explicit Album(std::string folder) : folder(std::move(folder)) {}

    // A harbour that hears everything, from now on. What it says, the rooms say.
    void openHarbour();
    // A new game in port, its story told; the captain is made before he comes there. Frames pass until the port stands.
    void beginGame(const std::function<void()>& makeCaptain = {});
    // From port to sea.
    void setSail();

    void play(float seconds = 0.5f);
    void playUntil(const std::function<bool()>& isSo);
    // The server answers.
    void reply(int32_t messageClass, int32_t command, const JsonText& answer);

    void tap(engine::Point place);
    void drag(engine::Point from, engine::Point to, float seconds = 0.3f);
    // The thing that says so, the last that is drawn: a button by its caption, a row by a word of it.
    void press(std::string_view words);
    void pressMiddle(const engine::Node& thing);
    // What shows that picture, the last that is drawn; false when nothing does.
    bool pressPicture(std::string_view name);
    // The thing that blinks because somebody wants the player to press it; and the one of that name in the guides' words.
    void pressShining();
    void touch(std::string_view guideKey);
    // All that can be read on the screen.
    std::string texts() const;
    bool says(std::string_view words) const { return texts().find(words) != std::string::npos; }

    // What is to be seen now: FOLDER/ROOM-NAME.png.
    void save(const std::string& name);
    // And what is to be seen a second after the finger.
    void pressAndSave(std::string_view words, const std::string& name);
    void tapAndSave(engine::Point place, const std::string& name);
    std::string room;

private:
    const std::string folder;
};

// One chapter of the album. A file of rooms begins with their functions and ends with them:
//
//     const Room settings{"Settings", showSettings};
//
// Each is shown in a process of its own.
struct Room {
    Room(const char* name, void (*show)(Album&));
    static std::vector<const Room*>& all();

    const char* name;
    void (*show)(Album&);
};
