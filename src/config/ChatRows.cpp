/*
 * Applies CORVANTH_TABLE to ChatRow, the one row type handled here.
 */
#include "config/ChatRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(ChatRow);
