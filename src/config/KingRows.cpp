/*
 * Applies CORVANTH_TABLE to nine row types, one line for each; another type needs its own line.
 */
#include "config/KingRows.h"

#include "config/ItemRows.h"
#include "config/TableLoader.h"

CORVANTH_TABLE(KingLevelRow);
CORVANTH_TABLE(KingSkillRow);
CORVANTH_TABLE(TalentRow);
CORVANTH_TABLE(TalentPageRow);
CORVANTH_TABLE(EquipRow);
CORVANTH_TABLE(EquipLevelRow);
CORVANTH_TABLE(EquipRandAttrRow);
CORVANTH_TABLE(EquipAttrPoolRow);
CORVANTH_TABLE(EquipSuitRow);
