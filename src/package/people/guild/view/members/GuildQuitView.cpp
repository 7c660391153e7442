#include "package/people/guild/view/members/GuildQuitView.h"

#include "package/common/global/model/KingData.h"
#include "package/people/guild/GuildController.h"

namespace corvanth {
namespace {

constexpr int TEXT_SURE = 25103;

}  // namespace

void GuildQuitView::active() {
    setText("rlab1", lang(TEXT_SURE, kingData().guild.guildName));
    showForm(GuildDefine::FIRST_QUIT_REASON, [](const std::string& advice, const std::vector<int>& reasons) {
        ctrl<GuildController>().reqGuildQuit(advice, reasons);
    });
}

}  // namespace corvanth
