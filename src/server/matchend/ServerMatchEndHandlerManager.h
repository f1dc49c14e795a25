#pragma once

#include "net/server/IMetricsReporter.h"
#include "server/matchend/IReplayUploader.h"
#include "server/matchend/IServerMatchEndHandlerManager.h"

namespace Gameplay {

// Used by dedicated match servers.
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

// Used if the match server and its clients run in the same process without a back-end. Matches have replays then, but
// no results.
class EmptyMatchEndHandlerManager final : public ServerMatchEndHandlerManager {
public:
    using ServerMatchEndHandlerManager::ServerMatchEndHandlerManager;

    std::unique_ptr<IMatchServerEndMatchHandler> CreateOnlineEndMatchHandler(
        const Metagame::ServerMatchData& match) override;
    std::unique_ptr<IMatchExceptionHandler> CreateBullseyeMatchExceptionHandler(
        const std::string& playerId, const std::string& matchId, std::function<void()> onException) override;
};

}  // namespace Gameplay
