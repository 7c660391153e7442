/*
 * Spies on the same lord's city twice: with no earlier report the mail button is not shown, and
 * after the first report that button leads to the mail about him.
 */
#include "server/features/realm/PlayerCity.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {
namespace {

struct MailSpyJourney : PlayedMarches {};

TEST_F(MailSpyJourney, TheLastReportOnALordIsOfferedBeforeSpyingAgain) {
    gm("city 10");
    enterWorld();
    const TilePos foe = cityOf(lord("孔融")).tile;
    tapTile(foe);
    choose(INVESTIGAT);
    EXPECT_FALSE(shows("FightSpyView", "btn_mail"));
    tap("FightSpyView", "btn_ok");
    finishLeg();
    EXPECT_EQ(text("BattleResultView", "rlab_text"), "你侦察了孔融的城池");
    finishLeg();
    // The result page closes by itself; the second tap on the tile has to wait for that.
    until([this] { return !isOpen("BattleResultView"); });

    tapTile(foe);
    choose(INVESTIGAT);
    tap("FightSpyView", "btn_mail");
    run(0.3f);
    EXPECT_EQ(text(row("EmailSpyView", "lv1", 0), "lab_name"), "孔融");
}

}  // namespace
}  // namespace corvanth
