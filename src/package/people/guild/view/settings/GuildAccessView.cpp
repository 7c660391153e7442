#include "package/people/guild/view/settings/GuildAccessView.h"

#include <algorithm>

#include "core/events/GuildEvents.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

constexpr float DIMMED = 0.2f;
constexpr int TEXT_PROFILE = 512022, TEXT_MEMBERS = 512023, TEXT_WORKS = 512024, TEXT_NEWS = 512025;
constexpr int HEADINGS[] = {TEXT_PROFILE, TEXT_MEMBERS, TEXT_WORKS, TEXT_NEWS};

struct Line {  // a heading, or a right
    int heading = 0;
    const GuildAccessBaseRow* right = nullptr;
    bool isStriped = false;
};

// The table's order keeps ten places for each group.
int headingOf(const GuildAccessBaseRow& right) {
    constexpr int PLACES = 10;
    return HEADINGS[std::clamp<int>((right.order - 1) / PLACES, 0, std::size(HEADINGS) - 1)];
}

}  // namespace

void GuildAccessView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_saveAccess", &GuildAccessView::save);
    bindClick("btn_changeAccess", [this] {
        _isChange = true;
        showRights();
        showButtons();
        get<nx::ListView>("pgv1").jumpToBottom();  // where those stand that can be changed
    });
}

void GuildAccessView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateGuildClassAccess, &GuildAccessView::showRights);
    addGlobalEventHandler(Event::UpdateGuildMember, &GuildAccessView::onMembers);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildAccessView::closeUI);
}

void GuildAccessView::active() {
    setTitle("com_titleName_guild_access_pictxt.png");
    for (int memberClass = MEMBER_CLASS_MASERT; memberClass <= MEMBER_CLASS_6; ++memberClass)
        setText("lab_class" + std::to_string(memberClass), getGuildMemberClass(memberClass));
    _isChange = false;
    _pending.clear();
    showRights();
    showButtons();
}

// Only the master changes rights, and he may have handed the alliance over.
void GuildAccessView::onMembers() {
    if (_isChange && !model<GuildModel>().getSelfIsGuildMasert()) {
        _isChange = false;
        _pending.clear();
        showRights();
    }
    showButtons();
}

void GuildAccessView::showRights() {
    std::vector<Line> lines;
    int heading = 0, place = 0;
    for (const GuildAccessBaseRow* right : model<GuildModel>().getGuildAccessBaseCfgList()) {
        if (const int group = headingOf(*right); group != std::exchange(heading, group)) {
            lines.push_back({.heading = group});
            place = 0;
        }
        lines.push_back({.right = right, .isStriped = place++ % 2 == 0});
    }
    get<nx::ListView>("pgv1").setItemKinds([lines](int row) { return lines.at(row).right ? "wt_item" : "wt_heading"; });
    showList("pgv1", lines, [this](Cell row, const Line& line) {
        if (!line.right) return row.setText("lab_section", lang(line.heading));
        row.setVisible("img_bg", line.isStriped);
        row.setText("lab_name", lang(line.right->access_name));
        for (int memberClass = MEMBER_CLASS_MASERT; memberClass <= MEMBER_CLASS_6; ++memberClass)
            showTick(row.cell("wt" + std::to_string(memberClass)), *line.right, memberClass);
    });
}

void GuildAccessView::showTick(Cell tick, const GuildAccessBaseRow& right, int memberClass) {
    const GuildModel& guild = model<GuildModel>();
    const int access = right.key;
    const bool holds = guild.getClassIsAccess(memberClass, access);
    const bool isFree = _isChange && right.change && !(holds && guild.getDefineClassIsAccess(memberClass, access));
    tick.root().setAlpha(_isChange && !right.change ? DIMMED : 1);
    tick.setVisible("cb1", holds || isFree);
    tick.setChecked("cb1", holds != isPending(access, memberClass));
    tick.bindClick("cb1", [this, access, memberClass] { toggle(access, memberClass); });
    tick.get("cb1").setTouchEnabled(isFree);
}

void GuildAccessView::showButtons() {
    setVisible("wt_bottom", model<GuildModel>().getSelfIsGuildMasert());
    setVisible("btn_changeAccess", !_isChange);
    setVisible("btn_saveAccess", _isChange);
}

bool GuildAccessView::isPending(int access, int memberClass) const {
    return std::ranges::count(_pending, std::pair(access, memberClass)) > 0;
}

void GuildAccessView::toggle(int access, int memberClass) {
    if (!std::erase(_pending, std::pair(access, memberClass))) _pending.emplace_back(access, memberClass);
}

void GuildAccessView::save() {
    std::vector<pt_guild_access_change_data> changes;
    for (const auto& [access, memberClass] : std::exchange(_pending, {})) {
        auto entry =
            std::ranges::find_if(changes, [id = access](const auto& change) { return change.access_id == id; });
        if (entry == changes.end()) entry = changes.insert(entry, {access, {}});
        entry->class_.push_back(memberClass);
    }
    if (!changes.empty()) ctrl<GuildController>().reqSettingGuildAccess(std::move(changes));
    _isChange = false;
    showRights();
    showButtons();
}

}  // namespace corvanth
