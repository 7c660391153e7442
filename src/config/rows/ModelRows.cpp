/*
 * Applies the table macro to the row of soldiers' animation effects.
 */
#include "config/rows/ModelRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(ModelEffectRow);
