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

// Creates the objects that handle the end of a match, whether it ends normally or with an exception.
class IServerMatchEndHandlerManager {
public:
    virtual ~IServerMatchEndHandlerManager() = default;

    virtual std::unique_ptr<IMatchServerEndMatchHandler> CreateOnlineEndMatchHandler(
        const Metagame::ServerMatchData& match) = 0;
    // The next two functions create handlers for exceptions in a match. A handler calls `onException` before it does
    // anything else. The session must outlive its handler.
    virtual std::unique_ptr<IMatchExceptionHandler> CreateMatchExceptionHandler(const Server::MatchServer& session,
                                                                                std::function<void()> onException) = 0;
    virtual std::unique_ptr<IMatchExceptionHandler> CreateBullseyeMatchExceptionHandler(
        const std::string& playerId, const std::string& matchId, std::function<void()> onException) = 0;
};

}  // namespace Gameplay
