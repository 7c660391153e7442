/*
 * Fills the attribute, trait and skill widgets from the current hero on each refresh; the two
 * buttons read heroID() at the moment of the click.
 */
#include "package/goods/hero/view/HeroPropertyContentView.h"

#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {
void HeroPropertyContentView::bindAllEvents() {
    bindClick("btn_detail", [this] { ctrl<HeroController>().openHeroPropertyView(heroID()); });
    bindClick("btn_strategy", [this] { ctrl<HeroController>().openHeroStrategyView(heroID()); });
}

void HeroPropertyContentView::refresh() {
    // The last type's value doubles as the cell count, which holds while types run from 1: indexes
    // 0 to 2 give types 1 to 3.
    showCells("wt_attrs", HeroDefine::TYPE::INTELLIGENT, [this](Cell attribute, int index) {
        const int type = HeroDefine::TYPE::CONTROL + index;
        attribute.setImage("img_attr", heroTypeIcon(type));
        attribute.setText("lab_attr", heroTypeName(type));
        attribute.setText("lab_value", hero().getAttributes().of(type));
    });
    setText("lab_features", hero().getFeatures());
    showSkillSlots(*this, "wt_skills", hero());
}

}  // namespace corvanth
