#include "package/people/guild/view/settings/GuildManagerView.h"

#include "core/events/GuildEvents.h"
#include "package/common/global/model/KingData.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

constexpr int TEXT_SETTINGS = 25119, TEXT_LABELS = 25120, TEXT_OTHERS = 25122, TEXT_OWN = 25123;
constexpr int TEXT_INVITE = 25124, TEXT_DISBAND = 25125, TEXT_LEAVE = 25126;

struct Entry {
    int caption;
    std::string_view icon;
    bool isShown;
    void (*open)(GuildController&);
};

void chooseLabels(GuildController& guild) {
    guild.openGuildSelectLabelView(kingData().guild.guildLabel,
                                   [&guild](const std::vector<int>& labels) { guild.reqSettingGuildLabel(labels); });
}

std::vector<Entry> entries() {
    const GuildModel& own = model<GuildModel>();
    std::vector<Entry> all = {
        {TEXT_SETTINGS, "guild_manager_settings.png", own.getIsAccessGuildSetting(),
         [](GuildController& guild) { guild.openGuildStetingManagerView(); }},
        {TEXT_LABELS, "guild_manager_labels.png", own.getSelfIsAccess(ACCESS_GUILD_LABEL_SETTING), chooseLabels},
        {TEXT_OTHERS, "guild_manager_others.png", true,
         [](GuildController& guild) { guild.openGuildListView(GuildListMode::Browse); }},
        {TEXT_OWN, "guild_manager_own.png", true,
         [](GuildController& guild) { guild.openGuildInfoView(kingData().guildId); }},
        {TEXT_INVITE, "guildMemberOperationIcon9.png", own.getSelfIsAccess(ACCESS_GUILD_INVITATION),
         [](GuildController& guild) { guild.openGuildInvitationView(); }},
        {own.getGuildHaveOtherMember() ? TEXT_LEAVE : TEXT_DISBAND, "guildMemberOperationIcon7.png", true,
         [](GuildController& guild) { guild.guildQuit(); }}};
    std::erase_if(all, [](const Entry& entry) { return !entry.isShown; });
    return all;
}

}  // namespace

void GuildManagerView::active() {
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildManagerView::closeUI);
    addGlobalEventHandler(Event::UpdateGuildMember, &GuildManagerView::showEntries);
    bindClick("btn_close", &GuildManagerView::closeUI);
    showEntries();
}

void GuildManagerView::showEntries() {
    showList("wt_entries", entries(), [this](Cell c, const Entry& entry) {
        c.setImage("img_icon", entry.icon);
        c.setText("lab_entry", lang(entry.caption));
        c.bindClick([this, open = entry.open] {
            closeUI();
            open(ctrl<GuildController>());
        });
    });
}

}  // namespace corvanth
