#pragma once

#include <functional>
#include <memory>
#include <string>

#include "gameplay/rules/loop/IMatchExceptionHandler.h"
#include "match/data/MatchData.h"
#include "server/matchend/IMatchServerEndMatchHandler.h"

namespace Server {
class MatchServer;
}

namespace Gameplay {

// Makes for every new match of a server what takes care of its end, as it should be or by an exception.
class IServerMatchEndHandlerManager {
public:
    virtual ~IServerMatchEndHandlerManager() = default;

    virtual std::unique_ptr<IMatchServerEndMatchHandler> CreateOnlineEndMatchHandler(
        const Metagame::ServerMatchData& match) = 0;
    // The session outlives its match world, and so the handler. The action comes first.
    virtual std::unique_ptr<IMatchExceptionHandler> CreateMatchExceptionHandler(const Server::MatchServer& session,
                                                                                std::function<void()> onException) = 0;
    virtual std::unique_ptr<IMatchExceptionHandler> CreateBullseyeMatchExceptionHandler(
        const std::string& playerId, const std::string& matchId, std::function<void()> onException) = 0;
};

}  // namespace Gameplay
