// A piece has broken through: what it was, and what it is now.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

struct KingEquipVo;

class KingEquipBreakView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingEquip_break.ui";
    void active(const KingEquipVo& before, const KingEquipVo& now);

private:
    void playSequence();
    void playEffect(Name on, int effect, float scale, std::function<void()> ended = {});
};

}  // namespace corvanth
