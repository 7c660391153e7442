/*
 * Expands the table macro for TreasureMapRow in a source file, outside its header.
 */
#include "config/TreasureMapRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(TreasureMapRow);
