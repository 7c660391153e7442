/*
 * Applies the table macro to the row describing one treasure map floor.
 */
#include "config/rows/TreasureMapRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(TreasureMapRow);
