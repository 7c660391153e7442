// The city's skins: how each looks and what it gives, the items that grant it, and putting one on.
#pragma once

#include <optional>
#include <vector>

#include "core/mvc/Carousel.h"
#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

struct CityDressRow;

class MainCityDressView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/mainCityDress.ui";
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    enum SubTab { ALL, OWNED };

    void showSubTab(int tab);
    void showSkins(std::optional<int> chosen);
    void fillCard(Cell cell, int index) const;
    void select(int index);
    void showPictures(const CityDressRow* skin);
    void showWorldView(bool isWorld);

    void refreshSelectItem();
    void refreshOwnership();
    void openItemChoice();
    void onBtnUse();
    void onDressChange();

    Carousel _carousel;
    int _subTab = ALL;
    std::vector<int> _skins;
    const CityDressRow* _selected = nullptr;  // none while the player owns none to show
    int _item = 0;                            // 0 for a skin without items
};

}  // namespace corvanth
