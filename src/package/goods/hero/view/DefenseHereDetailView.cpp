#include "package/goods/hero/view/DefenseHereDetailView.h"

#include "config/Params.h"
#include "config/Texts.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_TITLE = 10168, TEXT_BONUSES = 10169, TEXT_STRENGTH = 10170, TEXT_DEFENCE = 10171;

void fillDefender(Cell block, const HeroVo& hero) {
    using namespace HeroDefine::TYPE;
    block.setText("lab_name", hero.getName(), heroColor(hero.getQuality()));
    block.setText("lab_level", lang(Texts::AT_LEVEL, hero.getLv()));
    block.setStars("star", hero.getStar());
    block.setText("lab_section", lang(TEXT_BONUSES));
    showHeroBonus(block.cell("wt_control"),
                  attributeBonus(CONTROL, hero.getAttributeControl(), TEXT_STRENGTH, Params::HERO_COMMAND));
    showHeroBonus(block.cell("wt_brain"),
                  attributeBonus(INTELLIGENT, hero.getAttributeIntelligent(), TEXT_DEFENCE, Params::HERO_DEFENCE));
}

}  // namespace

void DefenseHereDetailView::bindAllEvents() {
    bindClick("btn_close", &DefenseHereDetailView::closeUI);
    bindClick("btn_ok", &DefenseHereDetailView::closeUI);
}

void DefenseHereDetailView::active(const HeroModel::Heroes& defenders) {
    setTexts(*this, {{"lab_title", TEXT_TITLE}, {"btn_ok", Texts::CONFIRM}});
    setVisible("lab_nobody", defenders.empty());
    showList("wt_heroes", defenders, fillDefender);
}

}  // namespace corvanth
