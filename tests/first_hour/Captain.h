#pragma once

#include <cstdint>
#include <functional>
#include <set>
#include <string>
#include <vector>

#include "model/FunctionMgr.h"
#include "tests/first_hour/Play.h"

// What a clumsy captain has done wrong. He never does the same thing twice, and remembers it in a file from one life to
// the next.
class Mistakes {
public:
    explicit Mistakes(std::string file);
    // Whether it is the first time.
    bool make(const std::string& what);
    size_t number() const { return made.size(); }

private:
    const std::string file;
    std::set<std::string> made;
};

// A new captain in his first hour. He has nothing but what the screens have: he reads his task book, goes where a button
// shows him the way, gives the controller's commands, and answers what he is asked.
class Captain {
public:
    explicit Captain(Mistakes* mistakes = nullptr);

    // Until he has read aunt Hattie's page.
    void playHour();
    // How the program ends that he plays in, when somebody kills it.
    static constexpr int killed = 9;

private:
    using Step = void (Captain::*)();
    void playOn();
    void checkGifts() const;
    void answerTask();
    void findShip();
    void visitIronstrand();
    void comeHome();
    void dig();
    void payThePawnbroker();

    // --- In port ---
    // The port where he is, or was last.
    uint32_t here() const;
    bool canEnter(Function house) const;
    // Into a house, through its door, and back.
    void visit(Function house, const std::function<void()>& business);
    void takeRelief();
    void buyShip();
    void trade(const std::vector<uint32_t>& wishes, int64_t coinsToKeep);
    // Hires one, when he has none, and puts him in charge.
    void findOfficer();
    void hireOfficer();
    void takeReward();
    // To sea; false when somebody holds him back.
    bool setSail();
    // Whether he has arrived there.
    bool sailTo(uint32_t city);

    // --- At sea ---
    bool isAtSea() const;
    // Frames pass until he is there; whoever he meets on the way is met.
    void sailUntil(const std::function<bool()>& isThere);
    void meetMarks();
    void fight();

    std::optional<bool> decide(const Speech& speech);
    // Whether he does this now, being clumsy.
    bool errsIn(const std::string& what) { return mistakes && mistakes->make(what); }
    void say(const std::string& what) const;
    void tellNews();

    // None for who does everything right.
    Mistakes* const mistakes;
    Play play;
    std::vector<int32_t> opened;
};

// A line of the printed play.
void print(const std::string& who, const std::string& text);
