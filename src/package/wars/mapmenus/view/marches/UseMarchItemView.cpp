/*
 * Offers the items of one subtype for a march and sends the recall request with the one chosen.
 * The same request serves recalling and dissolving; only the title and an extra question differ.
 * The view also closes by itself when its march changes state or is removed.
 */
#include "package/wars/mapmenus/view/marches/UseMarchItemView.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "package/land/scene/SceneController.h"
#include "package/wars/mapmenus/view/marches/ItemOffer.h"

namespace corvanth {
namespace {}  // namespace

void UseMarchItemView::bindAllEvents() { bindClick("btn_close", &UseMarchItemView::closeUI); }

void UseMarchItemView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::OneMarchStateChange, &UseMarchItemView::onStateChange);
    addGlobalEventHandler(Event::RemoveMarch, &UseMarchItemView::onStateChange);
}

void UseMarchItemView::active(Id64 march, int itemSubtype) {
    const bool dissolves = itemSubtype == ITEM_SUB_TYPE::DISS_TEAM;
    _march = march;
    setText("lab_title", lang(dissolves ? Texts::DISSOLVE_RALLY : Texts::RECALL));
    showList("wt_items", ItemOffer::ofKind(ITEM_TYPE::OTHN, itemSubtype), [=, this](Cell row, const ItemOffer& item) {
        item.show(row, [=, this] {
            // A recall goes ahead at once, while dissolving a rally first has to be confirmed.
            if (!dissolves) return use(item);
            confirm(lang(Texts::DISSOLVE_RALLY_SURE), [this, item] { use(item); });
        });
    });
}

void UseMarchItemView::use(const ItemOffer& item) {
    item.take("moveBuildView", opening(), [this, goods = item.goods](SceneDefine::BuyFlag buy) {
        ctrl<SceneController>().reqRecallMarch(_march, goods, buy);
        // Only the use of an owned item closes the view here; otherwise it stays open, and an
        // event about this march can still close it.
        if (buy == SceneDefine::USE_OWN_ITEM) closeUI();
    });
}

void UseMarchItemView::onStateChange(const Id64& march) {
    if (march == _march) closeUI();
}

}  // namespace corvanth
