/*
 * Draws the equipment slots and, below them, one of three states: the summary when no slot is
 * chosen, the spare pieces when the chosen slot is empty, or the worn piece with its details,
 * upgrade or break. Clicks on slots and tabs go through choose(), which ends in refresh(), and
 * most global events call refresh() directly. It rereads the model and settles _chooseId and _tab
 * before it draws. Buttons only send requests, so the screen changes when the resulting events
 * arrive.
 */
#include "package/goods/kingequip/view/KingEquipView.h"

#include <algorithm>
#include <utility>

#include "config/Effects.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/KingEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/events/WorldEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/PathUtil.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/model/PropsDefine.h"
#include "package/goods/bag/model/InBag.h"
#include "package/goods/kingequip/KingEquipController.h"
#include "package/goods/kingequip/view/EquipWidgets.h"
#include "package/goods/kingequip/view/KingEquipChangeView.h"
#include "package/goods/kingequip/view/KingEquipPutInView.h"
#include "platform/widget/ListView.h"

namespace corvanth {

// Their one use here is as template arguments in findEquipment(), so a declaration is enough.
class KingEquipBagView;
class KingInfoView;

namespace {

using namespace KingEquipDefine;

constexpr int TEXT_TAKE_OFF = 59008, TEXT_CHANGE = 59009, TEXT_INHERIT = 59010, TEXT_UPGRADE = 59011;
constexpr int TEXT_OF_SUIT = 509399, TEXT_SLOT_OPENS_AT = 509400, TEXT_MORE_BONUSES = 509401;
constexpr int TEXT_NO_STONES = 59030, TEXT_NO_BREAK_ITEMS = 59032, TEXT_BREAK = 59532;
constexpr int TEXT_SURE_TO_BREAK = 509410, TEXT_UPGRADE_COST = 59544, TEXT_BREAK_COST = 59545, TEXT_SPARES = 59556,
              TEXT_FULL = 12058;
constexpr int SEARCH_MONSTERS = 1;

std::string slotName(int type) { return "wt_equip" + std::to_string(type); }
std::string levelText(int level) { return std::to_string(level) + lang(Texts::LEVEL_SUFFIX); }
void operate(Operation operation, int id) { ctrl<KingEquipController>().CSEquipOperation(operation, id); }

struct SumLine {
    int key;
    std::string value;
};

// Joins the suit bonuses with the attributes of the pieces, one line per attribute of the pieces.
// Bonuses on attributes that no piece has come first, as lines of their own. The others are added
// to the sum and named again behind it: a plain sum of 100 with a suit bonus of 20 gives +120,
// followed by the suit text for 20.
std::vector<SumLine> sumUp() {
    const KingEquipModel::Suit suit = equipment().getSuitAttrList();
    const std::vector<EquipAttr> sums = equipment().getEquipAllAttr();
    std::vector<SumLine> lines;
    for (const EquipSuitRow* row : suit)
        if (!std::ranges::count(sums, row->attribute.id, &EquipAttr::key))
            lines.push_back({row->attribute, "+" + toValueString(row->value)});
    for (const EquipAttr& sum : sums) {
        const auto row = std::ranges::find(suit, sum.key, [](const EquipSuitRow* of) { return of->attribute.id; });
        const int bonus = row == suit.end() ? 0 : (*row)->value;
        lines.push_back({sum.key, "+" + toValueString(sum.value + bonus, sum.valueType)});
        if (bonus) lines.back().value += lang(TEXT_OF_SUIT, toValueString(bonus, sum.valueType));
    }
    return lines;
}

void showRise(Cell row, std::string_view what, std::string_view now, std::string_view next) {
    row.setText("lab_what", what);
    row.setText("lab_now", now);
    row.setText("lab_next", next);
}

void showBreakSide(Cell side, const KingEquipVo& piece) {
    showEquipTile(side, piece);
    side.setText("lab_level", levelText(piece.level));
}

}  // namespace

void KingEquipView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    for (const int type : TYPES) bindClick(slotName(type), [this, type] { choose(type); });
    bindClick("wt_middle", [this] { choose(0); });
    for (const std::string panel : {"wt1", "wt3"}) {
        bindClick(panel + "/wt_leftTab/btn_up", [this] { choose(_chooseType, Tab::LEFT); });
        bindClick(panel + "/wt_rightTab/btn_up", [this] { choose(_chooseType, Tab::RIGHT); });
    }
    for (const std::string panel : {"wt_detail", "wt_upgrade", "wt_break"})
        bindClick(panel + "/btn_lock", [this] { operate(LOCK, _chooseId); });
    // Bound once for both tabs, since it reads _tab and _chooseId when clicked. btn_right is
    // instead bound anew each time a piece is drawn, as its action carries that piece's data.
    bindClick("btn_left", [this] {
        if (_tab == Tab::LEFT) return operate(TAKE_OFF, _chooseId);
        Game->UI.openUI<KingEquipChangeView>(nullptr, KingEquipChangeView::INHERIT, _chooseId);
    });
    bindClick("btn_go", &KingEquipView::findEquipment);
    bindClick("btn_bag", [] { ctrl<KingEquipController>().openKingEquipBagView(); });
}

void KingEquipView::addAllGlobalEventHandler() {
    FullScreenViewMaster::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UPDATE_KING_EQUIP, &KingEquipView::refresh);
    addGlobalEventHandler(Event::UPDATE_KING_EQUIP_FIGHT, &KingEquipView::refresh);
    addGlobalEventHandler(Event::UPDATE_LEVEL, &KingEquipView::refresh);
    addGlobalEventHandler(Event::bagUpdate, &KingEquipView::refresh);
    // This event only plays the effects; the new numbers are drawn by refresh() through the other
    // events.
    addGlobalEventHandler(Event::UPGRADE_KING_EQUIP, &KingEquipView::playUpgrade);
}

void KingEquipView::active() {
    setTitle("com_titleName_kingequip_pictxt.png");
    setPanelBg(PathUtil::getJpgPath("kingEquip_bg"));
    setImage("img_king", PathUtil::getAvatarPath(kingData().avatar));
    choose(0);
    Game->UIUtil.addEffect(&get("img_king"), Effects::EMBERS, {.scale = 2});
    Game->UIUtil.playBreathScaleAction(&get("img_king"), Game->ScreenAdapter.heightScale);
}

void KingEquipView::deactive() { Game->UIUtil.removeEffect(&get("img_king"), Effects::EMBERS); }

void KingEquipView::choose(int type, Tab tab) {
    // The spare list loses its scroll position only when the slot really changes; choosing the
    // same slot again keeps it.
    if (std::exchange(_chooseType, type) != type) get<nx::ListView>("lv_spares").forgetPlace();
    _tab = tab;
    if (tab == Tab::LEFT) _chooseId = 0;
    refresh();
}

// Redraws everything from the model. If the piece worn in the chosen slot is no longer the one
// drawn before, the view falls back to the left tab, so that an upgrade panel does not carry over
// to another piece. With piece 7 worn and the right tab open, an update that leaves 7 in place
// keeps the tab, while a change to piece 9 resets it. The summary, with type 0, is exempt and
// keeps its tab.
void KingEquipView::refresh() {
    for (const int type : TYPES) showSlot(type);
    setText("img_fight_bg/lab_fight", kingData().getAttrValue(KING_FIGHT_EQUIP));

    const KingEquipVo* worn = equipment().getEquipWear(_chooseType);
    const int before = std::exchange(_chooseId, worn ? worn->id : 0);
    if (_chooseType && before != _chooseId) _tab = Tab::LEFT;
    // The values of Bottom are passed on as state numbers of sc_bottom, so their order must match
    // the states in the layout.
    setState("sc_bottom", !_chooseType ? SUMMARY : worn ? PIECE : SLOT);
    if (!_chooseType) return showSummary();
    if (!worn) return showSpares();
    showPiece(*worn);
}

// A better piece is marked in one of two ways: img_replace over a worn piece, img_canput in an
// empty slot that is open. A closed slot shows the level that opens it in place of its name and
// gets no selection frame, though choose() accepts it.
void KingEquipView::showSlot(int type) {
    const Cell slot = cell(slotName(type));
    const KingEquipVo* worn = equipment().getEquipWear(type);
    const bool isOpen = equipment().isSlotOpen(type), hasBetter = equipment().isHasBetterEquip(type);
    slot.setVisible("img_select", type == _chooseType && isOpen);
    slot.setImage("img_icon", worn ? worn->getIconPath() : "");
    slot.setVisible("wt_empty", !worn);
    slot.setVisible("img_replace", worn && hasBetter);
    slot.setVisible("img_canput", !worn && isOpen && hasBetter);
    slot.setTextOrHide("lab_slot", isOpen ? getEquipTypeName(type) : Markup());
    slot.setTextOrHide("lab_lock", isOpen ? Markup() : lang(TEXT_SLOT_OPENS_AT, equipment().getEquipUnlockLv(type)));
}

void KingEquipView::showTabsOf(Name panel) {
    // State 0 is the chosen tab, 1 the other.
    cell(panel).setState("wt_leftTab", _tab == Tab::LEFT ? 0 : 1);
    cell(panel).setState("wt_rightTab", _tab == Tab::RIGHT ? 0 : 1);
}

void KingEquipView::showSummary() {
    showTabsOf("wt1");
    // The tab decides only which list is visible; the data for both is prepared on each call.
    setVisible("lv_sums", _tab == Tab::LEFT);
    setVisible("lv_suit", _tab == Tab::RIGHT);
    showSuitLines(*this, equipment().getSuitAttrList());
    showList("lv_sums", sumUp(), [](Cell c, const SumLine& line) {
        c.setText("lab_attr", kingData().getAttrName(line.key));
        c.setText("lab_value", line.value);
    });
}

void KingEquipView::showSpares() {
    const std::vector<KingEquipVo> pieces = equipment().getEquipListByType(_chooseType);
    setText("wt2/lab_section", lang(TEXT_SPARES, getEquipTypeName(_chooseType)));
    setVisible("wt_none", pieces.empty());
    showList("lv_spares", pieces, [](Cell c, const KingEquipVo& piece) {
        showEquipCell(c, piece, false);
        c.setVisible("img_best", false);
        // The empty callback makes KingEquipPutInView stay open after its wear request until the
        // answer arrives.
        c.bindClick([id = piece.id] { Game->UI.openUI<KingEquipPutInView>(nullptr, id, std::function<void()>()); });
    });
}

// The left tab shows details; the right one shows the break panel if the piece can break now, else
// the upgrade panel, which also serves a piece at its top level. The order of Panel must match the
// states of sc_piece. The three panels share btn_right, so each has to set its text, greyness and
// click.
void KingEquipView::showPiece(const KingEquipVo& piece) {
    enum Panel { DETAIL, UPGRADING, BREAKING };
    const Panel panel = _tab == Tab::LEFT ? DETAIL : piece.isCanBreak() ? BREAKING : UPGRADING;
    showTabsOf("wt3");
    setState("sc_piece", panel);
    setText("btn_left", lang(panel == DETAIL ? TEXT_TAKE_OFF : TEXT_INHERIT));
    setVisible("wt_cost", panel != DETAIL);
    if (panel == UPGRADING) return showUpgrade(piece);
    if (panel == BREAKING) return showBreak(piece);
    showEquipHeader(cell("wt_detail"), piece);
    showEquipAttrs(cell("wt_detail"), piece);
    setText("btn_right", lang(TEXT_CHANGE));
    // An earlier showCost() may have left the button grey.
    setGray("btn_right", false);
    bindClick("btn_right",
              [id = piece.id] { Game->UI.openUI<KingEquipChangeView>(nullptr, KingEquipChangeView::CHANGE, id); });
}

// At the top level step is 0, so both columns show the same numbers. Below it, a piece at level 10
// with value 100 and lv_radio 5 shows 10 to 11 and 100 to 105. The piece and its config row each
// need at least one fixed attribute, as at(0) throws on an empty list.
void KingEquipView::showUpgrade(const KingEquipVo& piece) {
    const int step = piece.isMaxLevel() ? 0 : 1;
    const EquipAttr& fixed = piece.fixAttr.at(0);
    const int next = fixed.value + step * piece.equipCfg->fix_attr.at(0).lv_radio;
    showEquipHeader(cell("wt_upgrade"), piece);
    showRise(cell("wt_levelRise"), lang(Texts::LEVEL), std::to_string(piece.level), std::to_string(piece.level + step));
    showRise(cell("wt_attrRise"), kingData().getAttrName(fixed.key), toValueString(fixed.value, fixed.valueType),
             toValueString(next, fixed.valueType));
    for (const auto label : {"lab_what", "lab_now", "lab_next"})
        cell("wt_attrRise").setTextColor(label, qualityLook(fixed.color).text);
    setText("lab_cost", lang(TEXT_UPGRADE_COST));
    setText("btn_right", lang(step ? TEXT_UPGRADE : TEXT_FULL));
    showCost(UPGRADE_ITEM_ID, piece.getUpgradeItemNum(), "kingequip_icon_upgrade.png", TEXT_NO_STONES,
             [id = piece.id] { operate(UPGRADE, id); });
    if (step) return;
    // Must come after showCost(), which has just set the greyness and bound the upgrade request;
    // here both are overridden, so a full piece only gives a tip.
    setGray("btn_right", true);
    bindClick("btn_right", [] { showTips(lang(TEXT_TOP_TIER)); });
}

void KingEquipView::showBreak(const KingEquipVo& piece) {
    // A preview built from the config row that the break leads to, at the present level; it is not
    // a piece the player owns.
    const KingEquipVo next(piece.equipCfg->break_equip, piece.level);
    showBreakSide(cell("wt_before"), piece);
    showBreakSide(cell("wt_after"), next);
    setImage("wt_break/img_lockState", piece.isLock ? "com_gold_lock.png" : "com_gold_unlock.png");
    showRise(cell("wt_limitRise"), lang(Texts::LEVEL_LIMIT), std::to_string(piece.getMaxLevel()),
             std::to_string(next.getMaxLevel()));
    showRise(cell("wt_countRise"), lang(TEXT_MORE_BONUSES), std::to_string(piece.getRandAttrNum()),
             std::to_string(next.getRandAttrNum()));
    setText("lab_cost", lang(TEXT_BREAK_COST));
    setText("btn_right", lang(TEXT_BREAK));
    showCost(piece.equipCfg->break_item, piece.equipCfg->break_num,
             "kingequip_icon_break_" + std::to_string(next.getColor() - 1) + ".png", TEXT_NO_BREAK_ITEMS,
             [this, &row = *piece.equipCfg, id = piece.id] {
                 confirm(lang(TEXT_SURE_TO_BREAK, row.break_num, createBaseItemVo(row.break_item).getName()),
                         [id] { operate(BREAK, id); });
             });
}

// Shows the price and binds btn_right to pay, or to a tip when the bag holds too little: 3 of 5 is
// grey and only explains, 5 of 5 pays. The count is taken at drawing time, and the refresh() on
// bagUpdate keeps it and the binding current. Nothing is deducted here; pay just sends or asks.
void KingEquipView::showCost(int item, int needed, const std::string& icon, int lackText, std::function<void()> pay) {
    const int owned = inBag(item);
    setImage("img_cost", icon);
    setText("rlab_cost", materialText(owned, needed));
    setGray("btn_right", owned < needed);
    if (owned < needed) pay = [lackText] { showTips(lang(lackText)); };
    bindClick("btn_right", std::move(pay));
}

void KingEquipView::findEquipment() {
    closeUI();
    Game->UI.closeUI<KingEquipBagView, KingInfoView>();
    fireGlobalEvent(Event::SEARCH_MAP, SEARCH_MONSTERS);
}

// The flash starts at once, the sparks after 0.2 seconds and the streak on the level row after
// 0.4; the attribute row follows when that streak ends. The delayed steps copy play, because the
// local one is gone by the time they run.
void KingEquipView::playUpgrade() {
    const auto play = [this](Name on, int effect, std::function<void()> ended = {}) {
        Game->UIUtil.addEffectRo(&get(on), effect, {.playOnce = true, .removeAtEnd = true, .ended = std::move(ended)});
    };
    play("wt_middle", Effects::EQUIP_FLASH);
    after(0.2f, [play] { play("wt_middle", Effects::EQUIP_SPARKS); });
    after(0.4f, [this, play] {
        play("wt_levelRise", Effects::STREAK, opening().guard([play] { play("wt_attrRise", Effects::STREAK); }));
    });
}

}  // namespace corvanth
