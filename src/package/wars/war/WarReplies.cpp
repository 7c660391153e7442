// What the server says of rallies, the alliance's wars and its wanted list.
#include "config/defines/WarDefine.h"
#include "core/GameMode.h"
#include "core/events/GuildEvents.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "package/land/scene/SceneController.h"
#include "package/wars/war/WarController.h"
#include "package/wars/war/view/TeamTroopInfoView.h"
#include "package/wars/war/view/WantedDetailView.h"
#include "package/wars/war/view/WarView.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {
namespace {

constexpr int REFUSED = 1;
constexpr int TEXT_REFUSED = 28038, TEXT_FOE_MOVED = 28058, TEXT_FOE_SAFE = 28059;

// The scene's controller sends the requests, and the counts of replies awaited as mere news are
// kept in this model beside it.
SceneModel& store() { return model<SceneModel>(); }

// Takes the war messages for WarController: each handler stores what it got in the owner's model,
// then fires an event or has the owner open a screen. For rallies and the war list, the same
// message can answer the player's wish to see a screen or only bring fresh data; the awaited
// counts tell the two apart.
class WarReplies : public BaseSubController {
public:
    explicit WarReplies(WarController& owner) : _owner(owner) {}

    void init() override {
        listen(&WarReplies::onSCGetTeamMarchInfo);
        listen(&WarReplies::onSCTeamQuickenChange);
        listen(&WarReplies::onSCGuildTeamResult);
        listen(&WarReplies::onSCGetGuildWarInfo);
        listen(&WarReplies::onSCGetGuildWarInfoById);
        listen(&WarReplies::onSCSendGuildWarNum);
        listen(&WarReplies::onSCGuildWarRecord);
        listen(&WarReplies::onSCFightBackList);
        listen(&WarReplies::onSCUpdateFightBackList);
        listen(&WarReplies::onSCUpdateActorList);
        listen(&WarReplies::onSCFightBackInfo);
        listen(&WarReplies::onSCFightBackAddMoney);
        listen(&WarReplies::onSCRequestFightBack);
    }

private:
    // M is deduced from the handler, so its parameter alone decides which message it receives.
    template <class M>
    void listen(void (WarReplies::*handler)(const M&)) {
        gameNetwork().listen(this, handler);
    }
    WarModel& wars() const { return _owner.getModel(); }

    // Rallies and wars

    void onSCGetTeamMarchInfo(const SC_GET_TEAM_MARCH_INFO& msg) {
        // Uses up one awaited reply. With a count of 2 this reply is news and 1 remains; with 0
        // the right side does not run, so the count cannot fall below zero. It stands before the
        // return below because a rally without a leader uses up its turn as well.
        const bool isNews = store().rallyNewsAwaited > 0 && store().rallyNewsAwaited--;
        const TeamDataVo rally(msg);
        if (!rally.hasLeader()) return;
        wars().setTeamTroopInfo(rally);
        const bool isInFront = Game->UI.isTopingUI<TeamTroopInfoView>();
        // News, or a screen already in front, needs only the event; otherwise the player asked to
        // see the rally and it is opened.
        isNews || isInFront ? fireGlobalEvent(Event::UPDATE_TEAM_MARCH_INFO, rally) : _owner.openTeamInfoView(rally);
    }
    void onSCTeamQuickenChange(const SC_TEAM_QUICKEN_CHANGE& msg) {
        fireGlobalEvent(Event::UPDATE_DETAIL_WAR_TIME_INFO, {msg.march_id, msg.end_time});
    }
    void onSCGuildTeamResult(const SC_GUILD_TEAM_RESULT& msg) {
        if (msg.res != REFUSED) return;
        // If the count were left, the next rally that the player opens would pass for news and
        // show no screen.
        store().rallyNewsAwaited = 0;
        showTips(lang(TEXT_REFUSED));
        fireGlobalEvent(Event::TEAM_INFO_RESULT_ERROR);
    }
    void onSCGetGuildWarInfo(const SC_GET_GUILD_WAR_INFO& msg) {
        // Stored before the choice below, because the event carries no data and its listeners have
        // to read the model.
        wars().parseTeamServerData(msg.build_war_list, msg.war_list);
        const bool isNews = store().listNewsAwaited > 0 && store().listNewsAwaited--;
        const bool isInFront = Game->UI.isTopingUI<WarView>();
        isNews || isInFront ? fireGlobalEvent(Event::UPDATE_GUILD_ALL_WAR_INFO) : _owner.openWarView();
    }
    void onSCGetGuildWarInfoById(const SC_GET_GUILD_WAR_INFO_BY_ID& msg) {
        // An empty list names no war, so the march id has to say which one is over. The event goes
        // out in either case.
        if (msg.war_list.empty()) wars().removeWarData(msg.march_id);
        wars().updateWarData(msg.war_list);
        fireGlobalEvent(Event::UPDATE_GUILD_WAR_INFO, {msg.march_id, msg.war_list});
    }
    void onSCSendGuildWarNum(const SC_SEND_GUILD_WAR_NUM& msg) { _owner.updateWarNum(msg.num); }
    void onSCGuildWarRecord(const SC_GUILD_WAR_RECORD& msg) {
        // An empty reply leaves the stored records as they are and tells no one.
        if (msg.record_list.empty()) return;
        wars().parseWarRecordList(msg.record_list);
        fireGlobalEvent(Event::UPDATE_GUILD_WAR_RECORD);
    }

    // The wanted list

    void onSCFightBackList(const SC_FIGHT_BACK_LIST& msg) {
        // Those that he has read of come again after a lost connection.
        const bool isNews = std::ranges::any_of(msg.wanted_list, [this](const pt_wanted_data& wanted) {
            return !wars().getWantedInfoById(wanted.player_id);
        });
        // Must follow the test above: once the list is stored, every player in it would be found
        // and none would count as new. With 5 and 7 stored, a reply of 5, 7 and 9 sets the mark,
        // and one of 5 and 7 does not.
        wars().parseWantedList(msg.wanted_list);
        wars().parseActorList(msg.actor_list);
        if (isNews) markNewWanted();
    }
    void onSCUpdateFightBackList(const SC_UPDATE_FIGHT_BACK_LIST& msg) {
        wars().updateWantList(msg);
        // An update that adds no one leaves the mark as it was.
        if (!msg.add_list.empty()) markNewWanted();
    }
    void markNewWanted() {
        wars().setWantedRedDoc(true);
        fireGlobalEvent(Event::UpdateFightBackRed);
    }
    void onSCUpdateActorList(const SC_UPDATE_ACTOR_LIST& msg) { wars().updateActorList(msg); }
    void onSCFightBackInfo(const SC_FIGHT_BACK_INFO& msg) {
        const WantedDetail detail{msg.player_id, msg.cur_point, msg.max_point, msg.add_reward_list};
        // An open detail screen is refreshed in place; otherwise the controller opens one.
        if (Game->UI.getOpenUI<WantedDetailView>()) return fireGlobalEvent(Event::WANTED_DETAIL_CHANGE, detail);
        _owner.openWantedDetailView(detail);
    }
    void onSCFightBackAddMoney(const SC_FIGHT_BACK_ADD_MONEY&) {}  // the list tells the same
    // Leads the player to a foe he wants to strike back at. A foe that was found is gone to
    // directly. For one that has moved, the box offers the other position, and only confirming it
    // goes there. From inside the city, the view first moves to x and y, and the box waits in the
    // scene's change queue.
    void onSCRequestFightBack(const SC_REQUEST_FIGHT_BACK& msg) {
        using namespace WarDefine;
        auto& scene = ctrl<SceneController>();
        // Read before anything moves, since going to a tile can take the player out of the city
        // and the steps below depend on where he was.
        const bool wasInCity = scene.isInCity();
        if (!wasInCity || msg.type == FOE_PROTECTED) Game->UI.closeAllDialogOpenUI();
        if (msg.type == FOE_FOUND) return scene.gotoTilePoint({msg.x, msg.y}, true);

        // The position is copied because the button may be pressed long after msg is gone.
        const auto goToOther = [&scene, other = TilePos{msg.other_x, msg.other_y}] { scene.gotoTilePoint(other); };
        const TipsMessage box = msg.type == FOE_PROTECTED
                                    ? TipsMessage{.msg = lang(TEXT_FOE_SAFE), .isShowCancel = false}
                                    : TipsMessage{lang(TEXT_FOE_MOVED), goToOther};
        if (!wasInCity && msg.type != FOE_PROTECTED) return openTipsMessage(box);
        scene.gotoTilePoint({msg.x, msg.y});
        // The box is copied into the lambda, which runs after this handler has returned.
        if (wasInCity) scene.addMissionToChangeQueue([box] { openTipsMessage(box); });
    }

    WarController& _owner;
};

}  // namespace

void WarController::registerSocketHandler() { addSubController<WarReplies>(*this); }

}  // namespace corvanth
