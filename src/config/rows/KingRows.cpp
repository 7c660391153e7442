/*
 * Applies the table macro to the monarch's level, skill, talent and equipment rows, which hold ids
 * of gifts and items.
 */
#include "config/rows/KingRows.h"

#include "config/TableLoader.h"
#include "config/rows/ItemRows.h"

CORVANTH_TABLE(KingLevelRow);
CORVANTH_TABLE(KingSkillRow);
CORVANTH_TABLE(TalentRow);
CORVANTH_TABLE(TalentPageRow);
CORVANTH_TABLE(EquipRow);
CORVANTH_TABLE(EquipLevelRow);
CORVANTH_TABLE(EquipRandAttrRow);
CORVANTH_TABLE(EquipAttrPoolRow);
CORVANTH_TABLE(EquipSuitRow);
