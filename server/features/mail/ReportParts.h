// What all reports about a place of the map share.
#pragma once

#include <string>

#include "server/features/king/King.h"
#include "server/features/mail/Letter.h"

namespace corvanth {

class World;
struct Site;

std::string nameOf(World& world, const Site& site);  // of whoever holds it
pt_report_resource_data toResourceRecord(const Money& money);

// A row about what `actor` has done there. Its target is the reader himself whenever he is on the receiving end.
pt_battle_report_data reportRow(int tid, Player& reader, Player& actor, const Site& site, bool readerActed);
void deliverReport(Player& reader, BattleReport report);

}  // namespace corvanth
