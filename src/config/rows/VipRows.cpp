/*
 * Applies the table macro to the row describing one VIP level.
 */
#include "config/rows/VipRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(VipRow);
