#pragma once

#include <cstdint>

// The messages of the bus by their names. Beside each stands what comes with it: a text with these fields, or
// something else where it says so. Cities, ships, goods and the like are named by their ids.
enum GameMessage : uint32_t {
    // --- Coming and going ---
    messageEnterGame = 1001, // challenge whose set-up he comes for; 0 for none
    messageExitGame = 1011,
    messageCanotConnect = 1014,
    // No server answers.
    messageExitGameByDisCon = 1016,
    // This device has no network.
    messageExitGameByDevice = 1017,
    messageAppStoreEvaluate = 1101,
    // The account platform knows the player, since long or from now on.
    messagePlaydeckHasLoginOn = 21023,
    messagePlaydeckLoginComplete = 21024,

    // --- Voyages ---
    messageArriveAtCity = 1002, // city
    messageSetSailFromCity = 1003,
    messageSailFromRecord = 1015,
    messageBackToCity = 1007,    // why: "battle end", "excavation"
    messageChangeMap = 1008,     // map,x,y
    messageEnterMine = 1019,     // grade of the mine islands
    messageAutoSailStart = 3001, // city; 0 along the path drawn on the map

    // --- Battles ---
    messageEncounterManual = 1004, // index@kind of the ship met
    messageEncounterAuto = 1005,   // the same
    messageBattleEnd = 1006,
    messageOccupyIsland = 1018, // island@x@y
    messageGrabIsland = 1020,   // island@x@y
    messageBuffOver = 3002,
    messageBuffStatus = 3003,

    // --- Challenges ---
    messageEnterChallenge = 1009,  // challenge,adjutant,ship,ship,ship: indices, -1 for none
    messageExitChallenge = 1010,   // challenge
    messageExitCompetition = 1013, // challenge

    // --- What scripts change ---
    messageStartStory = 2001,
    messageContinueStory = 2002,
    messageNotifyListener = 2004, // name of the listener kind
    messageRemovePirate = 2007,   // slot
    messageAddPirate = 2012,      // ship,x,y,x,y of its target,tag
    messageAddWaitPirate = 2019,  // the same
    messageAddSeaEvent = 2008,    // type,x,y,tag
    messageRemoveSeaEvent = 2009, // tag
    messageFunctionUnlocked = 2013,
    messageSetTask = 2014,           // index,label
    messageAddTask = 2015,           // label
    messageRemoveTask = 2016,        // label
    messageFinishTask = 2017,        // task
    messageAddCustomImage = 2020,    // a dictionary
    messageRemoveCustomImage = 2021, // name
    messageSetShowCity = 2022,       // city,shown
    messageSetShowGoods = 2023,      // city,goods,shown: goods 0 are all
    messageScriptDone = 2024,        // number: what that script has posted is done

    // --- What the root view shows ---
    messageMsgBoxHidden = 1000,  // the box
    messageScriptDialog = 2003,  // a dictionary
    messageSetHighlight = 2005,  // what the player shall press
    messageBeginnerGuide = 2006, // number of the guide
    messageSetCityItem = 2010,   // type,id,number,x,y,extra
    messageObtainItem = 2011,    // type,id,number,flag
};

// An answer of the server has the class and the command of the question in its number.
constexpr uint32_t replyMessage(int32_t messageClass, int32_t command) {
    return uint32_t(messageClass + 256 * command);
}
