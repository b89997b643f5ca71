#include "script/ScriptMoments.h"

#include <algorithm>
#include <iterator>

namespace {

enum class Busy { Passes, TakesOver };

// A server's text and the first look at the officers for hire have no name: no script waits for them.
constexpr struct Row {
    _ScriptMoment moment;
    std::string_view name;
    // For the hooks that ask.
    Busy busy = Busy::Passes;
} rows[] = {
    {_ScriptMoment::EnterGame, "enter game"},
    {_ScriptMoment::EnterCity, "enter city"},
    {_ScriptMoment::EnterMarket, "enter market"},
    {_ScriptMoment::EnterPub, "enter pub"},
    {_ScriptMoment::EnterGovernment, "enter government"},
    {_ScriptMoment::EnterShipyard, "enter shipyard"},
    {_ScriptMoment::Relief, "relief"},
    {_ScriptMoment::Invest, "invest"},
    {_ScriptMoment::TradeBegin, "trade begin"},
    {_ScriptMoment::TradeEnd, "trade end"},
    {_ScriptMoment::BuyGoods, "buy goods"},
    {_ScriptMoment::PrepareSellGoods, "prepare sell goods", Busy::TakesOver},
    {_ScriptMoment::SellGoods, "sell goods"},
    {_ScriptMoment::EnterShipStore, "enter ship store"},
    {_ScriptMoment::LeaveShipStore, "leave ship store"},
    {_ScriptMoment::PrepareBuyShip, "prepare buy ship", Busy::TakesOver},
    {_ScriptMoment::BuyShip, "buy ship"},
    {_ScriptMoment::PrepareBuildShip, "prepare build ship"},
    {_ScriptMoment::BuildShipEnd, "build ship end", Busy::Passes},
    {_ScriptMoment::OpenFleet, "open fleet"},
    {_ScriptMoment::CloseFleet, "close fleet"},
    {_ScriptMoment::LeaveMarket, "leave market", Busy::TakesOver},
    {_ScriptMoment::LeaveShipyard, "leave shipyard", Busy::TakesOver},
    {_ScriptMoment::LeaveGovernment, "leave government", Busy::TakesOver},
    {_ScriptMoment::LeavePub, "leave pub", Busy::TakesOver},
    {_ScriptMoment::GoDock, "go dock", Busy::TakesOver},
    {_ScriptMoment::LeaveCity, "leave city"},
    {_ScriptMoment::BattleBegin, "battle begin"},
    {_ScriptMoment::BattleEnd, "battle end"},
    {_ScriptMoment::OpenChart, "open chart"},
    {_ScriptMoment::CloseChart, "close chart"},
    {_ScriptMoment::PrepareCloseChart, "prepare close chart", Busy::TakesOver},
    {_ScriptMoment::OpenQuotation, "open quotation"},
    {_ScriptMoment::CloseQuotation, "close quotation", Busy::TakesOver},
    {_ScriptMoment::CloseQuotation2, "close quotation2"},
    {_ScriptMoment::OpenCityDetail, "open city detail"},
    {_ScriptMoment::Sailing, "sailing"},
    {_ScriptMoment::PrepareEnlist, "prepare enlist"},
    {_ScriptMoment::EnlistAdjutant, "enlist adjutant"},
    {_ScriptMoment::FinishEnlist, "finish enlist"},
    {_ScriptMoment::OpenAdjutant, "open adjutant"},
    {_ScriptMoment::CloseAdjutant, "close adjutant", Busy::TakesOver},
    {_ScriptMoment::AppointAdjutant, "appoint adjutant"},
    {_ScriptMoment::OpenPackage, "open package"},
    {_ScriptMoment::ExcavationBegin, "excavation begin"},
    {_ScriptMoment::ExcavationEnd, "excavation end"},
    {_ScriptMoment::ObtainTreasure, "obtain treasure"},
    {_ScriptMoment::ExchangeTreasure, "exchange treasure"},
    {_ScriptMoment::ChangeMap, "change map", Busy::Passes},
    {_ScriptMoment::RefreshPirate, "refresh pirate"},
    {_ScriptMoment::RefreshSeaEvent, "refresh sea event"},
    {_ScriptMoment::AbandonTask, "abandon task"},
    {_ScriptMoment::DiscoverCity, "discover city", Busy::Passes},
    {_ScriptMoment::OccurSeaEvent, "occur sea event", Busy::TakesOver},
    {_ScriptMoment::Explore, "explore"},
    {_ScriptMoment::ChangeMapEnd, "change map end"},
    {_ScriptMoment::AutoSailingBegin, "auto sailing begin"},
    {_ScriptMoment::Purchase, "purchase"},
    {_ScriptMoment::Pickup, "pick up"},
    {_ScriptMoment::NoFood, "no food", Busy::Passes},
    {_ScriptMoment::InviteFriend, "invite friend"},
    {_ScriptMoment::VisitFriend, "visit friend"},
    {_ScriptMoment::ChallengeFriend, "challenge friend"},
    {_ScriptMoment::PrepareInvest, "prepare invest"},
    {_ScriptMoment::EnterChallenge, "enter challenge"},
    {_ScriptMoment::OpenChallengeDetail, "open challenge detail"},
    {_ScriptMoment::ChallengeSucceed, "challenge succeed"},
    {_ScriptMoment::ChallengeFailed, "challenge failed"},
    {_ScriptMoment::CloseBuildShip, "close build ship"},
    {_ScriptMoment::OpenShips, "open ships"},
    {_ScriptMoment::EnterMining, "enter mining area"},
    {_ScriptMoment::OpenStrengthen, "open strengthen"},
    {_ScriptMoment::OpenRemake, "open remake"},
    {_ScriptMoment::MeetPirates, "meet pirates", Busy::Passes},
    {_ScriptMoment::MeetBoss, "meet boss", Busy::Passes},
    {_ScriptMoment::LeaveMineArea, "leave mining area"},
    {_ScriptMoment::CloseRemake, "close strengthen"},
    {_ScriptMoment::CloseStrengthen, "close remake"},
    {_ScriptMoment::RefreshConfirm, "refresh adjutant"},
    {_ScriptMoment::CloseEnlistView, "close enlist view"},
    {_ScriptMoment::BuyPart, "buy part"},
    {_ScriptMoment::OpenBuffView, "open buff view"},
    {_ScriptMoment::ClickedBuffIcon, "clicked buff icon"},
    {_ScriptMoment::BuyBuffProp, "buy buff prop"},
    {_ScriptMoment::CloseBuffView, "close buff view"},
    {_ScriptMoment::ClickedEnlist, "when enlist", Busy::TakesOver},
    {_ScriptMoment::ClosePackage, "close package"},
    {_ScriptMoment::ClickTradeButton, "click trade button", Busy::TakesOver},
    {_ScriptMoment::ForgeSucceed, "forge succeed"},
    {_ScriptMoment::OccupyDiggings, "occupy diggings"},
    {_ScriptMoment::ChangeSkill, "change skill"},
    {_ScriptMoment::LeaveAdjView, "leave adjview suc"},
    {_ScriptMoment::EnterStudySkill, "enter study skill"},
    {_ScriptMoment::EnterStudyProp, "enter study prop"},
    {_ScriptMoment::ClickStudyProp, "click start study"},
};

} // namespace

_ScriptMoment momentNamed(std::string_view name) {
    const auto row = std::ranges::find(rows, name, &Row::name);
    return row == std::end(rows) ? unknownMoment : row->moment;
}

bool waitsForBusyScript(_ScriptMoment moment) {
    const auto row = std::ranges::find(rows, moment, &Row::moment);
    return row != std::end(rows) && row->busy == Busy::TakesOver;
}
