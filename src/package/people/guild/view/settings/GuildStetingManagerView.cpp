/*
 * Lists the alliance settings the player has rights to and unfolds one of them at a time for
 * editing. A tap on a title runs unfold, which records the right, and showSection then draws the
 * matching section from currentValues and keeps that snapshot in _shown. A save stores the
 * expected result in _sent and sends a request, but changes no alliance data here. When the data
 * comes back, onValuesCome compares it with _sent and _shown to tell the player's own change from
 * somebody else's and from news that doesn't matter. Fortress names are asked for on unfolding and
 * kept in _fortressNameList, while the other values are read from shared models.
 */
#include "package/people/guild/view/settings/GuildStetingManagerView.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "config/Numbers.h"
#include "config/Sounds.h"
#include "config/Texts.h"
#include "config/defines/GameDefine.h"
#include "core/events/GuildEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/managers/Audio.h"
#include "package/common/global/model/KingData.h"
#include "package/land/building/model/BuildModel.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"
#include "package/people/guild/widgets/GuildWidgets.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

constexpr Cell::Name DECLARATION = "wt_revise1", OPEN = "wt_revise2", LIMITED = "wt_revise3", NAME = "wt_revise4",
                     TITLE = "wt_revise5", CLASS_NAMES = "wt_revise6", FORTRESS_NAMES = "wt_revise7";
// Every section that can be unfolded must stand here, since showSection hides the others by
// walking this list.
constexpr Cell::Name SECTIONS[] = {DECLARATION, OPEN, LIMITED, NAME, TITLE, CLASS_NAMES, FORTRESS_NAMES};
// Matches the five classes from MEMBER_CLASS_2 to MEMBER_CLASS_6; fortresses share the same number
// of rows.
constexpr int NAME_ROWS = 5;
constexpr int TEXT_SAME_NAME = 25128, TEXT_CONFIRM = 25173;
constexpr int TEXT_SAVED = 25189, TEXT_CHANGED_BY_OTHERS = 25190;
// The values go to setState of sp_mark as they are, so they must agree with the states of that
// widget.
enum Mark { VALID, INVALID, NO_MARK = 10 };

std::string titleOf(int access) { return "wt_item" + std::to_string(access); }
// Rows count from 0 in the code and from 1 in the layout: row 0 is wt_row1.
Cell rowOf(Cell section, int row) { return section.cell("wt_row" + std::to_string(row + 1)); }

// The recruiting right has two sections, and guildAutoJoin decides between them at the moment of
// asking. An access without a section, such as 0, gives an empty name that equals no section, so
// all of them get hidden.
Cell::Name sectionOf(int access) {
    switch (access) {
        case ACCESS_CHANGE_GUILD_DECLARATION:
            return DECLARATION;
        case ACCESS_CHANGE_GUILD_OPEN_RECRUIT:
            return kingData().guild.guildAutoJoin == 1 ? OPEN : LIMITED;
        case ACCESS_CHANGE_GUILD_NAME:
            return NAME;
        case ACCESS_CHANGE_GUILD_IGNORE:
            return TITLE;
        case ACCESS_CHANGE_GUILD_CLASS_NAME:
            return CLASS_NAMES;
        case ACCESS_CHANGE_GUILD_FORTRESS:
            return FORTRESS_NAMES;
        default:
            return {};
    }
}

// Both the expected and the current recruiting values are built here, because onValuesCome
// compares them as text. Closed recruiting with level 10 and power 5000 becomes "0", "10", "5000".
std::vector<std::string> recruiting(bool isOpen, std::int64_t level, std::int64_t power) {
    return {std::to_string(isOpen), std::to_string(level), std::to_string(power)};
}

// Reads a typed number, rounds it down and holds it between 0 and most: "12.7" gives 12 and "-3"
// gives 0. Text that is empty or has anything left after the number, such as "12a", gives
// otherwise instead. The limits are applied while the number is still a double, since converting
// one too large for an int would be undefined.
int wholeNumber(const std::string& typed, std::int64_t otherwise, int most) {
    char* end = nullptr;
    const double number = std::strtod(typed.c_str(), &end);
    const bool isNumber = !typed.empty() && !*end && !std::isnan(number);
    return static_cast<int>(within<double>(isNumber ? std::floor(number) : static_cast<double>(otherwise), 0, most));
}

// An empty box is not an error: it means that this name stays as it is.
Mark markOf(const std::string& name) {
    if (name.empty()) return NO_MARK;
    return isLongEnough(name) && !hasForbiddenWords(name) ? VALID : INVALID;
}

// Reads the boxes afresh instead of the marks shown, so it also counts text whose mark has not
// been updated yet.
int countRows(Cell section, Mark mark) {
    int count = 0;
    for (int row = 0; row < NAME_ROWS; ++row) count += markOf(typedName(rowOf(section, row), "hedit_input")) == mark;
    return count;
}

}  // namespace

void GuildStetingManagerView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    for (const int access : GUILD_SETTING_LIST) {
        // The selection is read at the time of the tap, so a second tap on the unfolded title
        // folds it again.
        bindClick(titleOf(access), [this, access] { unfold(access == _seleAccessID ? 0 : access); });
        Audio::setBtnAudioId(&get(titleOf(access)), Sounds::TAB);
    }
    bindDeclaration();
    bindRecruiting();
    bindGuildName(NAME, &GuildStetingManagerView::saveName);
    bindGuildName(TITLE, &GuildStetingManagerView::saveTitle);
    bindNameRows(CLASS_NAMES);
    bindNameRows(FORTRESS_NAMES);
}

void GuildStetingManagerView::addAllGlobalEventHandler() {
    // Both of these events may come without touching the unfolded setting, so they go through the
    // comparison in onValuesCome and don't redraw at once.
    addGlobalEventHandler(Event::UpdateSelfGuildData, &GuildStetingManagerView::onValuesCome);
    addGlobalEventHandler(Event::UpdateGuildMemberClass, &GuildStetingManagerView::onValuesCome);
    // The titles are shown by right, so they are checked again when member data changes; the
    // unfolded section is left alone.
    addGlobalEventHandler(Event::UpdateGuildMember, &GuildStetingManagerView::showTitles);
    addGlobalEventHandler(Event::UpdateGuildFortressName, &GuildStetingManagerView::onFortresses);
    addGlobalEventHandler(Event::UPDATE_COIN, &GuildStetingManagerView::showNamePrice);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildStetingManagerView::closeUI);
}

void GuildStetingManagerView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_guild_setting_pictxt.png");
}

void GuildStetingManagerView::active() {
    showTitles();
    unfold(0);
}

void GuildStetingManagerView::showTitles() {
    for (const int access : GUILD_SETTING_LIST) {
        const Cell title = cell(titleOf(access));
        title.root().setVisible(model<GuildModel>().getSelfIsAccess(access));
        title.setImage("img_icon", getAccessIcon(access));
        title.setText("lab_setting", getAccessName(access));
    }
}

// The unfolded setting

void GuildStetingManagerView::unfold(int access) {
    // The selection must be set before showSection, as sectionOf and currentValues both read it.
    // Dropping _sent keeps a late answer to an earlier setting from being announced as saved here.
    // With the fortress list emptied, its rows stay disabled until the answer to the request below
    // arrives.
    _seleAccessID = access;
    _sent.reset();
    _fortressNameList.clear();
    for (const int each : GUILD_SETTING_LIST) showFold(cell(titleOf(each)), each == access);
    showSection();
    if (access == ACCESS_CHANGE_GUILD_FORTRESS) ctrl<GuildController>().reqGuildFortressList();
}

void GuildStetingManagerView::showSection() {
    const Name name = sectionOf(_seleAccessID);
    // From here on, _shown is the state against which later news is compared, so it is renewed
    // even when all sections are folded.
    _shown = currentValues();
    for (const Name each : SECTIONS) setVisible(each, each == name);
    // The open recruiting section has only its switch, with no boxes to fill and no save button to
    // disable.
    if (name.empty() || name == OPEN) return;
    const Cell section = cell(name);
    // Nothing has been typed yet; leaving an edit box is what enables the button again.
    section.setWidgetEnabled("btn_save", false);
    if (name == CLASS_NAMES || name == FORTRESS_NAMES) return showNameRows(section, name == FORTRESS_NAMES);
    if (name == LIMITED) {
        section.setText("hedit_level", kingData().guild.guildCityLvlLimit);
        return section.setText("hedit_power", kingData().guild.guildFightLimit);
    }
    section.setText("hedit_input", "");
    // The present declaration serves as a hint while the box is empty. Its values always hold
    // exactly one entry, so front() has something to read.
    if (name == DECLARATION) section.get<nx::EditBox>("hedit_input").setPlaceHolder(_shown.front());
    if (name == NAME) showNamePrice();
}

void GuildStetingManagerView::showNamePrice() {
    showPricedCaption(cell(NAME), "btn_save", getSettingGuildNameNeedMoney(), TEXT_CONFIRM);
}

// Gives the unfolded setting as a list of texts whose order is that of the rows on screen. This
// order must stay the same between calls, because values are compared and saved by position.
GuildStetingManagerView::Values GuildStetingManagerView::currentValues() const {
    const KingGuild& own = kingData().guild;
    Values names;
    switch (_seleAccessID) {
        case ACCESS_CHANGE_GUILD_DECLARATION:
            return {own.guildDeclaration};
        case ACCESS_CHANGE_GUILD_OPEN_RECRUIT:
            return recruiting(own.guildAutoJoin == 1, own.guildCityLvlLimit, own.guildFightLimit);
        case ACCESS_CHANGE_GUILD_NAME:
            return {own.guildName};
        case ACCESS_CHANGE_GUILD_IGNORE:
            return {own.guildTitle};
        case ACCESS_CHANGE_GUILD_CLASS_NAME:
            for (int memberClass = MEMBER_CLASS_2; memberClass <= MEMBER_CLASS_6; ++memberClass) {
                const GuildMemberClassVo* named = model<GuildModel>().getGuildMemberClassVo(memberClass);
                // A class without a name of its own still takes its place, so that index 0 remains
                // MEMBER_CLASS_2 and index 4 MEMBER_CLASS_6.
                names.push_back(named ? named->positionName : "");
            }
            return names;
        // Fortresses end up here, and so does the folded state, where the list is empty and the
        // result therefore equals _shown.
        default:
            for (const pt_guild_fortress_data& fortress : _fortressNameList) names.push_back(fortress.value);
            return names;
    }
}

// The alliance's summary comes for many reasons; unless this setting has changed, what is being typed stays.
void GuildStetingManagerView::onValuesCome() {
    // With "A" shown and "B" sent, "B" counts as saved, "C" as changed by others, and "A" leaves
    // the screen untouched. An empty _sent equals no values. The own change is tested first, so
    // saving a name identical to the one shown is still confirmed.
    const Values values = currentValues();
    const bool isOwn = values == _sent;
    if (!isOwn && values == _shown) return;
    showSection();
    if (isOwn) _sent.reset();
    // The first list of fortresses also differs from the empty _shown, so for them a change that
    // is not the player's own is drawn without a message.
    if (isOwn || _seleAccessID != ACCESS_CHANGE_GUILD_FORTRESS)
        showTips(lang(isOwn ? TEXT_SAVED : TEXT_CHANGED_BY_OTHERS));
}

void GuildStetingManagerView::onFortresses(const SC_GUILD_FORTRESS_LIST& list) {
    // The answer may arrive after the player has moved on to another setting, whose values it must
    // not disturb.
    if (_seleAccessID != ACCESS_CHANGE_GUILD_FORTRESS) return;
    _fortressNameList = list.fortress_list;
    // Sorting by type gives each fortress a steady row; saveNameRows takes the type from the same
    // index.
    std::ranges::sort(_fortressNameList, {},
                      [](const pt_guild_fortress_data& fortress) -> int { return fortress.type; });
    onValuesCome();
}

// Declaration and recruiting

void GuildStetingManagerView::bindDeclaration() {
    const Cell section = cell(DECLARATION);
    auto& box = section.get<nx::EditBox>("hedit_input");
    box.setMaxLength(LONGEST_DECLARATION);
    // Entering the box puts the present declaration into it for editing, which replaces any text
    // left there before.
    bindEvent(&box, &nx::EditBox::AttachWithIme, [&box] { box.setText(kingData().guild.guildDeclaration); });
    bindEvent(&box, &nx::EditBox::DetachWithIme,
              [section, &box] { section.setWidgetEnabled("btn_save", !box.getText().empty()); });
    section.bindClick("btn_save", [this, &box] {
        // The filtered text is both expected and sent; keeping the raw text in _sent would make
        // the answer look like somebody else's change whenever a word was filtered.
        _sent = Values{filtered(box.getText())};
        ctrl<GuildController>().reqSettingGuildDeclaration(_sent->front());
    });
}

void GuildStetingManagerView::bindRecruiting() {
    const Cell section = cell(LIMITED);
    // Each section's switch leads to the other one. The swap happens only when guildAutoJoin has
    // changed and onValuesCome redraws.
    cell(OPEN).bindClick("btn_switch", [this] { setOpen(false); });
    section.bindClick("btn_switch", [this] { setOpen(true); });
    for (const Name box : {"hedit_level", "hedit_power"})
        bindEvent(box, &nx::EditBox::DetachWithIme, [this] { tidyLimits(); });
    section.bindClick("btn_save", [this] {
        // The boxes are tidied once more on saving, so the numbers sent are the ones the player
        // sees.
        const auto [level, power] = tidyLimits();
        _sent = recruiting(false, level, power);
        ctrl<GuildController>().reqSettingGuildOpenRecruitLimit(level, power);
    });
}

void GuildStetingManagerView::setOpen(bool isOpen) {
    // Switching leaves both limits alone, so the expected values carry the present ones.
    _sent = recruiting(isOpen, kingData().guild.guildCityLvlLimit, kingData().guild.guildFightLimit);
    ctrl<GuildController>().reqSettingGuildOpenRecruit(isOpen);
}

// Writes the corrected numbers back into both boxes and returns them. The level goes up to the
// highest level of the King building, the power up to the largest int, and unreadable text falls
// back to the limit in force.
std::pair<int, int> GuildStetingManagerView::tidyLimits() {
    const KingGuild& own = kingData().guild;
    const int level = wholeNumber(getText("hedit_level"), own.guildCityLvlLimit,
                                  model<BuildModel>().getBuildMaxLev(BUILD_TYPE::King));
    const int power = wholeNumber(getText("hedit_power"), own.guildFightLimit, std::numeric_limits<int>::max());
    setText("hedit_level", level);
    setText("hedit_power", power);
    cell(LIMITED).setWidgetEnabled("btn_save", true);
    return {level, power};
}

// Name and short title

void GuildStetingManagerView::bindGuildName(Name name, void (GuildStetingManagerView::*save)(const std::string&)) {
    const Cell section = cell(name);
    bindEvent(&section.get<nx::EditBox>("hedit_input"), &nx::EditBox::DetachWithIme,
              [section] { section.setWidgetEnabled("btn_save", tidyName(section, "hedit_input")); });
    section.bindClick("btn_save", [this, section, save] { (this->*save)(typedName(section, "hedit_input")); });
}

void GuildStetingManagerView::saveName(const std::string& name) {
    if (name == kingData().guild.guildName) return showTips(lang(TEXT_SAME_NAME));
    if (!isFitToSend(name)) return;
    // The name is copied because the parameter refers to a temporary of the button's handler, and
    // send may run after that is gone. _sent is set inside, so nothing is expected unless the
    // request really goes out.
    const auto send = [this, name] {
        ctrl<GuildController>().reqSettingGuildName(name);
        _sent = Values{name};
    };
    payCoins("SettingGuildName", getSettingGuildNameNeedMoney(), send, opening());
}

void GuildStetingManagerView::saveTitle(const std::string& title) {
    if (!isFitToSend(title)) return;
    ctrl<GuildController>().reqSettingGuildTitle(title);
    _sent = Values{title};
}

// Names of classes and fortresses

void GuildStetingManagerView::bindNameRows(Name name) {
    const Cell section = cell(name);
    for (int index = 0; index < NAME_ROWS; ++index) {
        const Cell row = rowOf(section, index);
        bindEvent(&row.get<nx::EditBox>("hedit_input"), &nx::EditBox::DetachWithIme, [section, row] {
            const std::string typed = typedName(row, "hedit_input");
            row.setText("hedit_input", typed);
            row.setState("sp_mark", markOf(typed));
            // One name is enough to save, but a single bad one blocks all: one valid row and four
            // empty ones enable the button, one valid and one invalid do not. All rows are counted
            // again, as the button belongs to the whole section.
            section.setWidgetEnabled("btn_save", countRows(section, VALID) > 0 && countRows(section, INVALID) == 0);
        });
    }
    section.bindClick("btn_save", [this, section] { saveNameRows(section); });
}

// Rows without a value are greyed and can't be typed in. With three fortresses, rows 4 and 5 are
// disabled and labelled by their number; before the list has arrived, all five are.
void GuildStetingManagerView::showNameRows(Cell section, bool ofFortresses) {
    for (int index = 0; index < NAME_ROWS; ++index) {
        const Cell row = rowOf(section, index);
        const bool exists = index < std::ssize(_shown);
        row.setImage("img_row", ofFortresses ? "guild_fortress_icon.png"
                                             : "guild_classicon" + std::to_string(MEMBER_CLASS_2 + index) + ".png");
        row.setGray("img_row", !exists);
        row.setText("lab_current", exists ? _shown[index] : lang(Texts::GUILD_FORTRESS) + std::to_string(index + 1));
        row.setText("hedit_input", "");
        row.setWidgetEnabled("hedit_input", exists);
        row.setState("sp_mark", NO_MARK);
    }
}

void GuildStetingManagerView::saveNameRows(Cell section) {
    if (countRows(section, INVALID) > 0) return showTips(lang(Texts::FORBIDDEN_WORD));
    const bool ofFortresses = _seleAccessID == ACCESS_CHANGE_GUILD_FORTRESS;
    std::vector<pt_guild_class> classes;
    std::vector<pt_guild_fortress_data> fortresses;
    // Empty rows keep their names, so the expectation starts from what is shown. With A, B, C
    // shown and only X typed in the second row, _sent becomes A, X, C while the request carries X
    // alone.
    _sent = _shown;
    for (int index = 0; index < std::min<int>(NAME_ROWS, std::ssize(_shown)); ++index) {
        const std::string name = typedName(rowOf(section, index), "hedit_input");
        if (name.empty()) continue;
        (*_sent)[index] = name;
        if (ofFortresses)
            fortresses.push_back({_fortressNameList[index].type, name});
        else
            classes.push_back({MEMBER_CLASS_2 + index, name});
    }
    if (ofFortresses) return ctrl<GuildController>().reqSettingGuildFortressName(std::move(fortresses));
    ctrl<GuildController>().reqSettingGuildClassName(std::move(classes));
}

}  // namespace corvanth
