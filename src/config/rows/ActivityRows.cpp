/*
 * Applies CORVANTH_TABLE to every row type of the events' header that names a TABLE.
 */
#include "config/rows/ActivityRows.h"

#include "config/TableLoader.h"
#include "config/rows/ShopRows.h"

CORVANTH_TABLE(ActivityExchangeRow);
CORVANTH_TABLE(ActivityRow);
CORVANTH_TABLE(ActivityTargetRow);
CORVANTH_TABLE(FirstPayRow);
CORVANTH_TABLE(GiftCodeRow);
CORVANTH_TABLE(MissionRow);
CORVANTH_TABLE(MonarchRankRow);
CORVANTH_TABLE(MonarchRow);
// Refers to PayGoodsRow, which the header only declares.
CORVANTH_TABLE(PassRow);
CORVANTH_TABLE(RankingRow);
CORVANTH_TABLE(RescueRow);
CORVANTH_TABLE(WeekCardRow);
