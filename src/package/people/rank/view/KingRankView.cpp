#include "package/people/rank/view/KingRankView.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/events/RankEvents.h"
#include "core/utils/ColorUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/people/rank/RankController.h"
#include "protocol/RankProtocol.h"

namespace corvanth {
namespace {

using namespace RankDefine;

constexpr int TEXT_MY_PLACE = 14808, TEXT_NO_GUILD = 14812, TEXT_NOT_RANKED = 27139;

struct Ranking {
    std::string_view button;
    KING_RANK_TYPE type;
    int title;
};
constexpr Ranking RANKINGS[] = {{"btn_kingScore", KingScore, 14801},   {"btn_killEnemy", KillEnemy, 14802},
                                {"btn_cityLv", CityLv, 14803},         {"btn_kingLv", KingLv, 14804},
                                {"btn_guildScore", GuildScore, 14805}, {"btn_guildWar", GuildWar, 14806}};

}  // namespace

void KingRankView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::Update_RankPanel, &KingRankView::showPlaces);
    addGlobalEventHandler(Event::Update_Rank, &KingRankView::catchUp);
}

void KingRankView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("kingRank_title_pictxt.png");
    for (const Ranking& ranking : RANKINGS) {
        cell(ranking.button).setText("lab_kind", lang(ranking.title));
        bindClick(ranking.button, [type = ranking.type] {
            ctrl<RankController>().openKingRankListView(type < GuildScore ? King : Guild, type % 10);
        });
    }
}

void KingRankView::active() {
    showPlaces({});
    catchUp();
}

void KingRankView::catchUp() { ctrl<RankController>().reqRankPanel(); }

void KingRankView::showPlaces(const SC_RANK_PANEL& panel) {
    const KingData& king = kingData();
    for (const Ranking& ranking : RANKINGS) {
        int place = 0;
        for (const pt_attr& entry : panel.list)
            if (entry.type == ranking.type) place = entry.value;
        const bool isGuilds = ranking.type >= GuildScore, takesPart = !isGuilds || king.getHasGuild();
        const Cell button = cell(ranking.button);
        button.setText("lab_who", !takesPart ? lang(TEXT_NO_GUILD)
                                  : isGuilds ? "[" + king.guild.guildTitle + "]："
                                             : lang(TEXT_MY_PLACE));
        button.setVisible("blab_num", takesPart);
        button.setText("blab_num", place > 0 ? lang(Texts::NTH_PLACE, place) : lang(TEXT_NOT_RANKED),
                       place > 0 ? ColorUtil::ORANGE : ColorUtil::GRAY);
    }
}

}  // namespace corvanth
