/*
 * Sets up the tables for heroes, their growth and skills, the draws and the building posts.
 */
#include "config/rows/HeroRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(AppointRow);
CORVANTH_TABLE(HeroChipRow);
CORVANTH_TABLE(HeroLevelRow);
CORVANTH_TABLE(HeroMaxRow);
CORVANTH_TABLE(HeroRow);
CORVANTH_TABLE(HeroSkillLevelRow);
CORVANTH_TABLE(HeroSkillRow);
CORVANTH_TABLE(RecruitRow);
CORVANTH_TABLE(SkillRow);
