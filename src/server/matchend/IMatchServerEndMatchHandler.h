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

// Handles the end of a match for its session: stores the replay and creates the message with the result.
class IMatchServerEndMatchHandler {
public:
    virtual ~IMatchServerEndMatchHandler() = default;

    // Stores the replay and returns its address. Returns an empty string if replays aren't kept.
    virtual std::string UploadReplay(const std::string& matchId, const ReplayInfo& replay) = 0;
    // Converts the back-end's answer to the message that the players receive.
    virtual Server::MatchEndedMessage Parse(const protos::MatchEndedResponse& response,
                                            const std::map<Team, int32_t>& scores) = 0;
};

}  // namespace Gameplay
