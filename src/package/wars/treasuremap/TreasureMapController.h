// Treasure maps and the boxes that they end in. The bag opens both through its links.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/wars/treasuremap/model/TreasureMapModel.h"

namespace corvanth {

struct ItemVo;

// Requests go out from here and the replies end in the model, so a screen that sends one must
// listen for the model's event to see the answer.
class TreasureMapController : public ControllerOf<TreasureMapModel> {
public:
    void openTreasureMapTaskView(const ItemVo& map) const;
    void openLubanBoxAwardView(const ItemVo& box) const;
    void closeLubanBoxAwardView() const;
    // Takes the item's tid, unlike the requests below, which take its id in the bag.
    void openTreasureMapGetTipsView(int itemTID) const;
    void openTreasureTaskOpenTipsView() const;

    // By the item's id in the bag.
    void reqTreasureMapLook(int item) const { sendMsg(CS_TREASURE_MAP_LOOK{item}); }
    void reqTreasureMapOpen(int item) const { sendMsg(CS_TREASURE_MAP_OPEN{item}); }
    void reqLubanBoxLook(int item) const { sendMsg(CS_LUBAN_BOX_LOOK{item}); }
    // The reply names the option taken in choose_type, which decides whether a new map is
    // announced.
    void reqLubanBoxChoose(int item, int choice) const { sendMsg(CS_LUBAN_BOX_CHOOSE{item, choice}); }

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;

private:
    // The model fires this only when a map seen as not open turns open in a later message.
    void onTreasureTaskOpen() { openTreasureTaskOpenTipsView(); }
    void onSCTreasureMapInfo(const SC_TREASURE_MAP_INFO& msg) { getModel().updateTreasureMapInfo(msg); }
    void onSCLubanBoxLook(const SC_LUBAN_BOX_LOOK& msg) { getModel().updateLubanBoxInfo(msg); }
    void onSCLubanBoxChoose(const SC_LUBAN_BOX_CHOOSE& msg);
};

}  // namespace corvanth
