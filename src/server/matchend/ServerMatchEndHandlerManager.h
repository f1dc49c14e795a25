#pragma once

#include "net/server/IMetricsReporter.h"
#include "server/matchend/IReplayUploader.h"
#include "server/matchend/IServerMatchEndHandlerManager.h"

namespace Gameplay {

// For the dedicated server.
class ServerMatchEndHandlerManager : public IServerMatchEndHandlerManager {
public:
    // What it is given must outlive it and its handlers.
    explicit ServerMatchEndHandlerManager(Server::IReplayUploader& uploader,
                                          Server::IMetricsReporter* metrics = nullptr)
        : uploader(uploader), metrics(metrics) {}

    std::unique_ptr<IMatchServerEndMatchHandler> CreateOnlineEndMatchHandler(
        const Metagame::ServerMatchData& match) override;
    std::unique_ptr<IMatchExceptionHandler> CreateMatchExceptionHandler(const Server::MatchServer& session,
                                                                        std::function<void()> onException) override;
    std::unique_ptr<IMatchExceptionHandler> CreateBullseyeMatchExceptionHandler(
        const std::string& playerId, const std::string& matchId, std::function<void()> onException) override;

protected:
    Server::IReplayUploader& uploader;
    Server::IMetricsReporter* const metrics;
};

// For a server and clients in one process, without a back-end: there are replays and no results.
class EmptyMatchEndHandlerManager final : public ServerMatchEndHandlerManager {
public:
    using ServerMatchEndHandlerManager::ServerMatchEndHandlerManager;

    std::unique_ptr<IMatchServerEndMatchHandler> CreateOnlineEndMatchHandler(
        const Metagame::ServerMatchData& match) override;
    std::unique_ptr<IMatchExceptionHandler> CreateBullseyeMatchExceptionHandler(
        const std::string& playerId, const std::string& matchId, std::function<void()> onException) override;
};

}  // namespace Gameplay
