/*
 * Sets up the alliance tables for rights, flags, offices and sciences.
 */
#include "config/rows/GuildRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(GuildAccessRow);
CORVANTH_TABLE(GuildAccessBaseRow);
CORVANTH_TABLE(GuildFlagRow);
CORVANTH_TABLE(GuildRankAttrRow);
CORVANTH_TABLE(GuildScienceRow);
