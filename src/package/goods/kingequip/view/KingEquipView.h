// The monarch among his six slots; below, the sum of what he wears, or one slot's pieces, or one worn piece.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

struct KingEquipVo;

class KingEquipView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingEquip.ui";
    void active();
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    enum Bottom { SUMMARY, SLOT, PIECE };
    enum class Tab { LEFT, RIGHT };

    void choose(int type, Tab tab = Tab::LEFT);  // 0: no slot
    void refresh();
    void showSlot(int type);
    void showTabsOf(Name panel);
    void showSummary();
    void showSpares();
    void showPiece(const KingEquipVo& piece);
    void showUpgrade(const KingEquipVo& piece);
    void showBreak(const KingEquipVo& piece);
    void showCost(int item, int needed, const std::string& icon, int lackText, std::function<void()> pay);
    void findEquipment();
    void playUpgrade();

    int _chooseType = 0, _chooseId = 0;
    Tab _tab = Tab::LEFT;
};

}  // namespace corvanth
