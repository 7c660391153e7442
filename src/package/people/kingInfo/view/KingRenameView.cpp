/*
 * Lets the player type a new name, checks it while he types and sends the rename for an item or
 * for coins. Each change of text first passes local rules that switch the buttons, then a delayed
 * server check that sets the mark beside the box. Both payment buttons end in reqRename(), and the
 * server's result closes the view or shows a refusal.
 */
#include "package/people/kingInfo/view/KingRenameView.h"

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/Utility.h"
#include "package/common/global/GlobalController.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/goods/shop/model/ShopModel.h"
#include "platform/text/Utf8.h"
#include "platform/text/WordFilterUtil.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_NO_RENAME_ITEM = 10215, TEXT_NOT_YET = 10216, TEXT_NO_COINS = 10217, TEXT_FAILED = 10218;
constexpr int TEXT_NO_FLAG = 10210;
// Result 1 is found at index 0, so result 6 gives TEXT_NO_RENAME_ITEM. The order of the entries
// must follow the server's codes.
constexpr int REFUSALS[] = {Texts::NAME_RULE,     Texts::NAME_UNUSABLE,  Texts::NAME_UNUSABLE,
                            Texts::NAME_UNUSABLE, Texts::NAME_TOO_SHORT, TEXT_NO_RENAME_ITEM,
                            TEXT_NOT_YET,         TEXT_NO_COINS,         TEXT_FAILED};  // by the result, from 1
constexpr std::size_t SHORTEST = 3;
constexpr float CHECK_DELAY = 0.2f;

int renameItem() { return Game->Config.getSystemParam(Params::RENAME_ITEM); }

// The rename item must be on sale for coins, otherwise this throws. It is needed even when the
// player owns the item, because reqRename() sends the id of these goods either way.
const SellGoodsVo& renameGoods() {
    if (const SellGoodsVo* goods = model<ShopModel>().getCoinGoods(renameItem())) return *goods;
    throw std::logic_error("can't find the shopItem: " + std::to_string(renameItem()));
}

std::string flagOf(const std::string& name) {  // none unless it begins with a wide character
    std::string first = utility::GetMaxLenString(name, 1);
    // size() counts bytes, so a one-byte first character such as "A" gives no flag, while one that
    // takes several bytes in UTF-8 is kept.
    return first.size() > 1 ? first : "";
}

}  // namespace

void KingRenameView::bindAllEvents() {
    bindClick("btn_close", &KingRenameView::closeUI);
    bindClick("btn_item", &KingRenameView::reqRename);
    // The coins are confirmed first, and the request is sent only from the callback of that box.
    bindClick("btn_money", [this] { confirmCoins("kingRename", renameGoods().price, "", [this] { reqRename(); }); });
    bindClick("cb_flag", &KingRenameView::showFlag);
    bindEvent("hedit_name", &nx::EditBox::TextChanged, &KingRenameView::onTextChanged);
    bindEvent("hedit_name", &nx::EditBox::DetachWithIme, &KingRenameView::showFlag);
}

void KingRenameView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::KING_CHECKNAME, &KingRenameView::onNameChecked);
    addGlobalEventHandler(Event::KING_RENAME_ERR, &KingRenameView::onResult);
}

void KingRenameView::active() {
    setText("lab_tip2", "");
    setChecked("cb_flag", true);
    setText("lab_txt", kingData().kingFlagName);

    const bool hasItem = model<BagModel>().checkBagNumIsEnoughByTID(renameItem(), 1);
    setState("scon_btn", hasItem ? 0 : 1);
    // The price is looked up and written only when the player has no item and so sees the coin
    // state.
    if (!hasItem) setText("rlab_money", priceText(MoneyType::Coin, renameGoods().price));
}

void KingRenameView::onTextChanged() {
    const std::string& text = getText("hedit_name");
    // Each change cancels the check still waiting, so quick typing leads to one request, 0.2
    // seconds after the last change. This must come before the early return, or a check of the
    // earlier text would still go out.
    killTimer(_checkNameTimer);
    const bool isShort = utility::StringToTable(text).size() < SHORTEST;
    // The buttons need at least three characters and a name other than the present one.
    allow(!isShort && text != kingData().kingName);
    if (!_canChange) {
        setText("lab_tip2", lang(isShort ? Texts::NAME_TOO_SHORT : Texts::NAME_UNUSABLE));
        return showMark(false);
    }
    // A missing flag is only a hint here and does not stop the check.
    setText("lab_tip2", flagOf(text).empty() ? lang(TEXT_NO_FLAG) : Markup());
    checkName(std::string(nx::trimmed(text)));
}

void KingRenameView::checkName(const std::string& name) {
    if (name.empty() || Game->wordFilterUtil.filter(name).found) return showMark(false);
    _checkNameTimer = after(CHECK_DELAY, [name] { ctrl<GlobalController>().reqCheckName(name); });
}

void KingRenameView::onNameChecked(const NameCheck& check) {
    // A reply counts as acceptance only if its name still equals the text in the box, so a late
    // answer about an earlier text cannot show the good mark.
    showMark(check.res == 1 && check.name == getText("hedit_name"));
}

void KingRenameView::allow(bool canChange) {
    _canChange = canChange;
    setWidgetEnabled("btn_item", canChange);
    setWidgetEnabled("btn_money", canChange);
}

void KingRenameView::showMark(bool isAccepted) {
    setVisible("simg_state", true);
    setState("simg_state", isAccepted ? 0 : 1);
}

void KingRenameView::showFlag() {
    const std::string flag = isChecked("cb_flag") ? flagOf(getText("hedit_name")) : "";
    // If the box is unticked or the name yields no flag, the preview falls back to the present
    // flag.
    setText("lab_txt", flag.empty() ? kingData().kingFlagName : flag);
}

void KingRenameView::reqRename() {
    std::string name = getText("hedit_name");
    // Blanks are removed inside the name too, not just at its ends, and the tests for emptiness
    // and forbidden words run on what remains.
    std::erase_if(name, [](char c) { return nx::BLANKS.find(c) != std::string_view::npos; });
    if (name.empty()) return showTips(lang(Texts::NAME_IS_EMPTY));
    if (Game->wordFilterUtil.filter(name).found) return showTips(lang(Texts::FORBIDDEN_WORD));
    if (_canChange) ctrl<GlobalController>().kingRename(name, isChecked("cb_flag"), renameGoods().id);
}

void KingRenameView::onResult(int result) {
    if (result == 0) return closeUI();
    // Results outside 1 to 9 leave the view open and its hint unchanged.
    if (result > 0 && result <= std::ssize(REFUSALS)) setText("lab_tip2", lang(REFUSALS[result - 1]));
}

}  // namespace corvanth
