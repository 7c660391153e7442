/*
 * Applies the table macro to the row holding one science at one level.
 */
#include "config/rows/ScienceRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(ScienceRow);
