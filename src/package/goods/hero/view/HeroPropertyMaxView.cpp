/*
 * Lets the base class fill the whole screen, then writes the bars, level and stars again with
 * their highest values. The base call must stay first, or it would overwrite them.
 */
#include "package/goods/hero/view/HeroPropertyMaxView.h"

#include "config/Texts.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {

void HeroPropertyMaxView::refresh() {
    HeroPropertyView::refresh();
    const HeroAttributes most = model<HeroModel>().getHeroMaxLvAttr(heroID());
    showAttributeBars(*this, "wt_attrs", most, most);
    setText("lab_level", std::to_string(HeroDefine::HERO_UP_LEVEL_MAX_LEVEL) + lang(Texts::LEVEL_SUFFIX));
    setStars("star", HeroDefine::MAX_STAR);
}

}  // namespace corvanth
