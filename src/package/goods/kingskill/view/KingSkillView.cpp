/*
 * Shows the talent trees of a page, row by row with the lines between them, and lets the player
 * reset or activate the page. _page and _tree say what is shown; tabs and trees change them and
 * then call refresh, which redraws everything from the model. Server updates take the same path,
 * while a change in the bag redraws only the bottom part. Requests go out through the controller,
 * and the view changes once the data event comes back.
 */
#include "package/goods/kingskill/view/KingSkillView.h"

#include "config/Sounds.h"
#include "config/defines/GameDefine.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/KingEvents.h"
#include "core/managers/Audio.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/goods/kingskill/KingSkillController.h"
#include "package/goods/kingskill/view/TalentWidgets.h"
#include "package/goods/vip/VipController.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_POINTS = 8221, TEXT_RESET = 8307, TEXT_ACTIVATE = 8309, TEXT_SURE_TO_RESET = 8312;
constexpr int TEXT_ACTIVATE_NEXT = 509380;
// Stands for no picture. It cannot be 0, since 0 is the number of a real one.
constexpr int NO_LINES = 100;
// The lines between two rows, by the number of talents above and below.
constexpr int LINES[4][3] = {{NO_LINES, NO_LINES, NO_LINES}, {0, 1, 3}, {6, 2, NO_LINES}, {7, NO_LINES, 4}};

int linesBetween(std::size_t above, std::size_t below) {
    // The first index is the count above and the second the count below less one, so below must be
    // at least 1. One talent above three gives LINES[1][2], picture 3; two above one give
    // LINES[2][0], picture 6. The top row has 0 above it and gets no lines, as does any count
    // beyond the table.
    return above < std::size(LINES) && below <= std::size(LINES[0]) ? LINES[above][below - 1] : NO_LINES;
}

bool hasResetItems(const TalentPageRow& page) { return model<BagModel>().checkBagNumIsEnoughByTID(page.tid, page.num); }

std::string resetCost(const TalentPageRow& page) {
    // The items are preferred, and coins are asked only when the bag holds too few of them.
    // onReset makes the same choice, so the price shown and the price charged have to change
    // together.
    if (!hasResetItems(page)) return priceText(MoneyType::Coin, page.price, "#f8f2e6");
    return "<image valign=center width=39 height=39 src=" + createBaseItemVo(page.tid).getIconPath() + "></image>" +
           std::to_string(page.num);
}

std::string activateCaption(const KingSkillVo& page) {
    // A page already bought costs nothing to put in use, so its caption names no price.
    if (page.getPageSkillIsActivateIng()) return lang(TEXT_ACTIVATE_NEXT);
    const bool isFree = kingData().getVip() >= KingSkillDefine::VIP_FEER_LVL;
    return lang(TEXT_ACTIVATE,
                Markup(isFree ? "" : priceText(MoneyType::Coin, page.getCfg().activate_cost, "#f8f2e6")));
}

}  // namespace

void KingSkillView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_reset", &KingSkillView::onReset);
    bindClick("btn_activate", [this] { ctrl<KingSkillController>().activicePageSkill(_page); });
}

void KingSkillView::addAllGlobalEventHandler() {
    FullScreenViewMaster::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateKingSkillData, &KingSkillView::refresh);
    addGlobalEventHandler(Event::UpdateResetSkillPageSuccess, &KingSkillView::toTop);
    // The reset cost depends on the items in the bag, so it has to be worked out again when they
    // change.
    addGlobalEventHandler(Event::bagUpdate, &KingSkillView::showBottom);
}

void KingSkillView::active(int page, int locatedTalent) {
    setTitle("com_titleName_kingSkill_pictxt.png");
    setPanelBg(PathUtil::getJpgPath("kingSkill_bg"));
    setTitleDes(PathUtil::getJpgPath("kingSkill_titleDes_bg"));
    const TalentRow* located = locatedTalent ? &getKingTalentBaseCfgVo(locatedTalent) : nullptr;
    _page = page;
    // Without a talent to locate, the tree chosen last stays chosen.
    if (located) _tree = located->type;
    // The rows have to be filled before the list can jump to one of them.
    refresh();
    get<nx::ListView>("lv_rows").jumpToItem(located ? located->layer - 1 : 0);
}

void KingSkillView::refresh() {
    showTalentPages(*this, _page, [this](int page) { onPageTap(page); });
    showTrees();
    showRows();
    showBottom();
}

void KingSkillView::toTop() { get<nx::ListView>("lv_rows").jumpToTop(); }

void KingSkillView::onPageTap(int page) {
    // Returns before _page is changed, so the page on show stays while the player reads why the
    // other is locked.
    if (talentPage(page).getKingSkillIsLocking())
        return confirm(explainLock(page, [] { ctrl<VipController>().openVipView(); }));
    _page = page;
    refresh();
    toTop();
}

void KingSkillView::showTrees() {
    showList("lv_trees", talentPage(_page).getCfg().index, [this](Cell c, const TalentTree& tree) {
        const bool isChosen = tree.type == _tree;
        const int total = talentPage(_page).getSubTypePageTotalSkillLvl(tree.type);
        c.setImage("img_bg", isChosen ? "kit/row-on" : "kit/row");
        c.setImage("img_tree",
                   std::string("kingSkill_tab_") + (isChosen ? "down_" : "up_") + std::to_string(tree.type) + ".png");
        c.setText("lab_tree", lang(tree.name) + "x" + std::to_string(total));
        Audio::setBtnAudioId(&c.root(), Sounds::TAB);
        // The type is copied, because tree is a reference and the tap comes long after this
        // callback has returned.
        c.bindClick([this, type = tree.type] {
            _tree = type;
            refresh();
            toTop();
        });
    });
}

void KingSkillView::showRows() {
    const auto rows = talentPage(_page).getSubTypePageSkillList(_tree);
    // The rows are captured by value: the callback needs the row above as well as its own, and
    // must not depend on this function's local variable.
    showCells("lv_rows", static_cast<int>(rows.size()), [this, rows](Cell row, int index) {
        const int lines = linesBetween(index ? rows[index - 1].size() : 0, rows[index].size());
        row.setVisible("img_lines", lines != NO_LINES);
        if (lines != NO_LINES) row.setImage("img_lines", "kit/branch-" + std::to_string(lines));
        row.showList("wt_cells", rows[index], [this](Cell c, const TalentRow* talent) {
            // Gray means that the talent's conditions are not met, not that it is unlearned; a
            // talent open at level 0 is in color.
            showTalent(c, *talent, !talentPage(_page).getPreposeSkillSatisfy(*talent));
            showTalentLevel(c, talentPage(_page), *talent, " / ");
            c.bindClick([this, talent] { ctrl<KingSkillController>().openKingDefenceView(_page, talent->key); });
        });
    });
}

void KingSkillView::showBottom() {
    const KingSkillVo& page = talentPage(_page);
    setText("rlab_points", lang(TEXT_POINTS, page.getSkillPoint()));
    setText("rlab_reset", lang(TEXT_RESET, Markup(resetCost(page.getCfg()))));
    // With no level learned in any tree there is nothing to give back.
    setWidgetEnabled("btn_reset", page.getSubTypeTotalSkillLvl() > 0);
    setState("sc_activate", page.getPageSkillIsActivate() ? 1 : 0);
    setText("rlab_activate", activateCaption(page));
}

void KingSkillView::onReset() {
    const TalentPageRow& page = talentPage(_page).getCfg();
    // The page and the coins are fixed when the question opens, so the reset asked for is the one
    // the player was shown, even if _page changes meanwhile. With enough items the coins are 0.
    const auto reset = [this, id = _page, coins = hasResetItems(page) ? 0 : page.price] {
        // Only the id is captured here, so this last step does not need the view.
        confirmCoins("KingSkillViewReset", coins, "", [id] { ctrl<KingSkillController>().reqResetSkillPage(id); });
    };
    confirm({.msg = lang(TEXT_SURE_TO_RESET, page.num),
             .okCallBack = reset,
             .okLabel = lang(TEXT_RESET, ""),
             .okCustomParam = resetCost(page)});
}

}  // namespace corvanth
