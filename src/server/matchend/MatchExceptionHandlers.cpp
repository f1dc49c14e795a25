/*
 * Handles the crash of a match. Both handlers first call the owner's callback, then use Report to
 * log the exception and count the crash. The handler that has a session goes on to rebuild the
 * replay from the inputs and upload it, while the other one stops after the report.
 */
#include "server/matchend/MatchExceptionHandlers.h"

#include "core/logging/Enrichers.h"
#include "core/logging/ExceptionReports.h"
#include "match/replay/ReplaySerializerUtil.h"
#include "server/matchend/MatchServerEndHandlers.h"

namespace Gameplay {

namespace {

void Report(const std::exception_ptr& error, const std::string& matchId, Server::IMetricsReporter* metrics) {
    try {
        // LogCaughtException gets no exception as an argument, so the stored one must be in flight
        // when it's called. The pointer must not be null.
        std::rethrow_exception(error);
    } catch (...) {
        Marrowvale::LogCaughtException("[ECS Crash] " + matchId);
    }
    if (metrics) metrics->ReportCount("game_server_room_crash_count", {}, 1.0);
}

}  // namespace

void MatchExceptionHandler::HandleException(std::exception_ptr error, std::vector<ReplayInput> inputs) {
    onException();
    Report(error, session.MatchId(), metrics);
    try {
        // A replay that can't be built, named or serialized is only logged, because the crash
        // itself has been reported by now.
        const ReplayInfo replay = session.MakeReplay(std::move(inputs));
        // The suffix keeps the file apart from the regular replay: match "m1" gives
        // "m1_crashed.dkr", not "m1.dkr".
        uploader.Upload(ReplayFileName(replay.matchData.matchId, "_crashed"), ReplaySerializerUtil::Serialize(replay));
    } catch (const std::exception& lost) {
        Marrowvale::LogException(lost, "The replay of a crashed match is lost");
    }
}

BullseyeMatchExceptionHandler::BullseyeMatchExceptionHandler(const std::string& playerId, const std::string& matchId,
                                                             Server::IMetricsReporter* metrics,
                                                             std::function<void()> onException)
    : context(std::make_shared<Marrowvale::FieldEnricher>(
          Marrowvale::FieldEnricher::Fields{{"playerId", playerId}, {"matchId", matchId}})),
      matchId(matchId),
      metrics(metrics),
      onException(std::move(onException)) {}

void BullseyeMatchExceptionHandler::HandleException(std::exception_ptr error, std::vector<ReplayInput>) {
    onException();
    // Must exist before Report is called and last until it returns, so that the log entry can
    // carry both ids.
    const LogScope scope({context});
    Report(error, matchId, metrics);
}

}  // namespace Gameplay
