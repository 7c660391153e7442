#include "package/people/guild/view/science/GuildScienceView.h"

#include "config/Sounds.h"
#include "config/Texts.h"
#include "config/defines/GameDefine.h"
#include "core/events/GuildEvents.h"
#include "core/managers/Audio.h"
#include "core/utils/ColorUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"
#include "package/people/guild/widgets/GuildWidgets.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int RECOMMENDED = 0;  // stands like a rank before the first
constexpr int TEXT_RECOMMENDED = 27062, TEXT_SCIENCES = 27063, TEXT_LOCKED = 27064;
constexpr int TEXT_RANK = 27076, TEXT_OPENS_AT = 27083;

const GuildScienceVo& scienceOf(int id) { return *model<GuildModel>().getGuildScienceVoById(id); }
const GuildScienceVo& firstOf(int rank) {
    return scienceOf(model<GuildModel>().getGuildScienceRanks().at(rank).front());
}

void showState(Cell row, const GuildScienceVo& science) {
    const GuildModel& guild = model<GuildModel>();
    const bool isTop = science.getIsMaxLv(), runs = !isTop && science.getId() == guild.getGuildScienceResearchId();
    row.setVisible("lab_full", isTop);
    row.setVisible("wt_progress", runs);
    row.setVisible("wt_stars", !runs);
    row.setVisible("btn_study", !isTop && !runs && science.getIsFullExp() &&
                                    guild.getSelfIsAccess(GuildDefine::ACCESS_GUILD_STUDY_SCIENCE));
    showScienceStars(row, science);
    if (runs)
        row.countdown("lab_time", guild.getGuildScienceEndTime(),
                      {.bar = "pb_research", .total = science.getCfg().time, .barEmpties = true});
}

void showScience(Cell row, int id, bool isRecommendedGroup) {
    const GuildScienceVo& science = scienceOf(id);
    const bool isLocked = science.getIsLock();
    const nx::ColourValue color = isLocked ? ColorUtil::GRAY : ColorUtil::WHITE;
    row.setImage("btn_science", isRecommendedGroup ? "com_dialog_opacity_bg_6.png" : "kit/row");
    row.setGray("btn_science", isLocked);
    showScienceIcon(row, science);
    row.setText("lab_name", science.getName(), color);
    row.setText("lab_level", lang(Texts::SCIENCE_LEVEL) + std::to_string(science.getLv()), color);
    showState(row, science);
    row.bindClick("btn_study", [id] { ctrl<GuildController>().research(id); });
    row.bindClick("btn_science", [id, isLocked] {
        isLocked ? showTips(lang(TEXT_LOCKED)) : ctrl<GuildController>().openGuildDonateView(id);
    });
}

}  // namespace

void GuildScienceView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateGuildScience, &GuildScienceView::refresh);
    addGlobalEventHandler(Event::UpdateGuildMember, &GuildScienceView::refresh);  // his own rights are among it
    addGlobalEventHandler(Event::GuildScienceIntegralUpdate, &GuildScienceView::showScore);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildScienceView::closeUI);
}

void GuildScienceView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("guildScience_title.png");
    bindClick("btn_tip", [] { ctrl<GuildController>().openGuildScoreTipInfoView(); });
}

void GuildScienceView::active() {
    showScore();
    refresh();
}

void GuildScienceView::showScore() { setText("lab_score", kingData().guild.guildIntegral); }

void GuildScienceView::refresh() {
    std::vector<ListRow> rows;
    const auto addGroup = [&](int rank, const std::vector<int>& ids) {
        rows.push_back({"wt_title", [this, rank](Cell c) { showTitle(c.cell("btn_title"), rank); }});
        if (_folded.contains(rank)) return;
        for (const int id : ids)
            rows.push_back({"wt_science", [=](Cell c) { showScience(c, id, rank == RECOMMENDED); }});
    };
    addGroup(RECOMMENDED, model<GuildModel>().getGuildScienceRecommends());
    for (const auto& [rank, ids] : model<GuildModel>().getGuildScienceRanks()) {
        const bool isLocked = firstOf(rank).getIsLock();
        if (isLocked && !std::exchange(_hasFoldedALockedOne, true)) _folded.insert(rank);
        addGroup(rank, ids);
        if (isLocked) break;
    }
    showRows(*this, "lv1", rows);
}

void GuildScienceView::showTitle(Cell title, int rank) {
    const bool isRank = rank != RECOMMENDED, isLocked = isRank && firstOf(rank).getIsLock();
    static_cast<nx::Picturebox&>(title.root()).setImage(isRank ? "kit/row-blue" : "kit/row-red");
    title.setText("lab_title", lang(isRank ? TEXT_SCIENCES : TEXT_RECOMMENDED),
                  isLocked ? ColorUtil::GRAY : ColorUtil::ORANGE);
    title.setText("lab_rank", isRank ? std::to_string(rank) + lang(TEXT_RANK) : "",
                  isLocked ? ColorUtil::GRAY : ColorUtil::ORANGE);
    title.setTextOrHide("lab_lock", isLocked ? lang(TEXT_OPENS_AT, firstOf(rank).getCfg().point,
                                                    model<GuildModel>().getGuildScienceAllLv())
                                             : Markup());
    title.setVisible("img_lock", isRank);
    title.setImage("img_lock", isLocked ? "com_gold_lock.png" : "com_gold_unlock.png");
    title.setGray("img_lock", !isLocked);
    showFold(title, !_folded.contains(rank));
    title.bindClick([this, rank] {
        if (!_folded.erase(rank)) _folded.insert(rank);
        refresh();
    });
    Audio::setBtnAudioId(&title.root(), Sounds::TAB);
}

}  // namespace corvanth
