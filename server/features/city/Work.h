// Timed work on a plot: building, training, research, healing. The city pays for it, shows it, and answers every
// speed-up, the cancelling and the collecting; the feature only says what comes of it.
//
//     city.startWork(land, {.kind = SPEEDUP_TYPE::Tech, .seconds = seconds, .price = price,
//                           .freeTime = KING_TEC_FREE_TIME, .help = HELP_TYPE::Tec,
//                           .detail = {{BUILD_RESEARCH_SCIENCE_ID, id}},
//                           .done = errand<&Sciences::raise>(player, id)});
#pragma once

#include <map>

#include "config/defines/BuildDefine.h"
#include "server/Errand.h"
#include "server/Saved.h"
#include "server/features/bag/Trade.h"

namespace corvanth {

struct WorkCost;

struct Work {
    int kind = SPEEDUP_TYPE::All;  // whose items speed it up, beside the general ones
    int seconds = 0;               // with the player's bonuses
    Price price;                   // cancelling returns half of the money
    int freeTime = 0;              // the attribute that says how many of its last seconds are free; 0 for none
    int help = HELP_TYPE::None;    // any other lets the player ask his alliance
    bool isCollected = false;      // waits in the building when its time is over, and is done at a tap
    bool isHis = true;             // else it is a visitor's, and he neither speeds it up nor cancels it
    std::map<int, int> detail;     // BuildAttributes while it runs; 0 afterwards
    std::map<int, int> mark;       // those that stay, whatever becomes of it

    // Neither may refuse. They are told the plot, as buildings move.
    Errand<int> done, cancelled;
};

// Its price and its time. Fractions go to the player, so that he never pays more than the game has shown him.
Work workCosting(const WorkCost& cost);

// Work that runs.
struct Job : Work {
    int id = 0;              // never the same twice in a city
    int start = 0, end = 0;  // server time
    bool isOver = false;     // and waits to be collected
    bool isHelpAsked = false;
    SAVED_WITH(Work, id, start, end, isOver, isHelpAsked)
};

}  // namespace corvanth
