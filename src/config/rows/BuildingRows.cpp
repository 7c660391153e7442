/*
 * Sets up the tables for building types, levels, caps, coin prices, plots, skins and effect texts.
 */
#include "config/rows/BuildingRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(BuildingBuildRow);
CORVANTH_TABLE(BuildingCoinRow);
CORVANTH_TABLE(BuildingLevelRow);
CORVANTH_TABLE(BuildingTypeRow);
CORVANTH_TABLE(CityDressRow);
CORVANTH_TABLE(EffectLanguageRow);
CORVANTH_TABLE(CityLandRow);
