/*
 * Shows the own monarch's sheet and keeps it current. Opening asks the server for fresh attributes
 * but draws the known ones at once; later update events draw the sheet again through the same
 * refresh.
 */
#include "package/people/kingInfo/view/KingDetailView.h"

#include "core/events/PlayerEvents.h"
#include "package/common/global/GlobalController.h"
#include "package/people/kingInfo/KingInfoController.h"
#include "package/people/kingInfo/view/KingSheet.h"
#include "platform/widget/ListView.h"

namespace corvanth {

void KingDetailView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_reviseName", [] { ctrl<KingInfoController>().openKingRenameView(); });
}

void KingDetailView::addAllGlobalEventHandler() {
    FullScreenViewMaster::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::PlayerDataUpdateCached, &KingDetailView::refresh);
    addGlobalEventHandler(Event::UPDATE_KINGNAME, &KingDetailView::refresh);
}

void KingDetailView::active() {
    setTitle("com_titleName_kingDetail_pictxt.png");
    catchUp();
    refresh();
    // Done on opening and not in refresh(), so that an update arriving while the player reads does
    // not call for a jump to the top.
    get<nx::ListView>("pgv_attrList").jumpToTop();
}

void KingDetailView::catchUp() { ctrl<GlobalController>().reqRequestKingAttr(); }

void KingDetailView::refresh() {
    const KingData& king = kingData();
    // The tag is empty without an alliance, so the name then appears alone.
    const std::string tag = king.getHasGuild() ? king.getGuildTitleStr() : Markup();
    showKingSheet(*this, {tag + king.kingName, king.head, king.country, king.level, king.achieve, king.kill,
                          model<KingInfoModel>().getKingDetailAttrList()});
}

}  // namespace corvanth
