/*
 * Sets up the tables for chat channels and the lords' lines.
 */
#include "config/rows/ChatRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(ChatRow);
CORVANTH_TABLE(LordsTalkRow);
