/*
 * Applies the table macro to the rows for alliance buildings, march formations and war effect
 * scales.
 */
#include "config/rows/WorldFigureRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(GuildBuildFigureRow);
CORVANTH_TABLE(MarchFormationRow);
CORVANTH_TABLE(WarEffectScaleRow);
