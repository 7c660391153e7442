// Fills the kit's elements for talents.
#pragma once

#include "core/mvc/Cell.h"
#include "core/mvc/TipsMessage.h"
#include "package/goods/kingskill/model/KingSkillModel.h"

namespace corvanth {

inline const KingSkillVo& talentPage(int page) { return model<KingSkillModel>().getKingSkillPageVo(page); }

void showTalentPages(Cell in, int chosen, std::function<void(int page)> onTap);  // its TalentPages
TipsMessage explainLock(int page, std::function<void()> onVip);
void showTalent(Cell cell, const TalentRow& talent, bool isGray);  // a TalentCell, without its level
void showTalentLevel(Cell cell, const KingSkillVo& page, const TalentRow& talent, std::string_view separator);

}  // namespace corvanth
