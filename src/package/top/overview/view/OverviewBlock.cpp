/*
 * Gathers the state of builders, army, research, marches, dock, guild and recruiting into plain
 * rows that a view can draw. getOverviewBlocks() calls one helper per kind of row, and these read
 * the models afresh and keep nothing between calls. A row starts with the face GO, and
 * withStatus() turns it into one that reports a state, with times if work is running. The go and
 * get callbacks are stored in the row and run later, so they capture plain values and no pointers
 * into the models.
 */
#include "package/top/overview/view/OverviewBlock.h"

#include "config/ConfigManager.h"
#include "config/Numbers.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "config/defines/ArmyDefine.h"
#include "core/GameMode.h"
#include "core/events/GuildEvents.h"
#include "core/events/SessionEvents.h"
#include "core/events/TaskEvents.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/recruit/RecruitController.h"
#include "package/goods/vip/VipController.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guildprecious/GuildPreciousController.h"
#include "package/wars/mapmenus/widgets/MapTexts.h"
#include "package/wars/mapmenus/widgets/MarchStatus.h"

namespace corvanth {
namespace {

using Row = OverviewRow;
using Rows = std::vector<Row>;

constexpr int TEXT_BUILDING = 76001, TEXT_ARMY = 76002, TEXT_RESEARCH = 76005, TEXT_MARCHES = 76006,
              TEXT_HARBOUR = 76007, TEXT_GUILD = 76009, TEXT_RECRUITING = 76015;
constexpr int TEXT_UPGRADING = 26204, TEXT_TRAINING = 76003, TEXT_NOT_BUILT = 76004, TEXT_DOCK = 76008,
              TEXT_UNDER_WAY = 27070;
constexpr int TEXT_DONATION = 76010, TEXT_TREASURE = 76011, TEXT_HELP = 76012, TEXT_TREASURE_WAITS = 76016,
              TEXT_TIMES_LEFT = 76017, TEXT_HERO_DRAWS = 17006, TEXT_SKILL_DRAWS = 17007;

// The values are the numbers in the picture names, so the order matters: the second builder is 1
// and the first is 2. Army rows don't use this list but pass the building type as their number.
enum Icon { SECOND_BUILDER = 1, FIRST_BUILDER, RESEARCH, MARCH, DOCK, DONATION, TREASURE, HELP, HERO_DRAW, SKILL_DRAW };

std::string icon(int number) { return PathUtil::getOverviewIcon(std::to_string(number)); }

// Takes the row by value, so callers can pass a const row and keep it unchanged. Without work,
// remaining stays 0 and the row has no time bar.
Row withStatus(Row row, std::string status, const CityBuildBaseVo* work = nullptr) {
    row.face = Row::STATUS;
    row.status = std::move(status);
    if (work) {
        row.remaining = work->getRemainderTime();
        row.total = work->getStateTotalTime();
    }
    return row;
}

// A queue without a record reads as locked and has the STATUS face, while a record that is locked
// gets the GET face, which leads to the VIP view. A free builder keeps GO, and a busy one shows
// the time of its building.
Row builderRow(int queue) {
    Row row{.icon = icon(queue == 1 ? FIRST_BUILDER : SECOND_BUILDER),
            .name = lang(Texts::QUEUE) + std::string(Common::getChineseNum(queue)),
            .go = [] { fireGlobalEvent(Event::RecommandTaskLink); },
            .get = [] { ctrl<VipController>().openVipView(); }};
    const BuilderVo* builder = model<BuildModel>().getBuilderQueueVo(queue);
    if (!builder) return withStatus(row, lang(Texts::LOCKED));
    if (builder->getIsLock()) row.face = Row::GET;
    if (builder->getIsLock() || builder->getIsFree()) return row;
    return withStatus(row, lang(Texts::WORKING), builder->getBuildVo());
}

// Shared by the army buildings and the academy; workText is the word for their own kind of work.
// Training or studying is checked before an upgrade, so it wins if both hold. An idle building
// keeps GO, which leads to it in the city.
Row workshopRow(int iconNumber, const Markup& name, int type, int workText) {
    const Row row{.icon = icon(iconNumber), .name = name, .go = [type] {
                      ctrl<SceneController>().mainCityFlashToBuildByType(type, true);
                  }};
    const CityBuildBaseVo* building = model<BuildModel>().getBuildVoByBuildType(type);
    if (!building) return withStatus(row, lang(TEXT_NOT_BUILT));
    if (building->isTraining() || building->isStudying()) return withStatus(row, lang(workText), building);
    return building->isLevup() ? withStatus(row, lang(TEXT_UPGRADING), building) : row;
}

Rows armyRows() {
    Rows rows;
    for (const int type : ArmyDefine::BUILDTYPE)
        rows.push_back(workshopRow(type, model<BuildModel>().getBuildNameByType(type), type, TEXT_TRAINING));
    return rows;
}

// Makes one row per march slot and then fills the first ones with the marches under way. With
// three slots and one march, the first row shows that march and the other two keep GO.
Rows marchRows() {
    using namespace SceneDefine::World_SCENE_OBJ_TYPE;
    const auto& marches = model<SceneModel>().getSelfMarchInfo();
    // The lower bound of 0 matters, because a negative number cast to size_t would ask for a huge
    // list.
    Rows rows(
        static_cast<std::size_t>(within(kingData().marchQueue, 0, Game->Config.getSystemParam(Params::MOST_MARCHES))),
        {.icon = icon(MARCH), .name = lang(Texts::QUEUE), .go = [] { fireGlobalEvent(Event::ChangeSceneClick); }});
    // Both limits are needed: there may be fewer marches than slots, and marches beyond the slots
    // get no row.
    for (std::size_t i = 0; i < rows.size() && i < marches.size(); ++i) {
        const MarchVo& march = *marches[i];
        const Markup underWay = lang(march.isHomeward() ? MapTexts::RETURNING : Texts::MARCHING);
        const bool forGuild = march.getTargetType() == ALLIANCE_BUILD_TYPE;
        // A march standing at a guild building that neither defends, builds nor collects gets an
        // empty status instead of the text for its stay.
        const bool hasNoWord = forGuild && !march.isDefend() && !march.isBuilding() && !march.isCollecting();
        rows[i] = withStatus(rows[i], isMoving(march) ? underWay : hasNoWord ? Markup() : getStayText(march));
        // A march that stays at some other kind of target keeps the general march picture.
        if (isMoving(march) || forGuild || march.getTargetType() == RES_TYPE) rows[i].icon = getMarchIcon(march);
        // Set by hand, as withStatus() takes times from a city building and not from a march.
        rows[i].remaining = march.getResidueTime();
        rows[i].total = march.getTotalTime();
    }
    return rows;
}

Row dockRow() {
    const Row row{.icon = icon(DOCK), .name = lang(TEXT_DOCK), .go = [] {
                      ctrl<SceneController>().mainCityFlashToBuildByType(BUILD_TYPE::Dock);
                  }};
    const CityBuildBaseVo* dock = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Dock);
    if (!dock) return withStatus(row, lang(TEXT_NOT_BUILT));
    if (dock->isProduce()) return withStatus(row, lang(TEXT_UNDER_WAY), dock);
    // With nothing to fetch and nothing in production, the blank status takes the GO face away
    // without giving a reason.
    return dock->getCanGet() ? row : withStatus(row, " ");
}

// Builds a guild row. Without a guild it gets the face GET, which leads to the guild button's
// action, and no count. Otherwise the count is shown in either case, and GO needs both a time left
// and possible; reason is the text when one of them fails.
Row choreRow(Icon picture, int name, int timesLeft, bool possible, int reason, std::function<void()> go) {
    Row row{.icon = icon(picture), .name = lang(name), .go = std::move(go), .get = [] {
                ctrl<GuildController>().clickedMainGuildBtn();
            }};
    if (!kingData().getHasGuild()) {
        row.face = Row::GET;
        return row;
    }
    row.description = lang(TEXT_TIMES_LEFT, timesLeft);
    return timesLeft > 0 && possible ? row : withStatus(row, lang(reason));
}

Rows guildRows() {
    const auto& treasure = model<GuildPreciousModel>();
    // Serves twice below: as the condition for GO, and to pick the reason. If it is true, the
    // reason shows only at a count of 0; if it is false, the row reads COMPLETED whatever the
    // count.
    const bool treasureWaits = treasure.getIsCanTapPrecious();
    return {choreRow(DONATION, TEXT_DONATION, kingData().guild.normalDonateTime, true, Texts::COOLING_DOWN,
                     [] { ctrl<GuildController>().openGuildScienceView(); }),
            choreRow(TREASURE, TEXT_TREASURE, treasure.getOpenCount(), treasureWaits,
                     treasureWaits ? TEXT_TREASURE_WAITS : Texts::COMPLETED,
                     [] { ctrl<GuildPreciousController>().openGuildPreciousView(); }),
            choreRow(HELP, TEXT_HELP, treasure.getHelpCount(), true, Texts::COMPLETED,
                     [] { fireGlobalEvent(Event::OpenGuildHelp); })};
}

Row drawRow(Icon picture, int name, int type, RecruitController::Tab tab) {
    Row row{
        .icon = icon(picture), .name = lang(name), .go = [tab] { ctrl<RecruitController>().openRecruitHeroView(tab); }};
    const RecruitVo* draws = model<RecruitModel>().getRecruitVoByType(type);
    // The free number counts draws already used: 5 at most and 2 used leave 3. A missing record
    // counts as none left.
    const int left = draws ? draws->getFreeMaxNum() - draws->getFreeNum() : 0;
    if (left <= 0) return withStatus(row, lang(Texts::COMPLETED));
    row.description = lang(TEXT_TIMES_LEFT, left);
    return row;
}

}  // namespace

// The order here is the order of the list, both for blocks and for rows. The result is a snapshot,
// so remaining times move on only when it is called again.
std::vector<OverviewBlock> getOverviewBlocks() {
    using namespace RecruitDefine::RECRUIT_TYPE;
    return {{icon(100), lang(TEXT_BUILDING), {builderRow(1), builderRow(2)}},
            {icon(101), lang(TEXT_ARMY), armyRows()},
            {icon(102),
             lang(TEXT_RESEARCH),
             {workshopRow(RESEARCH, lang(Texts::QUEUE), BUILD_TYPE::Academy, TEXT_UNDER_WAY)}},
            {icon(103), lang(TEXT_MARCHES), marchRows()},
            {icon(104), lang(TEXT_HARBOUR), {dockRow()}},
            {icon(105), lang(TEXT_GUILD), guildRows()},
            {icon(106),
             lang(TEXT_RECRUITING),
             {drawRow(HERO_DRAW, TEXT_HERO_DRAWS, Normal, RecruitController::HERO_TAB),
              drawRow(SKILL_DRAW, TEXT_SKILL_DRAWS, Skill, RecruitController::SKILL_TAB)}}};
}

}  // namespace corvanth
