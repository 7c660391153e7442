/*
 * Fills pieces of layout that several alliance screens share, and cleans and checks the text typed
 * into their boxes. Most functions take a Cell and write into its children by fixed names, so the
 * layout passed in must contain them. The foldable lists work in two steps: addMemberRows and the
 * screens collect ListRow entries, then showRows hands them to the list, which calls each row's
 * fill. For names, tidyName corrects the box when it is left, typedName reads it, and isFitToSend
 * makes the last check before a request.
 */
#include "package/people/guild/widgets/GuildWidgets.h"

#include <algorithm>

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/Utility.h"
#include "package/common/tips/TipsController.h"
#include "package/people/guild/model/GuildModel.h"
#include "platform/text/Utf8.h"
#include "platform/text/WordFilterUtil.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_TOO_MANY_LABELS = 25021, TEXT_VIP = 25041;
constexpr int TEXT_LEVEL = 27077;

void toggleLabel(std::vector<int>& chosen, int label) {
    // Removal comes first, so a chosen label can be taken away even when the limit is reached.
    if (std::erase(chosen, label)) return;
    if (chosen.size() >= GuildDefine::MOST_LABELS) return showTips(lang(TEXT_TOO_MANY_LABELS));
    chosen.push_back(label);
}

}  // namespace

void showPricedCaption(Cell in, Cell::Name button, int coins, int text) {
    // The price is rich text that turns red when the player has too few coins.
    const std::string price = priceTextRedIfShort(MoneyType::Coin, coins, "#fffefe");
    in.cell(button).setText("rlab_price", "<font font-size=26>" + price + "</font>　" + lang(text));
}

void fitToBanner(Cell page, Cell::Name panel) {
    constexpr float PAGE_PADDING = 16;
    const nx::Widget& banner = page.get("fullScreen_img_titleDes");
    // The banner keeps its proportions when stretched to the page's width. A banner of 720 by 300
    // on a page 1080 wide is 450 high, which leaves 434 for the panel after the padding.
    page.get(panel).setHeight(banner.getHeight() * page.root().getWidth() / banner.getWidth() - PAGE_PADDING);
}

void showGuildLabels(Cell in, const std::vector<int>& labels) {
    for (std::size_t slot = 0; slot < GuildDefine::MOST_LABELS; ++slot) {
        // A slot past the end of the list and a label the model doesn't know both give null, and
        // the chip is hidden. Labels beyond MOST_LABELS are not shown.
        const GuildLabel* label = slot < labels.size() ? model<GuildModel>().getGuildLabelVo(labels[slot]) : nullptr;
        const Cell chip = in.cell("btn_labelItem" + std::to_string(slot + 1));
        chip.root().setVisible(label);
        if (label) chip.setText("lab_label", lang(label->labelName));
    }
}

void showLabelPicker(Cell in, std::vector<int>& chosen) {
    // The pointer to chosen stays in the handlers, so each tap works on the caller's own list.
    // Only the tapped entry is marked again, since a toggle never changes another label.
    in.showList("pgv1", model<GuildModel>().getGuildLabelList(), [chosen = &chosen](Cell c, const GuildLabel& label) {
        const auto mark = [c, chosen, id = label.labelID] {
            c.setState("sc_label", std::ranges::count(*chosen, id) ? 0 : 1);
        };
        for (const Cell::Name button : {"btn_lableUp", "btn_lableDown"}) {
            c.setText(button, lang(label.labelName));
            c.bindClick(button, [mark, chosen, id = label.labelID] {
                toggleLabel(*chosen, id);
                mark();
            });
        }
        mark();
    });
}

void showMemberHead(Cell in, const GuildMemberVo& member) {
    in.setImage("img_head", member.getPlayerHead());
    in.setText("lab_name", member.name);
    in.setVisible("imgVipBg", member.vip > 0);
    in.setText("lab_vip", lang(TEXT_VIP, member.vip));
}

void showMember(Cell card, const GuildMemberVo& member, std::string_view status) {
    showMemberHead(card, member);
    card.setText("lab_fight", member.fight);
    card.setText("lab_status", status);
}

void showFold(Cell title, bool isOpen) { title.get("img_arrow").setRotation(isOpen ? 90 : 0); }

void showScienceIcon(Cell in, const GuildScienceVo& science) {
    in.setImage("img_icon", science.getIcon());
    in.setVisible("img_recommend", model<GuildModel>().isRecommended(science.getId()));
}

void showScienceStars(Cell in, const GuildScienceVo& science, bool pointsAtNext) {
    const int next = pointsAtNext ? science.getStarExp().stars : -1;
    in.showCells("wt_stars", science.getStarCount(), [next, stars = science.getStar()](Cell c, int place) {
        // Each place shows its own share of the total: with 2.5 stars, places 0 and 1 are full,
        // place 2 is half full and the rest are empty. A next of -1 matches no place, which hides
        // the pointer everywhere.
        c.get<nx::StarBar>("star").setStars(std::clamp(stars - static_cast<float>(place), 0.f, 1.f));
        c.setVisible("img_next", place == next);
    });
}

void showScienceHeader(Cell dialog, const GuildScienceVo& science) {
    showScienceIcon(dialog, science);
    dialog.setText("lab_titleName", science.getName());
    dialog.setText("lab_des", science.getDes());
    dialog.setText("lab_level", lang(TEXT_LEVEL) + std::to_string(science.getLv()));
    dialog.setText("lab_now", lang(Texts::PLUS) + science.getEffValue());
    dialog.setVisible("wt_next", !science.getIsMaxLv());
    // The next effect is asked for only below the highest level.
    if (!science.getIsMaxLv()) dialog.setText("lab_next", lang(Texts::PLUS) + science.getNextEffValue());
}

void showRows(Cell in, Cell::Name name, const std::vector<ListRow>& rows) {
    auto& list = in.get<nx::ListView>(name);
    const float offset = list.getOffset();
    // The list is emptied before the kinds change, so an old item count never meets the new rows;
    // rows.at throws for an index past the end.
    list.setItemCount(0);
    list.setItemKinds([rows](int index) { return rows.at(static_cast<std::size_t>(index)).kind; });
    in.showList(name, rows, [](Cell c, const ListRow& row) { row.fill(c); });
    // Going to the bottom reveals the largest offset the new rows allow. If the list stood at 900
    // and folding leaves 600, it ends at 600; an offset of 200 is kept.
    list.jumpToBottom();
    list.setOffset(std::min(offset, list.getOffset()));
}

void addMemberRows(std::vector<ListRow>& rows, std::string kind, const std::vector<GuildMemberVo>& members,
                   std::size_t columns, std::function<void(Cell, const GuildMemberVo&)> fill) {
    // Seven members in three columns make rows of 3, 3 and 1. columns must be above zero, or the
    // loop would never advance.
    for (std::size_t first = 0; first < members.size(); first += columns) {
        const auto part = std::span(members).subspan(first, std::min(columns, members.size() - first));
        // Each row keeps copies of its members, because it is filled later, when the caller's list
        // may be gone.
        rows.push_back({kind, [fill, shown = std::vector(part.begin(), part.end())](Cell row) {
                            row.showList("wt_cards", shown, [fill](Cell c, const GuildMemberVo& member) {
                                fill(c.cell("wt_member"), member);
                            });
                        }});
    }
}

std::string filtered(std::string_view text) { return Game->wordFilterUtil.filter(text).text; }
bool hasForbiddenWords(std::string_view text) { return Game->wordFilterUtil.filter(text).found > 0; }

std::string typedName(Cell in, Cell::Name box) { return std::string(nx::trimmed(in.getText(box))); }

bool isLongEnough(std::string_view name) {
    // Counts characters and not bytes, so letters that take several bytes in UTF-8 don't make a
    // short name pass.
    return utility::GetStringWordNum(name).characters >= GuildDefine::GUILD_NAME_MIN_STR_LEN;
}

bool tidyName(Cell in, Cell::Name box) {
    const std::string name(nx::trimmed(utility::filter_spec_chars(in.getText(box))));
    // The cleaned text goes back into the box, so typedName later reads what was measured here.
    in.setText(box, name);
    return isLongEnough(name);
}

bool isFitToSend(const std::string& name) {
    if (!name.empty() && !hasForbiddenWords(name)) return true;
    showTips(lang(name.empty() ? Texts::NAME_IS_EMPTY : Texts::FORBIDDEN_WORD));
    return false;
}

}  // namespace corvanth
