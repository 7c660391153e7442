/*
 * Applies the table macro to the rows for goods, bundles, gifts, deals and real-money purchases.
 */
#include "config/rows/ShopRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(DailyDealRow);
CORVANTH_TABLE(LimitGiftRow);
CORVANTH_TABLE(MerchantRow);
CORVANTH_TABLE(PayGoodsRow);
CORVANTH_TABLE(ShopGoodsRow);
CORVANTH_TABLE(SuperGiftRow);
CORVANTH_TABLE(VipShopRow);
