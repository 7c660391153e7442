/*
 * Applies CORVANTH_TABLE to EffectRow, the one row type handled here.
 */
#include "config/EffectRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(EffectRow);
