#pragma once

#include <string_view>

#include "GameServer/matchmaking/ServerMatchmakingDataManager.h"
#include "GameServer/router/MatchRouter.h"

namespace Server {

// What the back-end may ask of this server's "gameRemote".
inline constexpr std::string_view MatchRequests[] = {"createMatch",           "createBotMatch",
                                                     "createTournamentMatch", "createTournamentBotMatch",
                                                     "createFriendMatch",     "createBullseyeMatch"};

// Makes the match, or answers why it cannot. Throws for a request that is none of these. For the main thread.
protos::CreateMatchResponse AnswerMatchRequest(std::string_view request, const protos::CreateMatchArg& arguments,
                                               MatchRouter& router, const ServerMatchmakingDataManager& matchmaking);

}  // namespace Server
