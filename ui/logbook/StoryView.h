#pragma once

#include <string>

#include "ui/toolkit/ViewLayer.h"

struct Story;

// Plays the guide's current story step by step: sentences, a dark screen with one bright place that he shall touch, and
// pauses until he comes somewhere. It stands on the stage only while the screen is dark.
class StoryView : public ViewLayer {
public:
    static StoryView* singleton();
    StoryView();

    void startStory();
    void continueStory() { doStory(); }
    // The game ends in the middle of it.
    void leave();

    // Only the bright place lets a finger through, and the story goes on with it.
    bool touchBegan(engine::Touch& touch) override;

private:
    void doStory();
    // The steps
    void beginDialog(Story& story);
    void showPlace(Story& story);
    void pause(Story&);
    void end(Story& story);
    void showBeginnerFleet(Story&);

    void continueDialog();
    void holdShip();
    void releaseShip();
    void darken();
    void placeEffect(const std::string& name, engine::Point place);
    void shieldScreen(bool on);

    engine::Rect bright;
    // She sailed when the sentences began.
    bool sailed = false;
};
