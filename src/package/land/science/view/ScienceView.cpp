/*
 * Lays the research trees out in a ring and shows below them either the running research or up to
 * two suggestions. Opening goes through active, which drops old suggestions, watches the academy,
 * plays the entrance and calls refresh. Later changes of the science data, or of the academy's
 * research attribute, lead back to refresh, which repaints the trees and chooses the lower panel.
 * The panels share two pieces of state: a timer that belongs to a running research, and the
 * suggestions, kept from one refresh to the next while they still hold.
 */
#include "package/land/science/view/ScienceView.h"

#include <cmath>
#include <numbers>

#include "config/Effects.h"
#include "config/Texts.h"
#include "config/defines/AttributeDefine.h"
#include "core/GameMode.h"
#include "core/events/ArmyEvents.h"
#include "core/events/CityEvents.h"
#include "core/mvc/ShowEffect.h"
#include "core/utils/PathUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/Guidance.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/science/ScienceController.h"
#include "package/land/science/view/ScienceWidgets.h"
#include "platform/scene/Ornament.h"

namespace corvanth {
namespace {

using ScienceDefine::RESEARCH_TYPE_DATA;

constexpr int TEXT_LOCKED = 26021, TEXT_RECOMMENDED = 26203;
constexpr int RUNNING_EFFECTS[] = {Effects::RESEARCH_RING, Effects::RESEARCH_GLOW, Effects::RESEARCH_SPARKS};
constexpr float SPREAD_SECONDS = 0.3f, TURN_SECONDS = 20, RING_RADIUS = 258;
constexpr int RECOMMENDATIONS = 2;
// These go to setState as plain numbers, so their order has to match the states of sc_bottom.
enum BottomPanel { RECOMMENDING, RESEARCHING, NOTHING_TO_DO };

// Clockwise from the top.
nx::Vec2 placeInRing(int tree) {
    // Tree types count from 1, so tree 1 gets angle 0 and stands at (0, 258). With six trees, tree
    // 2 is 60 degrees on, at about (223, 129).
    const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(tree - 1) / RESEARCH_TYPE_DATA.size();
    return {RING_RADIUS * std::sin(angle), RING_RADIUS * std::cos(angle)};
}

void showRecommendation(Cell slot, const ScienceVo& science) {
    showScienceCard(slot, science);
    slot.setText("lab_tree", lang(ScienceDefine::getTreeData(science.getType()).name));
    slot.setState("img_badge", science.getType() <= RESEARCH_TYPE::CityDefense ? 0 : 1);
    // The click keeps the two numbers, not the science itself, which is only a reference here. The
    // tree's page is opened first, and the level dialog after it.
    slot.bindClick("wt_filled", [tree = science.getType(), id = science.getId()] {
        ctrl<ScienceController>().openScienceInfoView(tree);
        ctrl<ScienceController>().openScienceUpLevel(id);
    });
}

}  // namespace

void ScienceView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    for (const auto& tree : RESEARCH_TYPE_DATA)
        treeButton(tree.type).bindClick([this, type = tree.type] { onTreeClick(type); });
    // The id is read at the click, since the research that runs then need not be the one that ran
    // when the button was bound.
    bindClick("wt_running/img_icon",
              [] { ctrl<ScienceController>().openScienceSpeedup(model<ScienceModel>().getUpgradingId()); });
}

void ScienceView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::SCIENCE_DATA_UPDATE, &ScienceView::refresh);
}

void ScienceView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("science_title_pictxt.png");
    setPanelBg(PathUtil::getJpgPath("science_bg"));
    for (const auto& tree : RESEARCH_TYPE_DATA) treeButton(tree.type).setText("lab_name", lang(tree.name));
    for (const char* caption : {"lab_recommend", "lab_nothing"}) setText(caption, lang(TEXT_RECOMMENDED));
}

void ScienceView::active() {
    // Each opening asks for new suggestions; without this the ones from the last visit would stay.
    _recommended.clear();
    watch(model<ScienceModel>().requireAcademy(), Event::UPDATE_BUILD_ATTR, &ScienceView::onAcademyChange);
    spreadButtons();
    // The ring's effects wait until the buttons have reached their places, which takes the same
    // 0.3 seconds.
    after(SPREAD_SECONDS, [this] { startRing(); });
    refresh();
    for (const auto& tree : RESEARCH_TYPE_DATA) offerToGuide(*this, treeButton(tree.type).root().getName());
}

void ScienceView::deactive() {
    // Stops the turning that startRing began, so the next opening does not add to it.
    for (const char* circle : {"img_circle2", "img_circle3"}) get(circle).stopAllActions();
}

void ScienceView::spreadButtons() {
    for (const auto& tree : RESEARCH_TYPE_DATA)
        Game->UIUtil.playNodePSOAction(&treeButton(tree.type).root(), SPREAD_SECONDS,
                                       {.position = placeInRing(tree.type), .alpha = 1},
                                       {.position = nx::Vec2{0, 0}, .alpha = 0});
}

// The two outer circles get a full turn each with opposite signs, so they move against one
// another.
void ScienceView::startRing() {
    Game->UIUtil.addEffectRo(find("img_circle1"), Effects::ACADEMY_RING, {.scale = 2});
    Game->UIUtil.addEffectRo(find("img_circle1"), Effects::ACADEMY_GLOW);
    Game->UIUtil.addEffectRo(find("wt_topEffect"), Effects::ACADEMY_TOP);
    get("img_circle2").runAction(nx::Ornament(nx::RotateBy(TURN_SECONDS, -360), nx::EFFECTS_PACE / 2));
    get("img_circle3").runAction(nx::Ornament(nx::RotateBy(TURN_SECONDS, 360), nx::EFFECTS_PACE / 2));
}

void ScienceView::refresh() {
    const ScienceModel& sciences = model<ScienceModel>();
    const ScienceVo* running = sciences.getScienceVoById(sciences.getUpgradingId());
    for (const auto& tree : RESEARCH_TYPE_DATA) showTree(tree.type, running && running->getType() == tree.type);
    // Has to come before showResearch, which sets a new timer each time; otherwise every refresh
    // during a research would add one more. With no research running, it ends the countdown.
    killTimer(_countdown);
    running ? showResearch(running->getId()) : showRecommendations();
}

void ScienceView::showTree(int tree, bool isRunning) {
    const ScienceModel& sciences = model<ScienceModel>();
    const Cell button = treeButton(tree);
    // A tree whose lock level equals the academy's level is already open.
    const bool isLocked = sciences.getLockLevel(tree) > sciences.getAcademyLevel();
    const auto [done, total] = sciences.getScienceNumByType(tree);
    button.setVisible("img_lock", isLocked);
    button.setGray("img_icon", isLocked);
    // A locked tree says so instead of counting. An open one shows for example 3/12, and nothing
    // at all when it has no sciences, so 0/0 never appears.
    button.setText("lab_count", isLocked ? lang(TEXT_LOCKED)
                                : total  ? std::to_string(done) + "/" + std::to_string(total)
                                         : std::string());
    button.setVisible("img_running", isRunning);
    // The effects are also switched off here, so a tree loses them on the first refresh after its
    // research has ended.
    for (const int effect : RUNNING_EFFECTS) showEffect(button.get("img_icon"), effect, isRunning);
}

void ScienceView::showResearch(int science) {
    // Once something is being researched the old suggestions are spent; when it ends,
    // showRecommendations finds the list empty and asks anew.
    _recommended.clear();
    setState("sc_bottom", RESEARCHING);
    showScienceCard(cell("wt_running"), model<ScienceModel>().requireScience(science));
    _countdown = setTimer(1, [this] { tick(); });
    // The timer first fires after a second, so the time is filled in at once.
    tick();
}

void ScienceView::tick() { showResearchTime(cell("wt_running")); }

void ScienceView::showRecommendations() {
    // A suggestion holds as long as its science still points to the very same config row. The
    // addresses are compared, not the contents.
    const auto isAsItWas = [](const ScienceRow* row) {
        return &model<ScienceModel>().requireScience(row->id).getCfg() == row;
    };
    // One outdated row replaces the whole list; otherwise a refresh for another reason leaves the
    // cards alone. An empty list is asked for again each time.
    if (_recommended.empty() || !std::ranges::all_of(_recommended, isAsItWas))
        _recommended = model<ScienceModel>().getRecommend();
    const auto& rows = _recommended;
    setState("sc_bottom", rows.empty() ? NOTHING_TO_DO : RECOMMENDING);
    // The lambda takes its own copy of the rows. Both slots are always drawn: with one suggestion,
    // slot 0 is filled and slot 1 shows its empty label.
    showCells("wt_slots", RECOMMENDATIONS, [rows](Cell slot, int index) {
        const bool isFilled = index < std::ssize(rows);
        slot.setVisible("wt_filled", isFilled);
        slot.setVisible("lab_empty", !isFilled);
        if (isFilled) showRecommendation(slot, model<ScienceModel>().requireScience(rows[index]->id));
    });
}

void ScienceView::onTreeClick(int tree) {
    const ScienceModel& sciences = model<ScienceModel>();
    // Trees from Hero on are turned away before their lock level is looked at, whatever the
    // academy's level.
    if (tree >= RESEARCH_TYPE::Hero) return showTips(lang(Texts::FEATURE_NOT_OPEN));
    if (const int level = sciences.getLockLevel(tree); level > sciences.getAcademyLevel())
        return confirm({.msg = lang(Texts::OPENS_AT_ACADEMY_LEVEL, level), .isShowCancel = false});
    ctrl<ScienceController>().openScienceInfoView(tree);
}

void ScienceView::onAcademyChange(const BuildAttrChange& change) {
    // Other attributes of the academy change nothing on this page.
    if (change.type == BUILD_RESEARCH_SCIENCE_ID) refresh();
}

}  // namespace corvanth
