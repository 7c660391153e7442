/*
 * Puts the hero now in the slot into the left column and the selected candidate into the right
 * one, then hands the picked id to the choice's callback. Everything on the right goes through
 * select, which stores the id, redraws the cards and compares the candidate with the hero on the
 * left. The OK button may first ask for confirmation, and choose then runs the callback and closes
 * the view. An id of 0 stands for nobody in both columns.
 */
#include "package/goods/hero/view/HeroChooseView.h"

#include "config/Texts.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/Guidance.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/goods/recruit/RecruitController.h"
#include "platform/widget/ListView.h"

namespace corvanth {

using HeroDefine::CHOOSE_ACT;

namespace {

constexpr int TEXT_TITLE = 14720, TEXT_LEAVES_THE_WALL = 12062, TEXT_INN = 4007;
enum FightLook { SAME, WEAKER, STRONGER };

using Lines = std::vector<HeroChoice::Line>;

// With lines to compare them with, better values are green and worse ones red.
void showLines(Cell column, Cell::Name name, const Lines& lines, std::optional<Lines> against, bool isPercent) {
    column.showList(name, lines, [against, isPercent](Cell row, const HeroChoice::Line& line, int index) {
        const double value = line.value;
        // Without a comparison the value is measured against itself and stays white. Empty lines
        // mean that the slot has no hero, so the value is measured against 0: 12 turns green.
        // Otherwise both sets of lines must have the same order, because they are matched by
        // index, and at() throws if the other is shorter.
        const double other = !against ? value : against->empty() ? 0 : against->at(index).value;
        row.setText("lab_label", line.label);
        row.setText("lab_value", isPercent ? percentText(value) : TextArg(value).text(),
                    value > other   ? ColorUtil::GREEN
                    : value < other ? ColorUtil::RED
                                    : ColorUtil::WHITE);
    });
}

void showSkills(Cell column, const HeroVo& hero) {
    // The map is ordered by slot, so its last key is the highest filled slot.
    const int lastSlot = hero.getSkillList().empty() ? 0 : hero.getSkillList().rbegin()->first;
    // The count is rounded up to an even number: a last slot of 3 gives 4 places, 4 stays 4, and
    // no skills give 0. Gaps between filled slots keep their place but hide its content.
    column.showCells("wt_skills", lastSlot + lastSlot % 2, [hero](Cell place, int index) {
        const HeroSkillVo* skill = hero.getHeroSkillVoByPosition(index + 1);
        place.setVisible("wt_slot", skill);
        if (!skill) return;
        showSkillSlot(place, hero, index + 1);
        place.setText("lab_skill", skill->getHeroSkillName());
    });
}

}  // namespace

void HeroChooseView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_ok", &HeroChooseView::onClickedOkBtn);
    bindClick("rlab_recruit", [this] {
        closeUI();
        ctrl<RecruitController>().openRecruitHeroView();
    });
}

void HeroChooseView::initUI() {
    FullScreenViewMaster::initUI();
    setImage("img_stripBg", PathUtil::getJpgPath("hero_choosebg"));
    setText("rlab_recruit", "<font underline=1 color='#f2c05f'>" + lang(TEXT_INN) + "</font>");
}

void HeroChooseView::active(const HeroChoice& choice) {
    // The choice and its candidates are stored first, because the columns and cards drawn below
    // read them.
    _choice = choice;
    _candidates = choice.candidates();
    setText("lab_title", choice.title.empty() ? lang(TEXT_TITLE) : choice.title);
    setVisible("wt_nobodyElse", _candidates.ids.empty());
    showColumn(cell("wt_left"), choice.id, false);
    select(_candidates.ids.empty() ? 0 : _candidates.ids.front());
    get<nx::ListView>("lv_heroes").jumpToTop();
    // With no candidates the finder returns null, so the guide is not given an OK button that
    // would pick nobody.
    offerToGuide(*this, {.find = [this] { return _candidates.ids.empty() ? nullptr : find("btn_ok"); }});
}

void HeroChooseView::select(int hero) {
    // Set before the list is drawn, since each card compares its own id with it to show the
    // selection mark.
    _selected = hero;
    showList("lv_heroes", _candidates.ids, [this](Cell card, int id) { fillCandidate(card, id); });
    showColumn(cell("wt_right"), hero, true);
}

void HeroChooseView::fillCandidate(Cell card, int hero) {
    const HeroVo& record = model<HeroModel>().getHero(hero);
    showHeroHead(card, record);
    card.setState("img_select", hero == _selected);
    card.setVisible("wt_defends", record.isDefense());
    card.setVisible("wt_recommended", _candidates.isFirstRecommended && hero == _candidates.ids.front());
    card.bindClick([this, hero] { select(hero); });
}

void HeroChooseView::showColumn(Cell column, int hero, bool isCompared) {
    column.setVisible("wt_hero", hero);
    column.setVisible("wt_empty", !hero);
    for (const Name none : {"lab_noAttrs", "lab_noBonuses", "lab_noSkills"}) column.setVisible(none, !hero);
    for (const Name section : {"wt_attrs", "wt_bonuses", "wt_skills"}) column.setVisible(section, hero);
    // Nobody has no record to look up, so the column ends here with its empty notices showing.
    if (!hero) return;
    showHero(column, hero, isCompared);
    const int icon = model<HeroModel>().getHero(hero).getHeadIcon();
    column.setImage("img_head", "icons/hero/figure_" + std::to_string(icon) + ".png");
}

void HeroChooseView::showHero(Cell column, int hero, bool isCompared) {
    const HeroModel& heroes = model<HeroModel>();
    const HeroVo& record = heroes.getHero(hero);
    showHeroHead(column.cell("wt_hero"), record);
    column.setText("lab_fight", lang(Texts::POWER) + " " + std::to_string(record.getFight()));
    // An empty slot counts as power 0, so any candidate with power looks stronger. With a current
    // hero of 5600, a candidate of 5200 gives -400 and looks weaker.
    const int change = !isCompared ? 0 : record.getFight() - (_choice.id ? heroes.getHero(_choice.id).getFight() : 0);
    column.setState("img_fight", change > 0 ? STRONGER : change < 0 ? WEAKER : SAME);

    const HeroChoice::Lines lines = _choice.linesOf(record);
    const HeroChoice::Lines current = _choice.id ? _choice.linesOf(heroes.getHero(_choice.id)) : HeroChoice::Lines();
    // For an appointment the attributes stay white, while the bonuses are still compared.
    const bool comparesAttributes = isCompared && _choice.type != CHOOSE_ACT::Appoint;
    showLines(column, "wt_attrs", lines.attributes,
              comparesAttributes ? std::optional(current.attributes) : std::nullopt, false);
    showLines(column, "wt_bonuses", lines.bonuses, isCompared ? std::optional(current.bonuses) : std::nullopt, true);
    showSkills(column, record);
}

void HeroChooseView::onClickedOkBtn() {
    const bool mayStayOnTheWall = _choice.type == CHOOSE_ACT::SetTeam || _choice.type == CHOOSE_ACT::Appoint;
    // The check for 0 comes first, so nobody is never looked up. Only a defender picked for
    // something other than a team or an appointment needs the confirmation.
    if (_selected && !mayStayOnTheWall && model<HeroModel>().getHero(_selected).isDefense())
        return confirm(lang(TEXT_LEAVES_THE_WALL), [this] { choose(); });
    choose();
}

void HeroChooseView::choose() {
    // The callback is taken out of the choice before it runs, so a second call of choose cannot
    // run it again. It receives 0 when nobody is selected.
    if (const auto callback = std::exchange(_choice.callback, {})) callback(_selected);
    closeUI();
}

}  // namespace corvanth
