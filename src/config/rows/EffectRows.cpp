/*
 * Sets up the effect table, whose rows may point to one another.
 */
#include "config/rows/EffectRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(EffectRow);
