#pragma once

#include <optional>

#include "server/matchmaking/ServerMatchmakingDataManager.h"
#include "server/router/IMatchRemote.h"
#include "server/tennis-protos/bullseye_match_ended_result.pb.h"
#include "server/tennis-protos/create_match_response.pb.h"
#include "server/tennis-protos/match_ended.pb.h"

namespace Server {

// Stands in for the back-end where there is none: whoever is in the process asks here for matches. It takes every
// report, and nobody wins anything.
class LocalMatchRemote final : public IMatchRemote {
public:
    // What makes the data of matches must outlive it.
    explicit LocalMatchRemote(const ServerMatchmakingDataManager& matchmaking) : matchmaking(matchmaking) {}

    // Who makes the matches.
    std::function<protos::CreateMatchResponse(MatchKind, const Metagame::ServerMatchmakingData&)> CreateMatchAction;

    // Nothing while nobody makes matches. Throws a DataError for an argument from which none can be made.
    std::optional<protos::CreateMatchResponse> ForceCreateMatch(
        const protos::CreateMatchArg& match, int32_t pointsToWin = Metagame::kNormalMatchPointsToWin) const {
        if (!CreateMatchAction) return {};
        return CreateMatchAction(MatchKind::Tour, matchmaking.CreateMatchmakingData(match, pointsToWin));
    }

    void MatchEnded(MatchKind, const MatchEndReport&, MatchResultCallback success, OnFailure) override {
        if (success) success(protos::MatchEndedResponse());
    }
    void BullseyeMatchEnded(const std::string&, const std::string&, int32_t score, BullseyeResultCallback success,
                            OnFailure) override {
        protos::BullseyeMatchEndedResult result;
        result.set_score(score);
        result.set_rewardindex(-1);
        if (success) success(result);
    }
    void MatchCancelled(const std::string&, const std::vector<std::string>&, OnFailure) override {}

private:
    const ServerMatchmakingDataManager& matchmaking;
};

}  // namespace Server
