#include "package/people/guild/view/settings/GuildAccessView.h"

#include <algorithm>

#include "core/events/GuildEvents.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

constexpr float DIMMED = 0.2f;

}  // namespace

void GuildAccessView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_saveAccess", &GuildAccessView::save);
    bindClick("btn_changeAccess", [this] {
        _isChange = true;
        showRights();
        showButtons();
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
    const auto& rights = model<GuildModel>().getGuildAccessBaseCfgList();
    showList("pgv1", rights, [this](Cell row, const GuildAccessBaseRow* right, int index) {
        row.setVisible("img_bg", index % 2 == 0);
        row.setText("lab_name", lang(right->access_name));
        for (int memberClass = MEMBER_CLASS_MASERT; memberClass <= MEMBER_CLASS_6; ++memberClass)
            showTick(row.cell("wt" + std::to_string(memberClass)), *right, memberClass);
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
