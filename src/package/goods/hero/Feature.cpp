// The heroes.
#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/view/DefenseHereDetailView.h"
#include "package/goods/hero/view/HeroChooseView.h"
#include "package/goods/hero/view/HeroInfoSmallView.h"
#include "package/goods/hero/view/HeroInfoView.h"
#include "package/goods/hero/view/HeroNotHaveInfoView.h"
#include "package/goods/hero/view/HeroPropertyContentView.h"
#include "package/goods/hero/view/HeroPropertyMaxView.h"
#include "package/goods/hero/view/HeroPropertyView.h"
#include "package/goods/hero/view/HeroStrategyView.h"
#include "package/goods/hero/view/HeroView.h"
#include "package/goods/hero/view/growth/HeroSoulExchangeView.h"
#include "package/goods/hero/view/growth/HeroSoulSourceView.h"
#include "package/goods/hero/view/growth/HeroUpLevelVeiw.h"
#include "package/goods/hero/view/growth/HeroUpStarSuccessView.h"
#include "package/goods/hero/view/growth/HeroUpStarView.h"
#include "package/goods/hero/view/growth/HeroUpStepSuccessView.h"
#include "package/goods/hero/view/growth/HeroUseSoldierBookView.h"
#include "package/goods/hero/view/skills/HeroAwardSkillView.h"
#include "package/goods/hero/view/skills/HeroSkillContentView.h"
#include "package/goods/hero/view/skills/HeroSkillForgetView.h"
#include "package/goods/hero/view/skills/HeroSkillSplitView.h"
#include "package/goods/hero/view/skills/HeroSkillStoreView.h"
#include "package/goods/hero/view/skills/HeroSkillUpLevelView.h"
#include "package/goods/hero/view/skills/TipSkillInfoView.h"

namespace corvanth {

// The openers in HeroController name only a screen's class, so the kind of screen it is gets
// settled here. A new hero screen needs an entry in one of these lists as well as its opener.
void heroFeature(FeatureRegistry& game) {
    game.controller<HeroController>({.id = 9, .protocol = {"HeroProtocol"}});
    game.screens<DefenseHereDetailView, HeroInfoSmallView, HeroPropertyMaxView, HeroPropertyView, HeroSkillForgetView,
                 HeroSkillSplitView, HeroSkillUpLevelView, HeroSoulExchangeView, HeroSoulSourceView, HeroStrategyView>(
        DIALOG);
    // This variant of FORM is for the skill award alone; the two success screens below take plain
    // FORM.
    game.screens<HeroAwardSkillView>(FORM.leftInPeace());
    game.screens<HeroChooseView, HeroInfoView, HeroNotHaveInfoView, HeroSkillStoreView, HeroView>(PANEL);
    // HeroController has no openers for these four, unlike the other screens registered here.
    game.screens<HeroPropertyContentView, HeroSkillContentView, HeroUpLevelVeiw, HeroUpStarView>(PAGE);
    game.screens<HeroUpStarSuccessView, HeroUpStepSuccessView>(FORM);
    // This screen takes its own variant of DIALOG and so stays out of the long list above.
    game.screens<HeroUseSoldierBookView>(DIALOG.leftInPeace());
    // The tip is opened and closed by a pair of global events that HeroController handles.
    game.screens<TipSkillInfoView>(HINT);
    // The controller is looked up when the link is followed, not while registering. The link's
    // parameter is ignored, so the link leads to the hero list and cannot pick a hero.
    game.link(LinkDefine::HERO_VIEW, [](const LinkParam&) { ctrl<HeroController>().openHeroView(); });
}

}  // namespace corvanth
