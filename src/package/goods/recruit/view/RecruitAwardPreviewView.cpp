/*
 * Shows what the hero draws can bring in a paged view, one page for each kind, with heroes and
 * items as two parts of one grid. active builds the pages, and fillPage takes each page's pool
 * from RecruitModel. A click on a hero opens its details.
 */
#include "package/goods/recruit/view/RecruitAwardPreviewView.h"

#include "config/rows/HeroRows.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/goods/recruit/model/RecruitModel.h"
#include "package/goods/recruit/widgets/RecruitWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {

using namespace RecruitDefine;

namespace {

void fillHero(Cell cell, int hero) {
    showHeroPrize(cell, hero);
    cell.bindClick("wt_hero", [hero] {
        const HeroRow& row = model<HeroModel>().getHero(hero).getCfg();
        // Describes the hero as new, at level 1 with one star and step 0; the three attributes
        // come from its config row.
        ctrl<HeroController>().showHeroInfo({.id = hero,
                                             .lvl = 1,
                                             .star = 1,
                                             .step = 0,
                                             .control = row.control,
                                             .politics = row.politics,
                                             .brain = row.brain});
    });
}

}  // namespace

void RecruitAwardPreviewView::active() {
    // Hight serves as the page count, since the types count up from 1: page 0 shows Normal and
    // page 1 shows Normal + 1, which is Hight.
    showCells("pgv_pools", RECRUIT_TYPE::Hight,
              [this](Cell page, int index) { fillPage(page, RECRUIT_TYPE::Normal + index); });
    get<nx::PageView>("pgv_pools").jumpToPage(0);
    showPagedTabs("pgv_pools", {"tab1", "tab2"});
}

void RecruitAwardPreviewView::fillPage(Cell page, int type) {
    const RecruitModel::Pool pool = RecruitModel::getPreviewDataByType(type);
    showGridParts(page, "lv_pool", gridPart(pool.prizes, fillHero), get("wt_heading"),
                  gridPart(pool.items, [](Cell cell, int tid) { showItemPrize(cell, tid, 0, true); }));
    page.get<nx::ListView>("lv_pool").jumpToTop();
}

}  // namespace corvanth
