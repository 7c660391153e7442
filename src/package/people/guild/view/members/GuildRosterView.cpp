#include "package/people/guild/view/members/GuildRosterView.h"

#include <algorithm>

#include "config/Sounds.h"
#include "config/defines/GameDefine.h"
#include "core/managers/Audio.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/Guidance.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/widgets/GuildWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

constexpr std::size_t COLUMNS = 4;
constexpr int TEXT_COUNTS = 25038;
constexpr int OFFICES[] = {OFFICIAL_1, OFFICIAL_2, OFFICIAL_3, OFFICIAL_4};

}  // namespace

void GuildRosterView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_guildMember_pictxt.png");
    setTitleDes(PathUtil::getJpgPath("guildMemberBg"));
    fitToBanner(*this, "wt_top");
}

void GuildRosterView::showRoster(Id64 guild, Roster roster, int openTitle) {
    _guildId = guild;
    _roster = std::move(roster);
    _openTitle = openTitle;
    if (_roster.master) showCard(cell("wt_top"), *_roster.master);
    showClasses();
}

void GuildRosterView::showClasses() {
    std::vector<ListRow> rows;
    for (int index = 0; index < std::ssize(_roster.titles); ++index) {
        rows.push_back({"wt_titleItem", [this, index](Cell c) { showTitle(c.cell("btn_title"), index); }});
        if (index == _openTitle) addClassRows(rows, _roster.titles[index].memberClass);
    }
    showRows(*this, "pgv1", rows);
}

void GuildRosterView::addClassRows(std::vector<ListRow>& rows, int memberClass) {
    if (memberClass == MEMBER_CLASS_2) {
        const auto showSlot = [this](Cell slot, int office) { showOffice(slot, office); };
        rows.push_back({"wt_memberItem1", [showSlot](Cell row) { row.showList("wt_cards", OFFICES, showSlot); }});
        return;
    }
    std::vector<GuildMemberVo> members = _roster.members;
    std::erase_if(members, [=](const GuildMemberVo& member) { return member.memberClass != memberClass; });
    addMemberRows(rows, "wt_memberItem2", members, COLUMNS, [this](Cell card, const GuildMemberVo& member) {
        showCard(card, member);
        decorateCard(card, member);
    });
}

nx::Widget* GuildRosterView::getFirstCard() const {
    const nx::Widget* row = _openTitle ? get<nx::ListView>("pgv1").getItem(*_openTitle + 1) : nullptr;
    if (!row) return nullptr;
    const int memberClass = _roster.titles.at(*_openTitle).memberClass;
    const auto first = std::ranges::find(_roster.members, memberClass, &GuildMemberVo::memberClass);
    if (first == _roster.members.end()) return nullptr;
    const int place = memberClass == MEMBER_CLASS_2 ? first->position - OFFICIAL_1 : 0;  // officials have their slots
    const nx::Widget* slot = cellOf(row->find("wt_cards"), place);
    return slot ? slot->find("wt_member") : nullptr;
}

void GuildRosterView::showTitle(Cell title, int index) {
    const GuildMemberClassVo& memberClass = _roster.titles.at(index);
    title.setImage("img_class", "guild_classicon" + std::to_string(memberClass.memberClass) + ".png");
    title.setText("lab_titleName", memberClass.getClassName());
    title.setText("rlab_guildMemberNum",
                  lang(TEXT_COUNTS, memberClass.positionName, memberClass.lineNum, memberClass.totalNum));
    showFold(title, index == _openTitle);
    decorateTitle(title, memberClass);
    title.bindClick([this, index] {
        _openTitle = index == _openTitle ? std::nullopt : std::optional(index);
        showClasses();
        get<nx::ListView>("pgv1").jumpToTop();
    });
    Audio::setBtnAudioId(&title.root(), Sounds::TAB);
}

void GuildRosterView::showOffice(Cell slot, int position) {
    slot.setImage("img_colorBg", "guildLevelColor_" + std::to_string(position) + ".png");
    slot.setText("lab_position", getPositionTitle(position));
    const auto holder = std::ranges::find(_roster.members, position, &GuildMemberVo::position);
    slot.setState("sc_slot", holder != _roster.members.end());
    if (holder != _roster.members.end()) {
        showCard(slot.cell("wt_member"), *holder);
        return decorateCard(slot.cell("wt_member"), *holder);
    }
    for (const Name part : {"btn_appoint", "btn_apply", "img_haveApply"})
        slot.setVisible(part, part == offerFor(position));
    slot.bindClick("btn_appoint", [position] { ctrl<GuildController>().openGuildAppointView(position); });
    slot.bindClick("btn_apply", [position] { ctrl<GuildController>().reqPositionApply(position); });
}

void GuildRosterView::showCard(Cell card, const GuildMemberVo& member) const {
    showMember(card, member, statusOf(member));
    card.bindClick([guild = _guildId, member] { ctrl<GuildController>().openGuildMemberOperationView(guild, member); });
}

}  // namespace corvanth
