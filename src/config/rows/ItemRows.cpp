/*
 * Instantiates the table macro for the item, gift, jump, boost, exchange and buff rows.
 */
#include "config/rows/ItemRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(BuffRow);
CORVANTH_TABLE(ExchangeRow);
CORVANTH_TABLE(GainRow);
CORVANTH_TABLE(GiftRow);
CORVANTH_TABLE(ItemRow);
CORVANTH_TABLE(JumpRow);
