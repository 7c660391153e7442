#include "package/people/guild/view/science/GuildMemberAdditionView.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/GuildEvents.h"
#include "core/utils/BonusText.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_NEEDS = 25246, TEXT_IN_FORCE = 25247;

std::string valueOf(const GuildEffect& effect) {
    if (effect.parm_type != GuildEffect::PERCENT) return std::to_string(effect.value);
    return twoDecimalPercent(effect.value / 100.0);
}

void showPosition(Cell screen, const GuildRankAttrRow& row) {
    const std::string position = std::to_string(row.key);
    const Cell panel = screen.cell("wt_pos" + position);
    const bool isInForce = model<GuildModel>().getLowestRankLv() >= row.condition;
    screen.setImage("wt_pos" + position,
                    PathUtil::getJpgPath("guild_addition_pos_" + (isInForce ? position : "fasle")));
    panel.setImage("img_name", "guild_addition_pos_name_" + position + ".png");
    panel.get<nx::Picturebox>("img_name").sizeToImage();
    panel.setText("lab_state", isInForce ? lang(TEXT_IN_FORCE) : lang(TEXT_NEEDS, row.condition),
                  isInForce ? ColorUtil::GREEN : ColorUtil::GRAY);
    panel.get<nx::Label>("lab_state").setFontSize(isInForce ? 24 : 22);
    panel.showList("wt_effects", row.effect, [](Cell line, const GuildEffect& effect) {
        line.setText("lab_effect", lang(effect.des) + " " + valueOf(effect));
    });
}

}  // namespace

void GuildMemberAdditionView::active() {
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildMemberAdditionView::closeUI);
    addGlobalEventHandler(Event::UpdateGuildScience, &GuildMemberAdditionView::refresh);
    setTitle("com_titleName_guildaddtition_pictxt.png");
    bindClick("btn_go", [] { ctrl<GuildController>().openGuildScienceView(); });
    refresh();
}

void GuildMemberAdditionView::refresh() {
    for (const GuildRankAttrRow& row : Game->Config.getConfig<GuildRankAttrRow>()) showPosition(*this, row);
    showList("lv1", model<GuildModel>().getHaveStudyGuildSciences(),
             [](Cell row, const GuildScienceVo* science, int index) {
                 row.setVisible("img_mark", index % 2 == 1);
                 row.setImage("img_icon", science->getIcon());
                 row.setText("lab_des", science->getDes());
                 row.setText("lab_value", lang(Texts::PLUS) + science->getEffValue());
             });
}

}  // namespace corvanth
