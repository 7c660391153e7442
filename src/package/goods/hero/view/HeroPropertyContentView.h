// The first page of a hero: attributes, traits and skills at a glance.
#pragma once

#include "package/goods/hero/view/HeroPageView.h"

namespace corvanth {

class HeroPropertyContentView : public HeroPageView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroPropertyContent.ui";

protected:
    void bindAllEvents() override;
    void refresh() override;
};

}  // namespace corvanth
