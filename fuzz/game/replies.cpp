/*
 * Gives the game answers of a server, built from the bytes of the input, and lets it play on.
 * Maker reads the bytes as a row of small choices and makes nested values of them, or puts such
 * values into a copy of a real record. The game, that record and the list of known replies are
 * made once and serve all inputs; beginAnew() resets the progress before each. The first choice
 * decides between one damaged record and up to ten answers of any shape. A frame, three days and a
 * save follow, so that the game also has to work with what it took over.
 */
#include <iterator>
#include <sstream>

#include "controller/GameController.h"
#include "controller/MessageTable.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/JsonObject.h"
#include "fuzz/game/PlayedGame.h"
#include "model/Player.h"

using engine::Value;

namespace {

// The members that the game looks for in the server's answers.
constexpr const char* memberNames =
    "AppendAttrib Challenge ChallengeID CoinPrice Cols CoolingRound CurExp CurMaxExp DestinationMapID "
    "DropGoods DropTreasureMap Entries Exp Explore FightGrade FightType ForgeLevel Global Gold Goods GoodsID "
    "GoodsRate ID IndexInFleet LoginRewardData Loyal Lv MapID Maximum Military Minimum MohoUsing Name "
    "NumOfBoxs NumOfStones NumOfTraps PlayerInfo PositionX PositionY Price RFBeConqueredTime "
    "RFBeGrabbedTotalTime RFConst RFGrabStatus RFOccupyTime RFOccupyTotalTime RFOccypyMineType "
    "RFOldOccupyTotalTime RFStatus RepPrice Reputation Reset RoleID Rows Salary SearchX SearchY Ship SkillID0 "
    "SkillID1 SkillID2 SkillProp SkillPropID SkillPropRate Trade Treasure TreasureFight TreasureID TreasureMap "
    "TreasureMapID TreasureMapRate Type UnlockID achievement achievesave activitieslist activity_data "
    "activity_id activity_type activityid adj adj_lev adjutant adjutant_id adjutant_name appendattrib armor "
    "attack award award1 award2 award_id award_number award_type awardlist awards backgraound_upload "
    "begin_marquee begin_time begintime begrabbedcount begrabbedtotaltime boss bossExpParam buy_num buy_type "
    "category challenge_ID changes collectStatus commonres cond_goal cond_param cond_type conditionlist "
    "conditions content context count curhonor damage data1 data2 days description download_save durability "
    "end_marquee end_time endtime explore fail_marquee fightInfoQueryType fire fleet_ship_count float_msg "
    "forgeLevel friend_id friends friends_list fuzzy_invigorate_limit gold gold_price gold_return golds "
    "goods_id goods_name goods_type goodslist heartbeat_interval hero_nickname honor honor_id hot icon_id id "
    "interval intro invigorate invitationcode invitee_id_list isOpen item item_id item_num item_type itemid "
    "itemnum items itemtype large last_num last_time lastestversion lastlogin leave_mc_list leftlist list lv "
    "max_durability middle military mine mineFightExpParam mineFightGrabParam mineid mineisland_close_reason "
    "mineislandactivity minelist minetype minorMsg msg name nickname num number occupytime oldoccupytime "
    "opening openlimit openresult original_gold param1 param2 param3 payment pirateid platform_id platformid "
    "players playership points power present_flag price probability probabilitylist productmaterialid props "
    "queryType rank rate ratiocoin ratiomaterial rech_list rectifygold require_flag requiredExplore "
    "required_version result review_url rewards rewardtype rfbeGrabbedTotalTime rfbeconqueredtime rfgrabstatus "
    "rfoccupytime rfoccypyminetype rfstatus role_id role_id1 role_id2 roleid sailor sale save_count "
    "share_content shelf ship_id ships skillid0 skillid1 skillid2 small sta_finish_time sta_honor sta_id "
    "sta_status sta_type sta_value state status string success_marquee swapedid sys_timestamp systemtime "
    "systime time time_begin time_desc time_end timestamp title total_invigorate trade treasureid treasures "
    "treasureslist type update_goods_interval upgrade upgradecontents upgradeurl upperlimit usedinvitationcode "
    "vip vip_coin vipdata visit_award visit_friend ";

// Splits the names at white space on the first call and keeps them. The blank at the end of each
// line above parts its last name from the first of the next line.
const std::vector<std::string>& members() {
    static const std::vector<std::string> all = [] {
        std::istringstream text(memberNames);
        return std::vector<std::string>(std::istream_iterator<std::string>(text), {});
    }();
    return all;
}

// Texts at the edges of what a reader takes: both ends of int32_t, the top of int64_t, a number
// too large for a float, placeholders, JSON inside a text, and two bytes that are not UTF-8.
constexpr const char* leaves[] = {"",
                                  "0",
                                  "1",
                                  "2",
                                  "-1",
                                  "-5",
                                  "7",
                                  "100",
                                  "2147483647",
                                  "-2147483648",
                                  "1e300",
                                  "nan",
                                  "10001",
                                  "2001",
                                  "2014",
                                  "1001",
                                  "4001",
                                  "111001",
                                  "433031",
                                  "3003",
                                  "true",
                                  "false",
                                  "a,b|c",
                                  "%s%n%d",
                                  "{}",
                                  "[]",
                                  "[[1]]",
                                  "9223372036854775807",
                                  "{\"id\":-1}",
                                  "5:1,6:2|7",
                                  "\xff\xfe"};

// Makes values of the bytes.
class Maker {
public:
    explicit Maker(std::string_view bytes) : bytes(bytes) {}

    bool hasMore() const { return !bytes.empty(); }
    // A choice from 0 to end - 1, which uses up two bytes, the low one first: 5 and 1 make 261,
    // and upTo(8) gives 5. With nothing to choose from no byte is spent, and with no bytes left
    // the answer is 0.
    size_t upTo(size_t end) {
        if (bytes.empty() || end == 0) return 0;
        const size_t number = uint8_t(bytes[0]) + (bytes.size() > 1 ? 256 * uint8_t(bytes[1]) : 0);
        bytes.remove_prefix(std::min<size_t>(2, bytes.size()));
        return number % end;
    }
    // Kinds 0 to 3 are leaves, 4 is a list and 5 to 7 are dictionaries. Below depth 4 there are
    // only leaves, which bounds the nesting. When the bytes run out, each further choice is 0, so
    // what is begun ends in the first leaf or gets no entries.
    Value value(int depth) {
        const size_t kind = depth > 4 ? 0 : upTo(8);
        if (kind < 4) return leaves[upTo(std::size(leaves))];
        Value made = kind == 4 ? Value(Value::List()) : Value(Value::Dict());
        // At most 11 entries.
        for (size_t rest = upTo(12); rest > 0; --rest) {
            if (kind == 4) made.append(value(depth + 1));
            else made.set(members()[upTo(members().size())], value(depth + 1));
        }
        return made;
    }
    // Somewhere in it another value stands.
    Value changed(const Value& whole, int depth = 0) {
        // What has no entries is replaced, as there is nowhere to go deeper. Below the top one
        // step in five also ends here, so whole branches are exchanged and not only leaves. Depth
        // 3 keeps the new value small: at most two containers inside each other.
        if (whole.size() == 0 || (depth > 0 && upTo(5) == 0)) return value(3);
        // One entry is picked, and the same is done inside it. Its neighbours stay as they were,
        // so most of a damaged record still reads well and the game gets past its first checks.
        const size_t place = upTo(whole.size());
        if (whole.isDict()) {
            const auto entry = std::next(whole.dict().begin(), long(place));
            Value fresh = whole;
            fresh.set(entry->first, changed(entry->second, depth + 1));
            return fresh;
        }
        Value::List list = whole.list();
        list[place] = changed(list[place], depth + 1);
        return list;
    }

private:
    // What is not used yet; each choice shortens it from the front. The text itself belongs to the
    // caller and must outlive the Maker.
    std::string_view bytes;
};

// The captain's own record, as the server would send it.
Value ownRecord() {
    // The number has to match the file name below, where the saved game is read back.
    player().setRoleID(10001);
    expect(recordDesk().saveRecord());
    JsonObject file;
    expect(file.loadFromFile(engine::Files::writablePath() + "gamesave_10001.sav") == 0);
    return file.parsedDict;
}

// The numbers of all the handlers in these eight tables. Drawing from them spends no input on
// messages that nobody handles.
std::vector<uint32_t> replies() {
    std::vector<uint32_t> all;
    for (const MessageTable table : {accountReplies, chatReplies, defenceReplies, friendReplies, mineReplies,
                                     recordReplies, shopReplies, treasureReplies}) {
        for (const MessageHandler& reply : table) all.push_back(reply.id);
    }
    return all;
}

} // namespace

// Records and other answers as no sane server sends them. Whatever comes, the game can go on: it is saved again, or it
// refuses.
void feed(std::string_view bytes) {
    // Setting up the game copies files and loads tables, so it is done once for the process and
    // not for each input.
    static PlayedGame game;
    game.beginAnew();
    // Made on the first input only, right after beginAnew(), so it shows a fresh game and no trace
    // of an input.
    static const Value record = ownRecord();
    static const std::vector<uint32_t> known = replies();
    GameController* controller = GameController::singleton();
    // ownRecord() sets this too, but runs only once; later inputs need it here.
    player().setRoleID(10001);

    // Held to the end. PlayedGame::frame() locks again on this same thread, so ModelLock must
    // allow that.
    const ModelLock lock;
    Maker maker(bytes);
    // An even first byte damages the record, an odd one sends answers. An empty input gives 0 and
    // has the record read unchanged.
    if (maker.upTo(2) == 0) {
        Value changed = record;
        // Each round starts from the result of the last, so the damage adds up, to 20 places at
        // most.
        for (int i = 0; i < 20 && maker.hasMore(); ++i) changed = maker.changed(changed);
        // It is read before he plays.
        playerDesk().setGameState(0);
        handleMessage(replyMessage(10, 7), changed);
        playerDesk().setGameState(1);
    } else {
        // The answers come one after the other into the same game, so a later one meets the state
        // that the earlier ones left.
        for (int i = 0; i < 10 && maker.hasMore(); ++i) {
            const uint32_t reply = known[maker.upTo(known.size())];
            handleMessage(reply, maker.value(0));
        }
    }
    // Runs what the handlers may have posted to the main thread, before any day passes.
    PlayedGame::frame();
    // A bad number may be stored without harm and show only when the game reckons with it, so days
    // and a tick pass before the save.
    for (int day = 0; day < 3; ++day) controller->onDayPassed();
    controller->updateAlways(0.03f);
    recordDesk().saveRecord();
}
