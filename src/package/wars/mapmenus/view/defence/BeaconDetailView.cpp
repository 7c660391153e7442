/*
 * Fills the detail screen of one march from the BeaconVo that showTroop of the base class looks up
 * by id. The base shows the lord, the arrival and the button first; troops, sciences and skills
 * follow from the same object. These three sections share a pattern: where the data is empty, a
 * notice takes the place of the entries. Nothing of the march is kept in this class, and the click
 * on the target carries its own copy of the tile.
 */
#include "package/wars/mapmenus/view/defence/BeaconDetailView.h"

#include <map>

#include "config/Texts.h"
#include "config/defines/BeaconDefine.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/FitList.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/wars/mapmenus/widgets/MapTexts.h"
#include "package/wars/mapmenus/widgets/TroopWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_TROOPS = 10248, TEXT_LEADERS_TROOPS = 10309, TEXT_MEMBER = 10310;
constexpr int TEXT_TROOPS_UNSEEN = 10249, TEXT_SKILLS_UNSEEN = 10250, TEXT_SCIENCES_UNSEEN = 10251;
constexpr int SKILL_KINDS = 3;

// A count of 0 leaves the heading bare, so that troops nobody has seen do not read as none.
std::string withCount(const std::string& heading, int soldiers) {
    return soldiers > 0 ? heading + "  " + std::to_string(soldiers) : heading;
}

}  // namespace

void BeaconDetailView::active(Id64 march) {
    const BeaconVo* troop = showTroop(march);
    // The base has already closed the screen when this is null, so nothing more may be filled in.
    if (!troop) return;
    setText("rlab_target", lang(Texts::MARCH_TARGET, "", MapTexts::tile(troop->getTargetPos())));
    bindClick("rlab_target", [this, tile = troop->getTargetPos()] { goTo(tile, false); });
    showTroops(*troop);
    showSciences(*troop);
    showSkills(*troop);
    fitListHeight(*this, "lv_details", 200, 600);
}

void BeaconDetailView::showTroops(const BeaconVo& troop) {
    const bool isRally = troop.isCreateTeam() || troop.isOnMarchTeam();
    // Both are needed: a count without a troop list would leave front() below without an element.
    const bool seen = troop.getSolderNum() > 0 && !troop.getTroopList().empty();
    const Cell own = cell("wt_troops");
    own.setText("lab_section", withCount(lang(isRally ? TEXT_LEADERS_TROOPS : TEXT_TROOPS), troop.getSolderNum()));
    own.setTextOrHide("lab_unseen", seen ? Markup() : lang(TEXT_TROOPS_UNSEEN, BeaconDefine::TROOPS));
    own.setVisible("wt_cards", seen);
    setVisible("wt_members", seen);
    if (!seen) return;

    showTroopCards(own.cell("wt_cards"), troop.getTroopList().front(), TroopSight::Scouted);
    // The tag is built once from the march, so the members all carry its guild; without a guild it
    // is empty.
    const std::string tag =
        troop.getGuildName().empty() ? Markup() : ColorUtil::getYellowTxt("[" + troop.getGuildName() + "]");
    showList("wt_members", troop.getMemberList(), [tag](Cell section, const TeamMemberTroopVo& member, int index) {
        section.setText("lab_section", withCount(lang(TEXT_MEMBER, index + 1), member.getSolderNum()));
        section.setImage("img_memberHead", PathUtil::getHeadIcon(member.getHeadIcon()));
        section.setText("rlab_member", tag + escapeMarkup(member.getName()));
        section.setText("lab_memberLv", beaconCityLevel(member.getCityLv()));
        showTroopCards(section.cell("wt_cards"), member, TroopSight::Scouted);
    });
}

void BeaconDetailView::showSciences(const BeaconVo& troop) {
    const Cell section = cell("wt_sciences");
    section.setTextOrHide(
        "lab_unseen", troop.getScienceList().empty() ? lang(TEXT_SCIENCES_UNSEEN, BeaconDefine::SCIENCES) : Markup());
    section.showList("wt_entries", troop.getScienceList(), [](Cell entry, const pt_attr32& bonus) {
        entry.setText("lab_what", kingData().getAttrName(bonus.type));
        // A value of 250 reaches percent() as 2.5.
        entry.setText("lab_value", "+" + MapTexts::percent(bonus.value.value() / 100.0));
    });
}

void BeaconDetailView::showSkills(const BeaconVo& troop) {
    const Cell section = cell("wt_skills");
    std::map<int, int> counts;
    // Keyed by type; if a type came twice, the later value would stand.
    for (const pt_attr32& skills : troop.getSkillList()) counts[skills.type] = skills.value;
    section.setTextOrHide("lab_unseen", counts.empty() ? lang(TEXT_SKILLS_UNSEEN, BeaconDefine::SKILLS) : Markup());
    // Index 0 is type 1. A type missing from counts shows ×0, because operator[] inserts a zero;
    // for that the lambda owns a copy and is mutable.
    section.showCells("wt_entries", counts.empty() ? 0 : SKILL_KINDS, [counts](Cell place, int index) mutable {
        place.setText("lab_what", lang(Texts::FIRST_HERO_TYPE + index));
        place.setText("lab_value", "×" + std::to_string(counts[index + 1]));
    });
}

}  // namespace corvanth
