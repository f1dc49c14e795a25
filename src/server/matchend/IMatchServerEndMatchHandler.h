#pragma once

#include <map>
#include <string>

#include "ecs/components/Team.h"

namespace protos {
class MatchEndedResponse;
}
namespace Server {
struct MatchEndedMessage;
}

namespace Gameplay {

struct ReplayInfo;

// What a match session leaves to others when its match has ended.
class IMatchServerEndMatchHandler {
public:
    virtual ~IMatchServerEndMatchHandler() = default;

    // Where the replay will be found; empty when it is kept nowhere.
    virtual std::string UploadReplay(const std::string& matchId, const ReplayInfo& replay) = 0;
    // What the players get to see of the back-end's answer.
    virtual Server::MatchEndedMessage Parse(const protos::MatchEndedResponse& response,
                                            const std::map<Team, int32_t>& scores) = 0;
};

}  // namespace Gameplay
