// Hints that lead through several screens, each once in a player's life. A tour whose next screen does not come simply
// ends.
#pragma once

namespace corvanth {
struct GuideOffer;
}

namespace corvanth::GuideTours {

// They begin with what a screen offers, and answer whether they do.
bool firstResearch(const GuideOffer& tree);
bool firstHeroLevel(const GuideOffer& card);
bool firstPost(const GuideOffer& post);           // of a hero, in the hospital or elsewhere
bool specialItem(const GuideOffer& item);         // which calls enemies, or leads to a treasure
bool talents(const GuideOffer& button);           // from the monarch's hub
bool guildMembers(const GuideOffer& memberList);  // from the hall, for a story task

void guildHall();  // after joining or founding

}  // namespace corvanth::GuideTours
