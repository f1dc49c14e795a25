#pragma once

#include "net/server/IMetricsReporter.h"
#include "server/matchend/IReplayUploader.h"
#include "server/matchend/IServerMatchEndHandlerManager.h"

namespace Gameplay {

// Creates the handlers for the matches of a dedicated match server.
class ServerMatchEndHandlerManager : public IServerMatchEndHandlerManager {
public:
    // The uploader and the metrics reporter must outlive this object and all handlers that it creates.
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

// Creates the handlers for a match server that runs in the same process as its clients, without a back-end. Its matches
// have replays, but no results.
class EmptyMatchEndHandlerManager final : public ServerMatchEndHandlerManager {
public:
    using ServerMatchEndHandlerManager::ServerMatchEndHandlerManager;

    std::unique_ptr<IMatchServerEndMatchHandler> CreateOnlineEndMatchHandler(
        const Metagame::ServerMatchData& match) override;
    std::unique_ptr<IMatchExceptionHandler> CreateBullseyeMatchExceptionHandler(
        const std::string& playerId, const std::string& matchId, std::function<void()> onException) override;
};

}  // namespace Gameplay
