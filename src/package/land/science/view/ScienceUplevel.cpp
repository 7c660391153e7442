/*
 * Offers the next level of a science: its conditions, its time and its price in coins. Each offer
 * starts with the player's own bonus and no time, and asks the server, whose answer in onNeedTime
 * replaces both. refresh() rebuilds conditions and price from these values whenever resources,
 * sciences or the academy's research change. The buttons either send the research request or buy
 * the level, while a row's button leads to where its lack can be mended.
 */
#include "package/land/science/view/ScienceUplevel.h"

#include "config/Sounds.h"
#include "config/Texts.h"
#include "config/defines/AttributeDefine.h"
#include "core/GameMode.h"
#include "core/events/ArmyEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/managers/Audio.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/land/building/BuildController.h"
#include "package/land/science/ScienceController.h"
#include "package/land/science/view/ScienceWidgets.h"
#include "package/land/storehouse/StoreHouseController.h"

namespace corvanth {
namespace {

constexpr int TEXT_NO_RESOURCES = 4284, TEXT_RESEARCH = 4369, TEXT_SURE = 26014;

// 0 when there is nothing to be done about it now.
int remedyText(const ResearchCondition& condition) {
    if (condition.isMet) return 0;
    switch (condition.kind) {
        case ResearchCondition::IDLE_ACADEMY:
            return Texts::SPEED_UP;
        // While a science is under research this line gets no button; the line for the busy
        // academy offers the speedup instead.
        case ResearchCondition::ACADEMY_LEVEL:
            return model<ScienceModel>().getUpgradingId() ? 0 : Texts::GO_LEVEL_UP;
        case ResearchCondition::SCIENCE:
            return TEXT_RESEARCH;
        case ResearchCondition::RESOURCE:
            return Texts::GET_MORE;
    }
    return 0;
}

}  // namespace

void ScienceUplevel::bindAllEvents() {
    DialogViewMaster::bindAllEvents();
    bindClick("btn_research", &ScienceUplevel::onResearch);
    bindClick("btn_atOnce", &ScienceUplevel::onAtOnce);
}

void ScienceUplevel::addAllGlobalEventHandler() {
    // Resources change both the condition lines and the price, so a change in one of the four
    // redraws the dialog.
    for (const auto* event : {&Event::UPDATE_WOOD, &Event::UPDATE_FOOD, &Event::UPDATE_STONE, &Event::UPDATE_IRON})
        addGlobalEventHandler(*event, &ScienceUplevel::refresh);
    addGlobalEventHandler(Event::SCIENCE_DATA_UPDATE, &ScienceUplevel::onScienceData);
    addGlobalEventHandler(Event::Science_Need_Time, &ScienceUplevel::onNeedTime);
    addGlobalEventHandler(Event::PlayerDataUpdateCached, &ScienceUplevel::onPlayerData);
}

void ScienceUplevel::initUI() {
    DialogViewMaster::initUI();
    Game->Audio.setBtnAudioId(find("btn_research"), Sounds::RESEARCH);
}

void ScienceUplevel::active(int science) {
    _science = science;
    watch(model<ScienceModel>().requireAcademy(), Event::UPDATE_BUILD_ATTR, &ScienceUplevel::onAcademyChange);
    offerNextLevel();
    // Missing resources do not disable the buttons: onResearch answers with a tip, and coins can
    // replace them. This has to follow offerNextLevel, which fills _conditions through refresh().
    for (const char* button : {"btn_research", "btn_atOnce"}) setWidgetEnabled(button, !lacks(false));
}

// Remembers the level that the offer is for and drops the time of the one before. Until the server
// answers, the cut is the player's own bonus and the time stays empty.
void ScienceUplevel::offerNextLevel() {
    _level = science().getLv();
    _costCut = static_cast<int>(kingData().getAttrValue(KING_SCIENCE_CONSUME));
    _seconds.reset();
    catchUp();
    refresh();
}

// The answer arrives as Science_Need_Time and is taken up in onNeedTime.
void ScienceUplevel::catchUp() { ctrl<BuildController>().reqScienceTime(_science); }

const ScienceVo& ScienceUplevel::science() const { return model<ScienceModel>().requireScience(_science); }
// As long as _seconds is empty, getCost falls back on the time in the table row.
std::int64_t ScienceUplevel::price() const { return science().getCost({}, _seconds); }

// True asks about resources, false about the other kinds: if wood is all that is missing,
// lacks(true) holds and lacks(false) does not.
bool ScienceUplevel::lacks(bool ofResources) const {
    return std::ranges::any_of(_conditions, [ofResources](const ResearchCondition& condition) {
        return !condition.isMet && (condition.kind == ResearchCondition::RESOURCE) == ofResources;
    });
}

void ScienceUplevel::refresh() {
    showScienceHeader(cell("wt_header"), science());
    // price() does not depend on this list, but lacks() does, so it is rebuilt at each refresh.
    _conditions = getResearchConditions(science(), _costCut);
    showList("wt_conditions", _conditions, &ScienceUplevel::fillCondition);
    setText("btn_research/lab_detail", _seconds ? TimeUtil::getBuildRemainTime(*_seconds) : "");
    const std::int64_t coins = price();
    setPrice("btn_atOnce", lang(coins > 0 ? Texts::UPGRADE_NOW : Texts::FREE), coins);
}

void ScienceUplevel::fillCondition(Cell row, const ResearchCondition& condition) {
    row.setImage("img_icon", condition.icon);
    row.setText("lab_title", condition.title, condition.isMet ? ColorUtil::WHITE : ColorUtil::RED);
    // The countdown runs to a moment in server time, the present plus what the academy has left.
    // Its text function owns a copy of the title, as it is called long after this row was filled.
    if (condition.kind == ResearchCondition::IDLE_ACADEMY)
        row.countdown("lab_title",
                      gameData().getServerTime() + model<ScienceModel>().requireAcademy().getRemainderTime(),
                      {.text = [title = condition.title](std::int64_t left) {
                          return title + " " + TimeUtil::getBuildRemainTime(left);
                      }});
    const int remedy = remedyText(condition);
    row.setState("img_state", condition.isMet ? 0 : 1);
    row.setVisible("btn_action", remedy);
    if (remedy) row.setText("btn_action", lang(remedy));
    // The handler copies the condition, because the next refresh replaces _conditions and a
    // reference into it would dangle.
    row.bindClick("btn_action", [this, condition] { mend(condition); });
}

void ScienceUplevel::mend(const ResearchCondition& condition) {
    CityBuildBaseVo* academy = model<ScienceModel>().getAcademy();
    // The storehouse opens over this dialog, which stays and is redrawn when resources arrive. The
    // other remedies close it first.
    if (condition.kind == ResearchCondition::RESOURCE)
        return ctrl<StoreHouseController>().openStoreHouseView(static_cast<MoneyType>(condition.subject));
    closeUI();
    // ScienceInfoView listens for this event, scrolls to the missing science and marks it.
    if (condition.kind == ResearchCondition::SCIENCE) return fireGlobalEvent(Event::SCIENCE_GOTO, condition.subject);
    if (condition.kind == ResearchCondition::IDLE_ACADEMY)
        return ctrl<BuildController>().openSpeedupView(academy, SPEEDUP_TYPE::Tech);
    // Raising the academy leads out of research, so both science screens close before the
    // building's own opens.
    ctrl<ScienceController>().closeScienceInfoView();
    ctrl<ScienceController>().closeScienceView();
    ctrl<BuildController>().openLevupView(academy);
}

void ScienceUplevel::onResearch() {
    // Resources are checked at the click, against the conditions of the latest refresh.
    if (lacks(true)) return showTips(lang(TEXT_NO_RESOURCES));
    ctrl<ScienceController>().reqResearchScience(_science);
    closeUI();
}

void ScienceUplevel::onAtOnce() {
    // The level is copied when the question is asked, while _level moves on with new data. If he
    // is asked at level 3 and level 4 arrives meanwhile, the two differ: the price becomes 0 and a
    // late yes sends nothing.
    const auto isSameLevel = [this, level = _level] { return level == _level; };
    const auto research = [this, isSameLevel] {
        if (!isSameLevel()) return;  // he has said yes to another price
        ctrl<ScienceController>().reqCoinScience(_science);
        closeUI();
    };
    confirmCoins({.key = "scienceUpLev",
                  .price = [this, isSameLevel] { return isSameLevel() ? price() : 0; },
                  .text = [name = science().getName()](std::int64_t coins) { return lang(TEXT_SURE, coins, name); },
                  .onPaid = research});
}

void ScienceUplevel::onNeedTime(const ScienceNeedTime& answer) {
    // An answer may belong to a science other than the one on show.
    if (answer.id != _science) return;
    _costCut = answer.source_reduce;
    _seconds = answer.needTime;
    refresh();
}

void ScienceUplevel::onScienceData() {
    // The same level needs just a redraw and keeps the server's time and cut; a new one starts a
    // fresh offer. At the top there is no next level, so this dialog gives way to the one that
    // shows a finished science.
    if (!science().getIsMaxLv()) return science().getLv() == _level ? refresh() : offerNextLevel();
    closeUI();
    ctrl<ScienceController>().openScienceUpLevelOrSpeedup(_science);
}

void ScienceUplevel::onPlayerData(const PlayerDataChange& news) {
    // These bonuses alter time or cost, so the server is asked again. The old figures stay on show
    // until it answers.
    constexpr int PRICED_BY[] = {KING_SCIENCE_SPEED, KING_SCIENCE_CONSUME, KING_TEC_FREE_TIME};
    if (std::ranges::any_of(PRICED_BY, [&news](int bonus) { return news.keys.contains(bonus); })) catchUp();
}

void ScienceUplevel::onAcademyChange(const BuildAttrChange& change) {
    // The line for a busy academy comes or goes with this attribute.
    if (change.type == BUILD_RESEARCH_SCIENCE_ID) refresh();
}

}  // namespace corvanth
