/*
 * Applies the table macro to the row that sets raid limits by palace level.
 */
#include "config/rows/RaidRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(RaidRow);
