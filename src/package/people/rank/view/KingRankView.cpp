/*
 * Shows the player's place in six rankings, each button leading to the full list. RANKINGS ties a
 * button to its type and title, and both initUI and showPlaces run over it. Places are not stored:
 * catchUp asks for them on opening and whenever ranks or the player's guild change, and showPlaces
 * draws the answer.
 */
#include "package/people/rank/view/KingRankView.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/events/GuildEvents.h"
#include "core/events/RankEvents.h"
#include "core/utils/ColorUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/people/rank/RankController.h"
#include "protocol/RankProtocol.h"

namespace corvanth {
namespace {

using namespace RankDefine;

constexpr int TEXT_KILLED = 14802, TEXT_CITY_LEVEL = 14803, TEXT_KING_LEVEL = 14804, TEXT_GUILD_KILLED = 14806;
constexpr int TEXT_NO_GUILD = 14812;

struct Ranking {
    std::string_view button;
    KING_RANK_TYPE type;
    int title;
};
// Types below GuildScore are rankings of kings, the others of alliances. initUI and showPlaces
// both divide them there, so a new type must fall on the right side.
constexpr Ranking RANKINGS[] = {{"btn_kingScore", KingScore, Texts::FIRST_KING_RANKING},
                                {"btn_killEnemy", KillEnemy, TEXT_KILLED},
                                {"btn_cityLv", CityLv, TEXT_CITY_LEVEL},
                                {"btn_kingLv", KingLv, TEXT_KING_LEVEL},
                                {"btn_guildScore", GuildScore, Texts::FIRST_GUILD_RANKING},
                                {"btn_guildWar", GuildWar, TEXT_GUILD_KILLED}};

}  // namespace

void KingRankView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::Update_RankPanel, &KingRankView::showPlaces);
    addGlobalEventHandler(Event::Update_Rank, &KingRankView::catchUp);
    addGlobalEventHandler(Event::UpdateGuildTitle, &KingRankView::catchUp);
    addGlobalEventHandler(Event::GuildJoinSuccess, &KingRankView::catchUp);
    addGlobalEventHandler(Event::GuildQuitSuccess, &KingRankView::catchUp);
}

void KingRankView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("kingRank_title_pictxt.png");
    for (const Ranking& ranking : RANKINGS) {
        cell(ranking.button).setText("lab_kind", lang(ranking.title));
        bindClick(ranking.button, [type = ranking.type] {
            // The last digit of the type is the tab, counted from 1: a type ending in 2 opens the
            // second tab.
            ctrl<RankController>().openKingRankListView(type < GuildScore ? King : Guild, type % 10);
        });
    }
}

void KingRankView::active() {
    // An empty panel sets the labels, but it also writes "not ranked" everywhere. The next line
    // wipes that, so the order matters.
    showPlaces({});
    for (const Ranking& ranking : RANKINGS) cell(ranking.button).setText("blab_num", "");  // until the answer
    catchUp();
}

void KingRankView::catchUp() { ctrl<RankController>().reqRankPanel(); }

void KingRankView::showPlaces(const SC_RANK_PANEL& panel) {
    const KingData& king = kingData();
    for (const Ranking& ranking : RANKINGS) {
        // Stays 0 if the panel has no entry for this ranking, which then reads as not ranked. If a
        // type came twice, the later entry would count.
        int place = 0;
        for (const pt_attr& entry : panel.list)
            if (entry.type == ranking.type) place = entry.value;
        // A king ranking concerns every player, an alliance ranking only those with a guild.
        // Without one, btn_guildWar shows the no-guild text and hides its number.
        const bool isGuilds = ranking.type >= GuildScore, takesPart = !isGuilds || king.getHasGuild();
        const Cell button = cell(ranking.button);
        button.setText("lab_who", !takesPart ? lang(TEXT_NO_GUILD)
                                  : isGuilds ? "[" + king.guild.guildTitle + "]："
                                             : lang(Texts::MY_PLACE));
        button.setVisible("blab_num", takesPart);
        button.setText("blab_num", place > 0 ? std::to_string(place) : lang(Texts::NOT_RANKED),
                       place > 0 ? ColorUtil::ORANGE : ColorUtil::GRAY);
    }
}

}  // namespace corvanth
