// The ways to the monarch's screens. To show any player, oneself too: fireGlobalEvent(Event::OPEN_OTHER_INFO, id).
#pragma once

#include "core/mvc/BaseController.h"
#include "package/people/kingInfo/model/KingInfoModel.h"

namespace corvanth {

struct LevelChange;

class KingInfoController : public ControllerOf<KingInfoModel> {
public:
    void openUI() const;
    void openKingDetailView() const;
    void openKingRenameView() const;
    void openModifySignView() const;  // the words on his city; from the first VIP level on

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;

private:
    void onKingLevelChangeHandler(const LevelChange& change);
    void onOpenOtherInfoHandler(const Id64& player);
    void onSCGetPlayerKingInfo(const SC_GET_PLAYER_KING_INFO& profile);
};

}  // namespace corvanth
