// What a hero would be at his last star and level.
#pragma once

#include "package/goods/hero/view/HeroPropertyView.h"

namespace corvanth {

class HeroPropertyMaxView : public HeroPropertyView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/hero_property_max.ui";

protected:
    void refresh() override;
};

}  // namespace corvanth
