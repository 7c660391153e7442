/*
 * Shows guild attributes in two sections: the sums from the equipment, then the bonuses handed in
 * by the caller. Headings and attributes go into one flat vector, and the cell filler tells them
 * apart by their number alone.
 */
#include "package/goods/kingequip/view/KingEquipAttrTipsView.h"

#include "core/utils/FitList.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/kingequip/view/EquipWidgets.h"
#include "platform/widget/Widgets.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

constexpr int TEXT_OF_EQUIPMENT = 59015, TEXT_OF_GUILD = 59016, TEXT_GUILD_SUFFIX = 59017;

struct Line {
    std::string name, value;  // a heading has no value
    int number = 0;           // in its section, from 1
};

}  // namespace

void KingEquipAttrTipsView::active(const std::vector<pt_attr>& guildBonuses) {
    bindClick("btn_close", &KingEquipAttrTipsView::closeUI);
    std::vector<Line> lines{{lang(TEXT_OF_EQUIPMENT)}};
    const auto add = [&lines](int key, int value, const std::string& suffix) {
        // Counts on from the line before. A heading has number 0, so the first attribute under it
        // gets 1 and each section starts afresh. The vector must already hold a heading here.
        lines.push_back({kingData().getAttrName(key), "+" + toValueString(value) + suffix, lines.back().number + 1});
    };
    for (const EquipAttr& sum : equipment().getEquipAllAttr())
        if (isGuildAttr(sum.key)) add(sum.key, sum.value, "");
    lines.push_back({lang(TEXT_OF_GUILD)});
    for (const pt_attr& bonus : guildBonuses) add(bonus.type, bonus.value, lang(TEXT_GUILD_SUFFIX));

    showList("lv_lines", lines, [](Cell c, const Line& line) {
        c.setState("sc_line", line.number ? 1 : 0);
        c.setText(line.number ? "lab_attr" : "lab_section", line.name);
        c.setText("lab_value", line.value);
        // Marks every other line of a section, 1, 3 and so on, and no heading, as 0 is even.
        c.setVisible("img_mark", line.number % 2 == 1);
    });
    fitListHeight(*this, "lv_lines", 100, 600);
}

}  // namespace corvanth
