// How the player stands to other lords: what the map asks of his alliance and of its wars.
#pragma once

#include "protocol/Protocol.h"

namespace corvanth {

namespace Relations {

bool isSelf(Id64 player);
bool isSelfGuild(Id64 guild);
bool isAlly(Id64 player);             // a full member of the player's alliance, he himself included
bool isAllyOrApplicant(Id64 player);  // on its list at all
bool isSelfAllianceBuild(int objectId);

// Each a PLAYER_STATE, or 0.
int getEnemyState(Id64 player);  // of a lord on the wanted list
int getAllyState(Id64 player);   // of an ally who has struck back, or waits for somebody to do it for him

}  // namespace Relations

// The alliance and its wars lie above the map, and answer in their Feature.cpp.
struct AllianceRelations {
    bool (*isAlly)(Id64 player);
    bool (*isAllyOrApplicant)(Id64 player);
    bool (*isSelfAllianceBuild)(int objectId);
};
struct WarRelations {
    int (*getEnemyState)(Id64 player);
    int (*getAllyState)(Id64 player);
};

}  // namespace corvanth
