// Hints that lead through several screens, each once in a player's life. A screen starts its own; a tour whose next
// screen does not come simply ends.
#pragma once

namespace nx {
class Widget;
}

namespace corvanth::GuideTours {

void firstResearch();                   // from the academy's overview
void firstHeroLevel(nx::Widget* card);  // from the list of heroes
void talents();                         // from the monarch's hub
void guildHall();                       // after joining or founding
void guildMembers();                    // from the hall, for a story task

}  // namespace corvanth::GuideTours
