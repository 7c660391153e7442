/*
 * Sets up the army_config table, with SoldierRow as its row type.
 */
#include "config/rows/ArmyRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(SoldierRow);
