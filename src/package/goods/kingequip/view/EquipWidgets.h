// Fills the kit's elements for equipment.
#pragma once

#include "core/mvc/Cell.h"
#include "package/goods/kingequip/model/KingEquipModel.h"

namespace corvanth {

inline constexpr int TEXT_SURE_TO_DECOMPOSE = 59537;

inline const KingEquipModel& equipment() { return model<KingEquipModel>(); }

void showEquipTile(Cell in, const KingEquipVo& piece);                   // an EquipTile, and `lab_name` beside it
void showEquipCell(Cell cell, const KingEquipVo& piece, bool isChosen);  // the same with its marks
void showEquipHeader(Cell header, const KingEquipVo& piece);

bool isGuildAttr(int key);
void showEquipAttr(Cell row, const EquipAttr& attribute, bool isFixed);
enum class BestMark { AFTER, BEFORE };
void showEquipAttrs(Cell in, const KingEquipVo& piece, BestMark mark = BestMark::AFTER);  // into `lv_attrs`

void showSuitLines(Cell in, const KingEquipModel::Suit& suit, std::string_view sign = "+");  // into `lv_suit`
std::string getSuitAttrListDesc(const KingEquipModel::Suit& suit);

std::string materialText(int owned, int needed);  // "3/4", red while short
std::string colorOf(int quality);                 // "#5dd55a"

}  // namespace corvanth
