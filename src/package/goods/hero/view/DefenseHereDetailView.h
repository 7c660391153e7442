// What the heroes on the wall bring to the city's defence.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/goods/hero/model/HeroModel.h"

namespace corvanth {

class DefenseHereDetailView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/defenseHeroInfo.ui";

    void active(const HeroModel::Heroes& defenders);

protected:
    void bindAllEvents() override;
};

}  // namespace corvanth
