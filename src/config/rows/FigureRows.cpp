/*
 * Sets up the drawing tables; CityFireRow shares CityEffectRow's fields but names its own table.
 */
#include "config/rows/FigureRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(ArmySquareRow);
CORVANTH_TABLE(BuildFigureRow);
CORVANTH_TABLE(CityFireRow);
CORVANTH_TABLE(CityEffectRow);
CORVANTH_TABLE(CityMoveEffectRow);
CORVANTH_TABLE(PlayerCityOffsetRow);
