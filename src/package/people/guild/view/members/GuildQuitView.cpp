#include "package/people/guild/view/members/GuildQuitView.h"

#include "core/mvc/FixedTexts.h"
#include "package/common/global/model/KingData.h"
#include "package/people/guild/GuildController.h"

namespace corvanth {
namespace {

constexpr int TEXT_LEAVE = 25102, TEXT_SURE = 25103;

}  // namespace

void GuildQuitView::active() {
    setTexts(*this, {{"lab_titleName", TEXT_LEAVE},
                     {"lab1", 25104},
                     {"lab2", 25111},
                     {"btn_cancel", 25112},
                     {"btn_guildQuit", TEXT_LEAVE}});
    setText("rlab1", lang(TEXT_SURE, kingData().guild.guildName));
    showForm(GuildDefine::FIRST_QUIT_REASON, [](const std::string& advice, const std::vector<int>& reasons) {
        ctrl<GuildController>().reqGuildQuit(advice, reasons);
    });
}

}  // namespace corvanth
