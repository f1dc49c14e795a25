/*
 * Declares two handlers for crashed matches, which share an interface, a callback and the way in
 * which they report. One refers to a running session and can make a replay from it. The other
 * knows only the ids of the player and the match, so it takes the inputs but leaves them unused.
 */
#pragma once

#include <functional>

#include "gameplay/rules/loop/IMatchExceptionHandler.h"
#include "server/matchend/IReplayUploader.h"
#include "server/session/MatchServer.h"

namespace Gameplay {

// Reports that a match has crashed, and stores its replay up to that moment.
class MatchExceptionHandler final : public IMatchExceptionHandler {
public:
    MatchExceptionHandler(const Server::MatchServer& session, Server::IReplayUploader& uploader,
                          Server::IMetricsReporter* metrics, std::function<void()> onException)
        : session(session), uploader(uploader), metrics(metrics), onException(std::move(onException)) {}

    void HandleException(std::exception_ptr error, std::vector<ReplayInput> inputs) override;

private:
    // Only references are kept, so the session and the uploader must outlive this handler.
    const Server::MatchServer& session;
    Server::IReplayUploader& uploader;
    // May be null. The crash is then logged, but not counted.
    Server::IMetricsReporter* const metrics;
    const std::function<void()> onException;
};

class BullseyeMatchExceptionHandler final : public IMatchExceptionHandler {
public:
    BullseyeMatchExceptionHandler(const std::string& playerId, const std::string& matchId,
                                  Server::IMetricsReporter* metrics, std::function<void()> onException);

    void HandleException(std::exception_ptr error, std::vector<ReplayInput> inputs) override;

private:
    const LogEnricher context;
    const std::string matchId;
    Server::IMetricsReporter* const metrics;
    const std::function<void()> onException;
};

}  // namespace Gameplay
