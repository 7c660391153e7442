// What the server says about alliances goes to the models, or as an event to the screens.
#include "core/events/GuildEvents.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/kingequip/KingEquipController.h"
#include "package/land/scene/SceneController.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guildprecious/model/GuildPreciousModel.h"
#include "package/people/guildshop/model/GuildShopModel.h"

namespace corvanth {
namespace {

// These must be compile-time constants, because onSuccess takes its text id as a template
// argument.
constexpr int TEXT_LEFT = 25101, TEXT_OFFICE_SOUGHT = 25130, TEXT_CLASS_CHANGED = 25131, TEXT_INVITED = 25132;
constexpr int TEXT_APPOINTED = 25133, TEXT_EXPELLED = 25134, TEXT_CLASS_UNCHANGED = 25135, TEXT_HANDED_OVER = 25249;
constexpr int TEXT_REPLACED = 27185, TEXT_MEMBER_IN_RALLY = 28072;

}  // namespace

// Receives the server's messages for GuildController and keeps no state of its own beyond the
// reference to it. It is a friend of the controller, since it has to reach private methods such as
// recommendFrom().
class GuildReplies : public BaseSubController {
public:
    explicit GuildReplies(GuildController& owner) : _owner(owner) {}

    void init() override {
        // These five replies are received and dropped: no tip, no event and no change to a model,
        // whatever their result says.
        listen(&GuildReplies::ignore<SC_GUILD_CREATE>);
        listen(&GuildReplies::ignore<SC_GUILD_APPLY_DISPOSE>);
        listen(&GuildReplies::ignore<SC_GUILD_INVITATION_DISPOSE>);
        listen(&GuildReplies::ignore<SC_SETTING_GUILD_ACCESS>);
        listen(&GuildReplies::ignore<SC_RECOVER_DONATE_FULL>);
        // For replies where success needs a tip and nothing more. A failure passes silently here.
        listen(&GuildReplies::onSuccess<SC_GUILD_QUIT, TEXT_LEFT>);
        listen(&GuildReplies::onSuccess<SC_POSITION_APPLY, TEXT_OFFICE_SOUGHT>);
        listen(&GuildReplies::onSuccess<SC_MASTER_MAKE_OVER, TEXT_HANDED_OVER>);
        listen(&GuildReplies::onSuccess<SC_MASTER_REPLACE, TEXT_REPLACED>);

        listen(&GuildReplies::onSCSelfGuildData);
        listen(&GuildReplies::onSCUpdateGuildAsset);
        listen(&GuildReplies::onSCGuildList);
        listen(&GuildReplies::onSCGuildInfo);
        listen(&GuildReplies::onSCGuildApply);
        listen(&GuildReplies::onSCGuildInvitationList);
        listen(&GuildReplies::onSCMemberInvite);

        listen(&GuildReplies::onSCMemberList);
        listen(&GuildReplies::onSCClassList);
        listen(&GuildReplies::onSCUpdateMemberList);
        listen(&GuildReplies::onSCMemberListInfo);
        listen(&GuildReplies::onSCPositionApplyList);
        listen(&GuildReplies::onSCGuildAccess);
        listen(&GuildReplies::onSCMemberDelete);
        listen(&GuildReplies::onSCMemberPosition);
        listen(&GuildReplies::onSCMemberClass);

        listen(&GuildReplies::onSCGuildAllMsgList);
        listen(&GuildReplies::onSCUpdateGuildAllMsg);
        listen(&GuildReplies::onSCGuildDynamic);
        listen(&GuildReplies::onSCHelpSampleInfo);
        listen(&GuildReplies::onSCHelpInfoList);
        listen(&GuildReplies::onSCGuildScienceInfo);
        listen(&GuildReplies::onSCResearchScience);
        listen(&GuildReplies::onSCScienceDonate);
        listen(&GuildReplies::onSCUpdateScienceDonate);
        listen(&GuildReplies::onSCRequestGuildAttr);

        listen(&GuildReplies::onSCGuildMovecityPos);
        listen(&GuildReplies::onSCGuildMemberPos);
        listen(&GuildReplies::onSCGuildFortressList);
        listen(&GuildReplies::onSCGuildBuildListGet);
        listen(&GuildReplies::onSCGuildBuildListRemove);
        listen(&GuildReplies::onSCRequestStorePanel);
        listen(&GuildReplies::onSCGuildPreciousInfo);
        listen(&GuildReplies::onSCRefreshPreciousList);
        listen(&GuildReplies::onSCOpenPrecious);
        listen(&GuildReplies::onSCUpdatePreciousList);
        listen(&GuildReplies::onSCGuildShopInfo);
        listen(&GuildReplies::onSCUpdateShopInfo);
        listen(&GuildReplies::onSCRecordInfo);
    }

private:
    // The message type is deduced from the handler's parameter, so adding a reply takes one
    // handler and one line in init(), with no type to keep in step.
    template <class M>
    void listen(void (GuildReplies::*handler)(const M&)) {
        gameNetwork().listen(this, handler);
    }
    template <class M>
    void ignore(const M&) {}
    // With the text as a template argument, every pairing becomes a member function of the plain
    // form that listen() expects. onSuccess<SC_GUILD_QUIT, TEXT_LEFT>, for one, shows text 25101
    // if the result is SUCCESS.
    template <class M, int TEXT>
    void onSuccess(const M& msg) {
        if (msg.res == SUCCESS) showTips(lang(TEXT));
    }
    GuildModel& guild() const { return _owner.getModel(); }

    // Alliances

    void onSCSelfGuildData(const SC_SELF_GUILD_DATA& msg) { kingData().updateSelfGuildData(msg.guild_data); }
    void onSCUpdateGuildAsset(const SC_UPDATE_GUILD_ASSET& msg) { kingData().updateGuildMoney(msg.guild_integral); }
    // Every list goes both ways: to the screens as an event, then to recommendFrom(), which
    // returns at once unless a recommendation is awaited.
    void onSCGuildList(const SC_GUILD_LIST& msg) {
        fireGlobalEvent(Event::UpdateGuildList, msg);
        _owner.recommendFrom(msg);
    }
    void onSCGuildInfo(const SC_GUILD_INFO& msg) {
        // An id of zero means there is no such alliance; screens are told of an error and do not
        // get an empty record.
        if (!msg.guild_info.id) return fireGlobalEvent(Event::GuildInfoError);
        fireGlobalEvent(Event::UpdateGuildInfo, msg.guild_info);
    }
    // APPLIED and FAILED are the two results acted on; any other is passed over without an event.
    // A failure also closes the recommendation, whose alliance can evidently not be joined that
    // way.
    void onSCGuildApply(const SC_GUILD_APPLY& msg) {
        if (msg.res == GuildDefine::APPLY_RESULT::APPLIED) fireGlobalEvent(Event::GuildApplySuccess, msg.id);
        if (msg.res != GuildDefine::APPLY_RESULT::FAILED) return;
        fireGlobalEvent(Event::GuildInfoError);
        _owner.closeGuildAddTipsView();
    }
    void onSCGuildInvitationList(const SC_GUILD_INVITATION_LIST& msg) {
        fireGlobalEvent(Event::UpdateGuildInvitationList, msg);
    }
    void onSCMemberInvite(const SC_MEMBER_INVITE& msg) {
        // The id comes from the controller, not from the message, and is taken before the result
        // is checked. If a failure left it behind, a later reply could be put down to the wrong
        // player.
        const Id64 player = _owner.takeInvited();
        if (msg.res != SUCCESS) return;
        // Recorded before the event, so a screen that redraws on it already finds the player among
        // the invited. onQuit() empties this set.
        guild().invited.insert(player);
        showTips(lang(TEXT_INVITED));
        fireGlobalEvent(Event::GuildInvitationSuccess, player);
    }

    // Members

    void onSCMemberList(const SC_MEMBER_LIST& msg) { guild().initGuildMemberList(msg.member_list); }
    void onSCClassList(const SC_CLASS_LIST& msg) { guild().updateGuildMemberClass(msg.class_list); }
    void onSCUpdateMemberList(const SC_UPDATE_MEMBER_LIST& msg) { guild().updateGuildMemberList(msg); }
    // Members of another alliance go through a method of their own, apart from the player's own
    // list.
    void onSCMemberListInfo(const SC_MEMBER_LIST_INFO& msg) { guild().updateOtherGuildMemberList(msg); }
    void onSCPositionApplyList(const SC_POSITION_APPLY_LIST& msg) { guild().updatePositionApplyList(msg); }
    void onSCGuildAccess(const SC_GUILD_ACCESS& msg) { guild().updateGuildClassAccessList(msg.access_list); }
    // Just reports the result; the member is not taken out of the model here. A member in a rally
    // gets a message box, and other failures show nothing.
    void onSCMemberDelete(const SC_MEMBER_DELETE& msg) {
        if (msg.res == SUCCESS) showTips(lang(TEXT_EXPELLED));
        if (msg.res == GuildDefine::MEMBER_IS_IN_RALLY) openTipsMessage({lang(TEXT_MEMBER_IN_RALLY)});
    }
    void onSCMemberPosition(const SC_MEMBER_POSITION& msg) {
        if (msg.res != SUCCESS) return;
        showTips(lang(TEXT_APPOINTED));
        // Closed on success alone, so after a refusal the player can choose again.
        _owner.closeGuildAppointView();
    }
    // Tells the player how it went and leaves the member's class in the model as it is. Results
    // other than these two show nothing.
    void onSCMemberClass(const SC_MEMBER_CLASS& msg) {
        if (msg.res == SUCCESS) showTips(lang(TEXT_CLASS_CHANGED));
        if (msg.res == FAILURE) showTips(lang(TEXT_CLASS_UNCHANGED));
    }

    // Board, news, help and sciences

    void onSCGuildAllMsgList(const SC_GUILD_ALL_MSG_LIST& msg) {
        guild().addAllMsgList(msg.msg_list);
        // One event with the newest message stands for the whole batch. The test is needed because
        // back() on an empty list is undefined.
        if (!msg.msg_list.empty()) fireGlobalEvent(Event::UpdateGuildAllMsg, msg.msg_list.back());
    }
    void onSCUpdateGuildAllMsg(const SC_UPDATE_GUILD_ALL_MSG& msg) {
        // Wraps the single message as a list of length one, so it takes the same way into the
        // model as a batch. The pointer refers to the message being handled and must not be kept
        // beyond this call.
        guild().addAllMsgList({&msg.msg, 1});
        fireGlobalEvent(Event::UpdateGuildAllMsg, msg.msg);
    }
    void onSCGuildDynamic(const SC_GUILD_DYNAMIC& msg) { guild().addDynamics(msg.dynamic_list); }
    // The wire carries a number; 1 alone counts as a refresh.
    void onSCHelpSampleInfo(const SC_HELP_SAMPLE_INFO& msg) { guild().updateHelpSampleInfo(msg.num, msg.refresh == 1); }
    void onSCHelpInfoList(const SC_HELP_INFO_LIST& msg) { guild().updateHelpList(msg.help_list); }
    void onSCGuildScienceInfo(const SC_GUILD_SCIENCE_INFO& msg) { guild().parseGuildScienceServerData(msg); }
    void onSCResearchScience(const SC_RESEARCH_GUILD_SCIENCE& msg) { guild().parseOnResearchScience(msg); }
    // Passes on how the donation turned out, for the screens to show. The science's new figures
    // are applied separately, in onSCUpdateScienceDonate().
    void onSCScienceDonate(const SC_SCIENCE_DONATE& msg) {
        if (msg.res == SUCCESS) fireGlobalEvent(Event::GuildScienceCrit, msg.crit);
    }
    void onSCUpdateScienceDonate(const SC_UPDATE_SCIENCE_DONATE& msg) {
        guild().updateGuildScienceData(msg.science_list);
    }
    void onSCRequestGuildAttr(const SC_REQUEST_GUILD_ATTR& msg) {
        // The answer opens a screen directly, and it is one that belongs to the king's equipment,
        // so changes to that view affect this reply too.
        ctrl<KingEquipController>().openAttrTipsView(msg.attr_list);
    }

    // Territory, treasures and shop

    void onSCGuildMovecityPos(const SC_GUILD_MOVECITY_POS& msg) {
        // The spot is chosen by the server, so the move on the map starts here and not when the
        // player taps the link.
        ctrl<SceneController>().moveToTitleSet({msg.x, msg.y});
    }
    // A static function, hence no _owner: the positions do not pass through the GuildModel on
    // their way.
    void onSCGuildMemberPos(const SC_GUILD_MEMBER_POS& msg) { GuildController::takeMemberPositions(msg.pos_list); }
    void onSCGuildFortressList(const SC_GUILD_FORTRESS_LIST& msg) {
        fireGlobalEvent(Event::UpdateGuildFortressName, msg);
    }
    void onSCGuildBuildListGet(const SC_GUILD_BUILD_LIST_GET& msg) {
        // The event goes out before the model is filled, the other way round from the message
        // board. A listener has to read the buildings from the message, as the model does not hold
        // them yet.
        fireGlobalEvent(Event::UpdateGuildManorBuildList, msg);
        guild().parseBuildList(msg.build_list);
    }
    void onSCGuildBuildListRemove(const SC_GUILD_BUILD_LIST_REMOVE& msg) {
        // Removes the buildings one at a time, and an empty list does nothing. No event is fired
        // from here.
        for (const int building : msg.ids) guild().deleteBuildList(building);
    }
    void onSCRequestStorePanel(const SC_REQUEST_STORE_PANEL& msg) {
        fireGlobalEvent(Event::UpdateRequestStorePanel, msg);
    }
    void onSCGuildPreciousInfo(const SC_GUILD_PRECIOUS_INFO& msg) {
        model<GuildPreciousModel>().initGuildPreciousInfo(msg);
    }
    void onSCRefreshPreciousList(const SC_REFRESH_PRECIOUS_LIST& msg) {
        model<GuildPreciousModel>().setAutoRefreshPreciousCount(msg.refresh_count, msg.refresh_end_time);
    }
    void onSCOpenPrecious(const SC_OPEN_PRECIOUS& msg) {
        // The count and the time of the next free opening are taken over on success alone; after a
        // failure the model keeps its old values.
        if (msg.res == SUCCESS) model<GuildPreciousModel>().updateOpenPrecious(msg.type, msg.count, msg.free_open_time);
    }
    void onSCUpdatePreciousList(const SC_UPDATE_PRECIOUS_LIST& msg) {
        model<GuildPreciousModel>().updateGuildPreciousList(msg);
    }
    void onSCGuildShopInfo(const SC_GUILD_SHOP_INFO& msg) {
        model<GuildShopModel>().initGuildShopDataList(msg.item_list);
    }
    void onSCUpdateShopInfo(const SC_UPDATE_SHOP_INFO& msg) {
        model<GuildShopModel>().updateGuildShopList(msg.item_list);
    }
    // Handed to the screens and stored nowhere here, so a screen that opens later has to ask for
    // the records again.
    void onSCRecordInfo(const SC_RECORD_INFO& msg) { fireGlobalEvent(Event::UpdateBuyRecordList, msg); }

    // Refers to the controller that creates this object, which must outlive it.
    GuildController& _owner;
};

// Defined in this place because GuildReplies is declared nowhere else. The controller passes
// itself as the owner.
void GuildController::registerSocketHandler() { addSubController<GuildReplies>(*this); }

}  // namespace corvanth
