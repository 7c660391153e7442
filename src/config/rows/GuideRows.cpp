/*
 * Sets up guide, npc and talk; talk lines refer to npc rows.
 */
#include "config/rows/GuideRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(GuideRow);
CORVANTH_TABLE(NpcRow);
CORVANTH_TABLE(TalkRow);
