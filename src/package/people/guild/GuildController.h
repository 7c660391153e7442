// The door to everything about alliances: their screens, their requests (GuildRequests.h) and the server's replies.
//
//     ctrl<GuildController>().clickedMainGuildBtn();  // the hall, or the way into an alliance
//     ctrl<GuildController>().openGuildInfoView(guild);
#pragma once

#include <functional>

#include "core/managers/OwnedTimer.h"
#include "package/people/guild/GuildRequests.h"
#include "package/people/guild/model/GuildModel.h"

namespace corvanth {

struct GuildHelpRequest;
struct GuildVo;

enum class GuildListMode { Join = 1, Browse };
using LabelsChosen = std::function<void(std::vector<int>)>;

class GuildController : public ControllerOf<GuildModel>, public GuildRequests {
public:
    void disconnect() override;
    void backLogin() override;

    void clickedMainGuildBtn();
    void applyTo(const GuildVo& guild) const;  // unless it is full
    void guildQuit() const;
    void guildMemberOperationCallBack(int access, const GuildMemberVo& member) const;
    void replaceGuildMaster(Id64 master) const;
    void cencelGuildMemberAppoint(Id64 player) const;
    void guildMasterMaskOver(Id64 player) const;
    void placeGuildBuildHander(int building) const;
    void research(int science) const;  // unless one runs

    // What the badges count
    int isShowMainGuildBtnRed() const;
    int isShowGuildMemberBtnRed() const;
    int isShowGuildDonateBtnRed() const;

    // The screens (GuildControllerScreens.cpp)
    void openGuildView() const;
    void closeGuildView() const;
    void openGuildManagerView() const;
    void openGuildStetingManagerView() const;
    void openGuildCreateTipsVliew() const;
    void openGuildCreateView() const;
    void closeGuildCreateView() const;
    void openGuildCreateSuccessView(std::function<void()> callBack) const;
    void openGuildSelectLabelView(const std::vector<int>& chosen, LabelsChosen callBack) const;
    void openGuildListView(GuildListMode mode = GuildListMode::Join) const;
    void closeGuildListView() const;
    void openGuildInfoView(Id64 guild) const;
    void openGuildQuitView() const;
    void openGuildAddTipsView(const GuildVo& guild) const;
    void closeGuildAddTipsView() const;
    void openGuildMemberListView(bool isGuide = false);
    nx::Widget* getGuideGuildMemberItemUI() const;  // the card of that list that the guide points at, if any
    void openGuildOtherMemberListView(Id64 guild) const;
    void openGuildMemberOperationView(Id64 guild, const GuildMemberVo& member) const;
    void openGuildChangeClassView(const GuildMemberVo& member) const;
    void openGuildAppointView(int position) const;
    void closeGuildAppointView() const;
    void openGuildDeteleMemberView(Id64 player) const;
    void openGuildInvitationView() const;
    void openGuildAccessView() const;
    void openGuildMemberAdditionView() const;
    void openGuildScienceView() const;
    void openGuildDonateView(int science) const;
    void openGuildScienceInfo(int science) const;
    void openGuildScoreTipInfoView() const;
    void openGuildManorView() const;
    void openMsgView(Id64 guild) const;

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;  // GuildReplies.cpp

private:
    friend class GuildReplies;

    void offerGuilds();
    void onJoined();
    void welcome();
    void onQuit();
    void onEnterGame();
    void askForBuildings();
    void onOpenGuildHelp();
    void onAskGuildHelp(const GuildHelpRequest& request);
    void onHelpWholeGuild() { reqHelpAll(); }

    // A player without an alliance is shown one: at a certain level, or after a while back in his city.
    void onMapChange(int sceneType);
    void onCityLevel();
    void askForRecommendation();
    void recommendFrom(const SC_GUILD_LIST& list);

    // Once each while the game runs, whoever logs in
    bool _isClickedMainGuildBtn = false;  // the prompt to found one has been shown
    bool _isChangeMap = false;            // the change of scenes has had its chance

    bool _isShowGuildAddTips = false;  // the list for a recommendation is awaited
    bool _isInWorld = false;
    bool _isWelcomeDue = false;
    OwnedTimer _recommendTimer;
};

}  // namespace corvanth
