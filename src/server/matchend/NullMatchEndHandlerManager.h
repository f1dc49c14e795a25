#pragma once

#include "server/matchend/IServerMatchEndHandlerManager.h"

namespace Gameplay {

// Creates handlers that do nothing, for matches without a replay and a result.
class NullMatchEndHandlerManager final : public IServerMatchEndHandlerManager {
public:
    std::unique_ptr<IMatchServerEndMatchHandler> CreateOnlineEndMatchHandler(
        const Metagame::ServerMatchData& match) override;
    std::unique_ptr<IMatchExceptionHandler> CreateMatchExceptionHandler(const Server::MatchServer& session,
                                                                        std::function<void()> onException) override;
    std::unique_ptr<IMatchExceptionHandler> CreateBullseyeMatchExceptionHandler(
        const std::string& playerId, const std::string& matchId, std::function<void()> onException) override;
};

}  // namespace Gameplay
