#pragma once

#include <cstdint>
#include <map>

#include "model/Property.h"
#include "online/Moho.h"

class JsonText;

// What came of opening an award box.
enum _EOpenMohoResult : int32_t {
    _MohoOpened,
    _MohoBagFull,
    _MohoGoldShort,
    _MohoNoBox,
    _MohoUnknown, // also while the server has not said what is in it
    _MohoEmpty,
    _MohoNoKey,
};

// Whether the server has agreed to the last opening.
enum _mohoPermit : int32_t { _MohoNotOpened = -1, _MohoWaits, _MohoPermitted };

// The award boxes 6001 to 6004, which lie in the bag. One is opened with itself; more turns of its wheel cost gold, and
// those of the finest box a key. The award is given when the player takes it from the wheel. Whoever never does so gets
// a letter with the likeliest one for his box.
class MohoMgr {
public:
    // Medals, which also serve as keys.
    static constexpr uint32_t key = things::medal;
    static constexpr int32_t keyBox = 6004;
    static constexpr int32_t goldCost = 20;

    static MohoMgr* singleton();
    MohoMgr();

    // Asks what is in the boxes, unless the server has said it.
    void requestMohoData();
    void requestMohoDataCallback(const engine::Value& reply);
    bool isLoaded() const { return loaded; }

    static bool isMoho(int32_t id);
    // None when it is no award box.
    const Moho* LookUpById(int32_t id) const;

    // --- Opening ---
    struct Opening {
        _EOpenMohoResult result = _MohoUnknown;
        // The place of the award on the wheel.
        int32_t award = -1;
    };
    // With the box itself, or with gold or the key. Tells the server.
    Opening openMohoById(int32_t id, bool useGold);
    _mohoPermit getPermitState() const { return permit; }
    void setPermitState(_mohoPermit state) { permit = state; }
    // The server has not agreed in time: gives back what the last opening took.
    void restoreOpenCost();
    // What has been won is the player's, and saved together with the box's end.
    void takeAward(const _GameAward& award);
    // The box that was opened with itself and whose award still waits on the wheel; 0 for none.
    int32_t getMohoUsing() const { return waiting; }
    // Writes the letter for such a box. Called whenever a game is entered, for then nobody stands at the wheel.
    void compensateForWaiting();

    // --- The player's record: these members are among those about himself ---
    void saveOpenInfo(JsonText& playerInfo) const;
    void readOpenInfo(const engine::Value& playerInfo);

private:
    // Gold, or an item of the bag.
    struct Cost {
        int32_t gold = 0;
        uint32_t itemID = 0;
    };
    void pay(const Cost& cost);

    std::map<int32_t, Moho> boxes;
    bool loaded = false;
    int32_t waiting = 0;
    _mohoPermit permit = _MohoNotOpened;
    Cost lastCost;
};
