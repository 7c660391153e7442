/*
 * Lets the player name a tile and choose its kind, then sends the result to the server through
 * MiniProgramController. The dialog works on its own copy of the bookmark, so closing it without
 * OK changes nothing in the store.
 */
#include "package/wars/collection/view/AddCollectionView.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "package/common/preferences/MiniProgramController.h"
#include "platform/text/Utf8.h"
#include "platform/text/WordFilterUtil.h"

namespace corvanth {
namespace {

using CollectionDefine::STAR, CollectionDefine::FRIEND, CollectionDefine::ARMY;

// The kind's number is part of the widget's name: 2 gives scon_type2.
std::string choiceOf(int type) { return "scon_type" + std::to_string(type); }

}  // namespace

void AddCollectionView::bindAllEvents() {
    DialogViewMaster::bindAllEvents();
    for (const int type : {STAR, FRIEND, ARMY}) bindClick(choiceOf(type), [this, type] { chooseType(type); });
    bindClick("btn_share", &AddCollectionView::onShare);
    bindClick("btn_ok", &AddCollectionView::onOk);
}

void AddCollectionView::active(const CollectionVo& place, bool isUpdate) {
    _place = place;
    _isUpdate = isUpdate;
    setText("hedit_name", place.posName);
    setText("rlab_txt", place.getPosStr());
    chooseType(place.type);
}

void AddCollectionView::chooseType(int type) {
    _place.type = type;
    // Sets all three, so that the earlier choice loses its mark.
    for (const int each : {STAR, FRIEND, ARMY}) setState(choiceOf(each), each == type);
}

void AddCollectionView::onShare() {
    ctrl<MiniProgramController>().reqSharePos(_place.x, _place.y, _place.posName);
    closeUI();
}

void AddCollectionView::onOk() {
    // Trimmed first, so a name of nothing but blanks counts as empty. Both refusals return before
    // closeUI, which leaves the dialog open for another try.
    const std::string name(nx::trimmed(getText("hedit_name")));
    if (name.empty()) return showTips(lang(Texts::NAME_IS_EMPTY));
    if (Game->wordFilterUtil.filter(name).found) return showTips(lang(Texts::FORBIDDEN_WORD));
    const auto& store = ctrl<MiniProgramController>();
    // An update needs the id of the stored bookmark, which is looked up by tile. If that tile has
    // no bookmark by now, nothing is sent and the dialog just closes.
    if (!_isUpdate)
        store.reqAddFavorite(_place.type, _place.x, _place.y, name);
    else if (const CollectionVo* held = store.getModel().getIsContainPos(_place.x, _place.y))
        store.reqUpdateFavorite(held->id, _place.type, _place.x, _place.y, name);
    closeUI();
}

}  // namespace corvanth
