/*
 * Lists how values changed after an appointment, grouped by building. `active` flattens the nested
 * changes into one list, a heading for each building followed by its changed values, and `lineOf`
 * and `fillLine` turn these into text and rows. Both buttons just close the view.
 */
#include "package/land/building/view/posts/AppointedHeroResultView.h"

#include "config/ConfigManager.h"
#include "config/rows/HeroRows.h"
#include "config/rows/TextRows.h"
#include "core/GameMode.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/FitList.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/land/building/model/BuildModel.h"
#include "platform/widget/ListView.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

constexpr int POST_EFFECT = -1;
// A list at its greatest height holds just under twelve such rows, 620 / 52 being 11.9.
constexpr float ROW_HEIGHT = 52, HIGHEST_LIST = 620;

// A building's name, or one of its values.
struct Line {
    std::string title, before, after;
    bool hasRisen = false;
};

// The unit depends on the key. A raw 250 goes to percentText as 0.025 for the post's own effect
// and as 2.5 for a percent attribute, and is printed as 250 otherwise. A key found in neither
// table gets an empty title.
Line lineOf(int buildType, const pt_attr_change_data& change) {
    const AppointRow* post = model<BuildModel>().getAppointCfgByType(buildType);
    const AttributeRow* attribute = Game->Config.getConfig<AttributeRow>().find(change.key);
    const bool isPost = change.key == POST_EFFECT;
    const auto text = [&](int value) {
        if (isPost) return percentText(value / 10'000.0);
        return attribute && attribute->isPercent == 1 ? percentText(value / 100.0) : std::to_string(value);
    };
    return {isPost && post ? lang(post->name)
            : attribute    ? lang(attribute->name)
                           : Markup(),
            text(change.before_change), text(change.after_change), change.after_change > change.before_change};
}

void fillLine(Cell row, const Line& line) {
    // A heading has no `after`, while a value's text is not empty even at 0, so this tells the two
    // kinds of row apart.
    row.setState("sc_row", !line.after.empty());
    row.setText("lab_section", line.title);
    row.setText("lab_label", line.title);
    row.setText("lab_before", line.before);
    row.setText("lab_after", line.after, line.hasRisen ? ColorUtil::GREEN : ColorUtil::RED);
    row.setImage("img_arrow", line.hasRisen ? "com_add_troop_limit.png" : "com_arrow_downred.png");
}

}  // namespace

void AppointedHeroResultView::bindAllEvents() {
    bindClick("btn_ok", &AppointedHeroResultView::closeUI);
    bindClick("btn_close", &AppointedHeroResultView::closeUI);
}

void AppointedHeroResultView::active(const std::vector<pt_attr_change>& changes) {
    std::vector<Line> lines;
    for (const pt_attr_change& building : changes) {
        lines.push_back({model<BuildModel>().getBuildNameByType(building.type)});
        // Unchanged values are dropped, because `fillLine` knows just risen and fallen and would
        // paint them red.
        for (const pt_attr_change_data& change : building.change_list)
            if (change.before_change != change.after_change) lines.push_back(lineOf(building.type, change));
    }
    showList("lv_changes", lines, fillLine);
    fitListHeight(*this, "lv_changes", ROW_HEIGHT, HIGHEST_LIST);
}

}  // namespace corvanth
