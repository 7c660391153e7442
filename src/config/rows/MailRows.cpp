/*
 * Applies the table macro to the one row type for mail templates.
 */
#include "config/rows/MailRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(MailRow);
