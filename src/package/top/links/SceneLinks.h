// Where go-to links lead in the city and on the map. Each goes to its scene first; the caller closes its own screen.
#pragma once

namespace corvanth {

void buildLevupLink(int type, int landId = 0);  // or to building the first one
void buildLevupMoreLink(int type, int count, int level);
void buildClickMenue(int type);
void jumpToLand(int landId);
void getCityRes();
void outcitySearch();
void leaveCity();
void showWorld();  // also from under the pages that cover it

}  // namespace corvanth
