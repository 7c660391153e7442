/*
 * Lists the defending heroes, one block each, with control shown as a strength bonus and brain as
 * a defence bonus. Politics is left out. The view keeps no data of its own: active draws what the
 * opener passes in.
 */
#include "package/goods/hero/view/DefenseHereDetailView.h"

#include "config/Params.h"
#include "config/Texts.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {
namespace {

void fillDefender(Cell block, const HeroVo& hero) {
    using namespace HeroDefine::TYPE;
    block.setText("lab_name", hero.getName(), heroColor(hero.getQuality()));
    block.setText("lab_level", lang(Texts::AT_LEVEL, hero.getLv()));
    block.setStars("star", hero.getStar());
    showHeroBonus(block.cell("wt_control"),
                  attributeBonus(CONTROL, hero.getAttributeControl(), Texts::HERO_STRENGTH, Params::HERO_COMMAND));
    showHeroBonus(block.cell("wt_brain"), attributeBonus(INTELLIGENT, hero.getAttributeIntelligent(),
                                                         Texts::HERO_DEFENCE, Params::HERO_DEFENCE));
}

}  // namespace

void DefenseHereDetailView::bindAllEvents() {
    bindClick("btn_close", &DefenseHereDetailView::closeUI);
    bindClick("btn_ok", &DefenseHereDetailView::closeUI);
}

void DefenseHereDetailView::active(const HeroModel::Heroes& defenders) {
    // The notice and the list are both set on each opening, so an empty set of defenders shows the
    // notice over a list without blocks.
    setVisible("lab_nobody", defenders.empty());
    showList("wt_heroes", defenders, fillDefender);
}

}  // namespace corvanth
