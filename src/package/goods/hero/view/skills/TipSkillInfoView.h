// What a hero's skill slot holds, for as long as a finger rests on it.
#pragma once

#include <optional>

#include "config/defines/HeroDefine.h"
#include "core/mvc/BaseView.h"
#include "package/goods/hero/model/vo/HeroVo.h"

namespace corvanth {

class TipSkillInfoView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/skillTip.ui";

    void active(const HeroVo& hero, int slot, HeroDefine::SkillType type, std::optional<nx::Vec2> pos);

private:
    void showSlot(const HeroVo& hero, int slot);
};

}  // namespace corvanth
