/*
 * Sets up change_config, whose rows pair source items with results.
 */
#include "config/rows/ChangeRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(ChangeRow);
