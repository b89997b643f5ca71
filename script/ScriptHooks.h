/*
 * Turns events of the game into numbered moments at which scripts can start. A named method hands
 * its event to one of two virtual methods: addMoment(), which just reports, or takesOver(), which
 * also asks whether a script takes charge. What then happens is up to the derived class, for this
 * one holds no state. A moment carries one number, such as an id, an amount or a result, which is
 * 0 when there is nothing to tell; a few reports add a text.
 */
#pragma once

#include <cstdint>
#include <string>

// Moments at which scripts can start, by their numbers.
// clang-format off
enum class _ScriptMoment : int32_t {
    // The numbers follow from the order, starting with ServerText at 0, so TradeBegin is 9. A
    // moment put in between would shift all behind it; a new one belongs right before count, which
    // is then still the number of moments.
    ServerText, EnterGame, EnterCity, EnterMarket, EnterPub, EnterGovernment, EnterShipyard, Relief, Invest,
    TradeBegin, TradeEnd, BuyGoods, PrepareSellGoods, SellGoods, EnterShipStore, LeaveShipStore,
    PrepareBuyShip, BuyShip, PrepareBuildShip, BuildShipEnd, OpenFleet, CloseFleet, LeaveMarket,
    LeaveShipyard, LeaveGovernment, LeavePub, GoDock, LeaveCity, BattleBegin, BattleEnd, OpenChart,
    CloseChart, PrepareCloseChart, OpenQuotation, CloseQuotation, CloseQuotation2, OpenCityDetail, Sailing,
    PrepareEnlist, EnlistAdjutant, FinishEnlist, OpenAdjutant, CloseAdjutant, AppointAdjutant, OpenPackage,
    ExcavationBegin, ExcavationEnd, ObtainTreasure, ExchangeTreasure, ChangeMap, RefreshPirate,
    RefreshSeaEvent, AbandonTask, DiscoverCity, OccurSeaEvent, Explore, ChangeMapEnd, AutoSailingBegin,
    Purchase, Pickup, NoFood, InviteFriend, VisitFriend, ChallengeFriend, PrepareInvest, EnterChallenge,
    OpenChallengeDetail, ChallengeSucceed, ChallengeFailed, CloseBuildShip, OpenShips, EnterMining,
    OpenStrengthen, OpenRemake, MeetPirates, MeetBoss, LeaveMineArea, CloseRemake, CloseStrengthen,
    RefreshAdjutant, RefreshConfirm, CloseEnlistView, BuyPart, OpenBuffView, ClickedBuffIcon, BuyBuffProp,
    CloseBuffView, ClickedEnlist, ClosePackage, ClickTradeButton, ForgeSucceed, OccupyDiggings, ChangeSkill,
    LeaveAdjView, EnterStudySkill, EnterStudyProp, ClickStudyProp,
    count
};
// clang-format on

// The game's side of it: screens and rules report what happens. What returns a bool asks first: when a script takes the
// moment over, the caller does nothing more, and the script gives it back.
class ScriptHooks {
public:
    // --- He comes and goes ---
    void onEnterGame() { addMoment(_ScriptMoment::EnterGame); }
    // An id widens from 32 unsigned bits to 64 signed ones, so a large one doesn't turn negative
    // on the way.
    void onEnterCity(uint32_t cityID) { addMoment(_ScriptMoment::EnterCity, cityID); }
    // Leaving a port is only reported, whereas leaving its market, pub, government or shipyard
    // asks first.
    void onLeaveCity(uint32_t cityID) { addMoment(_ScriptMoment::LeaveCity, cityID); }
    // Belongs before the step it announces, since on true the caller has to leave that step out.
    bool onGoDock(uint32_t cityID) { return takesOver(_ScriptMoment::GoDock, cityID); }
    void onEnterChallenge() { addMoment(_ScriptMoment::EnterChallenge); }
    void onOpenChallengeDetail(uint32_t challengeID) { addMoment(_ScriptMoment::OpenChallengeDetail, challengeID); }
    // Success and failure are two moments, each with the challenge's id. onBattleEnd() differs: it
    // has one moment and puts the result into the value.
    void onChallengeSucceed(uint32_t challengeID) { addMoment(_ScriptMoment::ChallengeSucceed, challengeID); }
    void onChallengeFailed(uint32_t challengeID) { addMoment(_ScriptMoment::ChallengeFailed, challengeID); }
    // Carries the map's id like onChangeMap(), but only that one can stop the caller.
    void onChangeMapEnd(uint32_t mapID) { addMoment(_ScriptMoment::ChangeMapEnd, mapID); }
    bool onChangeMap(uint32_t mapID) { return takesOver(_ScriptMoment::ChangeMap, mapID); }
    void onEnterMining() { addMoment(_ScriptMoment::EnterMining); }
    void onLeaveMineArea(int32_t value) { addMoment(_ScriptMoment::LeaveMineArea, value); }
    bool onDiscoverCity(uint32_t cityID) { return takesOver(_ScriptMoment::DiscoverCity, cityID); }

    // --- In the houses of a port ---
    void onEnterMarket(uint32_t cityID) { addMoment(_ScriptMoment::EnterMarket, cityID); }
    bool onLeaveMarket(uint32_t cityID) { return takesOver(_ScriptMoment::LeaveMarket, cityID); }
    bool onClickTradeButton(uint32_t cityID) { return takesOver(_ScriptMoment::ClickTradeButton, cityID); }
    void onTradeBegin(uint32_t cityID) { addMoment(_ScriptMoment::TradeBegin, cityID); }
    void onTradeEnd(uint32_t cityID) { addMoment(_ScriptMoment::TradeEnd, cityID); }
    // The quantity takes up the number, so the id of the goods travels as a text: 30 pieces of
    // goods 7 arrive as 30 and "7".
    void onBuyGoods(uint32_t goodsID, int64_t quantity) {
        addMoment(_ScriptMoment::BuyGoods, quantity, std::to_string(goodsID));
    }
    // Here the id is the number, unlike in onSellGoods(), because takesOver() has no room for a
    // text.
    bool onPrepareSellGoods(uint32_t goodsID) { return takesOver(_ScriptMoment::PrepareSellGoods, goodsID); }
    void onSellGoods(uint32_t goodsID, int64_t quantity) {
        addMoment(_ScriptMoment::SellGoods, quantity, std::to_string(goodsID));
    }
    void onOpenQuotation() { addMoment(_ScriptMoment::OpenQuotation); }
    // A script can take over this moment but not CloseQuotation2. Neither method reports the
    // other's moment, so a caller that means both has to call both.
    bool onCloseQuotation() { return takesOver(_ScriptMoment::CloseQuotation); }
    void onCloseQuotation2() { addMoment(_ScriptMoment::CloseQuotation2); }
    void onEnterPub(uint32_t cityID) { addMoment(_ScriptMoment::EnterPub, cityID); }
    bool onLeavePub(uint32_t cityID) { return takesOver(_ScriptMoment::LeavePub, cityID); }
    void onEnterGovernment(uint32_t cityID) { addMoment(_ScriptMoment::EnterGovernment, cityID); }
    bool onLeaveGovernment(uint32_t cityID) { return takesOver(_ScriptMoment::LeaveGovernment, cityID); }
    void onRelief() { addMoment(_ScriptMoment::Relief); }
    void onPrepareInvest(uint32_t cityID) { addMoment(_ScriptMoment::PrepareInvest, cityID); }
    void onInvest(uint32_t cityID) { addMoment(_ScriptMoment::Invest, cityID); }
    void onEnterShipyard(uint32_t cityID) { addMoment(_ScriptMoment::EnterShipyard, cityID); }
    bool onLeaveShipyard(uint32_t cityID) { return takesOver(_ScriptMoment::LeaveShipyard, cityID); }
    void onEnterShipStore(uint32_t cityID) { addMoment(_ScriptMoment::EnterShipStore, cityID); }
    // Only reports, though the other houses' leave methods, such as onLeaveShipyard(), ask.
    void onLeaveShipStore(uint32_t cityID) { addMoment(_ScriptMoment::LeaveShipStore, cityID); }
    // The question before a purchase; onBuyShip() reports with the same kind of id but can't stop
    // anything.
    bool onPrepareBuyShip(uint32_t shipTypeID) { return takesOver(_ScriptMoment::PrepareBuyShip, shipTypeID); }
    void onBuyShip(uint32_t shipTypeID) { addMoment(_ScriptMoment::BuyShip, shipTypeID); }
    void onBuyPart() { addMoment(_ScriptMoment::BuyPart); }
    // Can't be held up by a script, unlike onPrepareBuyShip(), and doesn't say which ship it is
    // about.
    void onPrepareBuildShip() { addMoment(_ScriptMoment::PrepareBuildShip); }
    // Asks although it marks an end: on true, whatever the caller would do next is left to the
    // script.
    bool onBuildShipEnd(uint32_t shipTypeID) { return takesOver(_ScriptMoment::BuildShipEnd, shipTypeID); }
    void onCloseBuildShip(uint32_t cityID) { addMoment(_ScriptMoment::CloseBuildShip, cityID); }
    void onForgeSucceed(uint32_t shipTypeID) { addMoment(_ScriptMoment::ForgeSucceed, shipTypeID); }
    void onOpenFleet() { addMoment(_ScriptMoment::OpenFleet); }
    void onCloseFleet() { addMoment(_ScriptMoment::CloseFleet); }
    void onOpenShips(uint32_t cityID) { addMoment(_ScriptMoment::OpenShips, cityID); }
    void onOpenStrengthen() { addMoment(_ScriptMoment::OpenStrengthen); }
    void onCloseStrengthen() { addMoment(_ScriptMoment::CloseStrengthen); }
    void onOpenRemake() { addMoment(_ScriptMoment::OpenRemake); }
    void onCloseRemake() { addMoment(_ScriptMoment::CloseRemake); }
    void onPickup(int32_t tag) { addMoment(_ScriptMoment::Pickup, tag); }

    // --- Officers ---
    void onPrepareEnlist() { addMoment(_ScriptMoment::PrepareEnlist); }
    // The one step of enlisting that a script can take over; preparing, enlisting, finishing and
    // closing the view are only reported.
    bool onClickedEnlist() { return takesOver(_ScriptMoment::ClickedEnlist); }
    void onEnlistAdjutant() { addMoment(_ScriptMoment::EnlistAdjutant); }
    void onFinishEnlist() { addMoment(_ScriptMoment::FinishEnlist); }
    void onRefreshConfirm() { addMoment(_ScriptMoment::RefreshConfirm); }
    void onCloseEnlistView() { addMoment(_ScriptMoment::CloseEnlistView); }
    void onOpenAdjutant() { addMoment(_ScriptMoment::OpenAdjutant); }
    // Asks, while onLeaveAdjView() is a moment of its own that only reports.
    bool onCloseAdjutant() { return takesOver(_ScriptMoment::CloseAdjutant); }
    void onLeaveAdjView() { addMoment(_ScriptMoment::LeaveAdjView); }
    void onAppointAdjutant() { addMoment(_ScriptMoment::AppointAdjutant); }
    void onChangeSkill(int32_t skillID) { addMoment(_ScriptMoment::ChangeSkill, skillID); }
    void onEnterStudySkill() { addMoment(_ScriptMoment::EnterStudySkill); }
    void onEnterStudyProp() { addMoment(_ScriptMoment::EnterStudyProp); }
    void onClickStudyProp() { addMoment(_ScriptMoment::ClickStudyProp); }

    // --- At sea ---
    void onSailing() { addMoment(_ScriptMoment::Sailing); }
    void onAutoSailingBegin() { addMoment(_ScriptMoment::AutoSailingBegin); }
    void onOpenChart() { addMoment(_ScriptMoment::OpenChart); }
    // A script can keep the chart from closing here; by onCloseChart() there is no answer to wait
    // for.
    bool onPrepareCloseChart() { return takesOver(_ScriptMoment::PrepareCloseChart); }
    void onCloseChart() { addMoment(_ScriptMoment::CloseChart); }
    // The city isn't passed on: the moment arrives with the value 0, whichever city it is.
    void onOpenCityDetail(uint32_t /*cityID*/) { addMoment(_ScriptMoment::OpenCityDetail); }
    void onExplore() { addMoment(_ScriptMoment::Explore); }
    bool onOccurSeaEvent(int32_t tag) { return takesOver(_ScriptMoment::OccurSeaEvent, tag); }
    // Asks without a number, so a script learns only that the moment has come.
    bool onNoFood() { return takesOver(_ScriptMoment::NoFood); }
    bool onMeetPirates(int32_t slot) { return takesOver(_ScriptMoment::MeetPirates, slot); }
    bool onMeetBoss(int32_t slot);
    void onBattleBegin() { addMoment(_ScriptMoment::BattleBegin); }
    void onBattleEnd(int32_t result) { addMoment(_ScriptMoment::BattleEnd, result); }
    void onOccupyDiggings(int32_t grade) { addMoment(_ScriptMoment::OccupyDiggings, grade); }
    void onRefreshPirate() { addMoment(_ScriptMoment::RefreshPirate); }
    void onRefreshSeaEvent() { addMoment(_ScriptMoment::RefreshSeaEvent); }

    // --- Things, tasks and friends ---
    void onOpenPackage() { addMoment(_ScriptMoment::OpenPackage); }
    void onClosePackage() { addMoment(_ScriptMoment::ClosePackage); }
    void onExcavationBegin() { addMoment(_ScriptMoment::ExcavationBegin); }
    void onExcavationEnd(int32_t result) { addMoment(_ScriptMoment::ExcavationEnd, result); }
    void onObtainTreasure(uint32_t treasureID) { addMoment(_ScriptMoment::ObtainTreasure, treasureID); }
    void onExchangeTreasure(uint32_t treasureID) { addMoment(_ScriptMoment::ExchangeTreasure, treasureID); }
    // The type of award becomes a word and the amount the number. For a type without a word no
    // moment is reported.
    void onPurchase(int32_t awardType, int64_t amount);
    // A task is named by a text, so the number stays 0.
    void onAbandonTask(const std::string& task) { addMoment(_ScriptMoment::AbandonTask, 0, task); }
    void onInviteFriend() { addMoment(_ScriptMoment::InviteFriend); }
    void onVisitFriend() { addMoment(_ScriptMoment::VisitFriend); }
    void onChallengeFriend() { addMoment(_ScriptMoment::ChallengeFriend); }
    void onOpenBuffView() { addMoment(_ScriptMoment::OpenBuffView); }
    void onClickedBuffIcon() { addMoment(_ScriptMoment::ClickedBuffIcon); }
    void onBuyBuffProp() { addMoment(_ScriptMoment::BuyBuffProp); }
    void onCloseBuffView() { addMoment(_ScriptMoment::CloseBuffView); }

    // The text may be a temporary, as in onBuyGoods(), so whoever keeps it beyond the call has to
    // copy it. A value of 0 can mean an amount of 0 or that none was given.
    virtual void addMoment(_ScriptMoment moment, int64_t value = 0, const std::string& text = "") = 0;
    // Also reports the moment, whatever the answer.
    virtual bool takesOver(_ScriptMoment moment, int64_t value = 0) = 0;

protected:
    // Protected and not virtual, so nobody can delete an object through a pointer to ScriptHooks;
    // its owner has to hold it by the derived class.
    ~ScriptHooks() = default;
};
