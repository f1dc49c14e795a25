#pragma once

#include <optional>

#include "server/matchmaking/ServerMatchmakingDataManager.h"
#include "server/router/IMatchRemote.h"
#include "server/tennis-protos/bullseye_match_ended_result.pb.h"
#include "server/tennis-protos/create_match_response.pb.h"
#include "server/tennis-protos/match_ended.pb.h"

namespace Server {

// Replaces the back-end for a match server that has none. Other code in the same process can request matches here. All
// reports about matches are accepted, but nobody gets a reward.
class LocalMatchRemote final : public IMatchRemote {
public:
    // `matchmaking` must outlive this object.
    explicit LocalMatchRemote(const ServerMatchmakingDataManager& matchmaking) : matchmaking(matchmaking) {}

    // Creates the requested matches. Set by the owner.
    std::function<protos::CreateMatchResponse(MatchKind, const Metagame::ServerMatchmakingData&)> CreateMatchAction;

    // Requests a match. Returns nothing if CreateMatchAction isn't set. Throws a DataError if the match's data is
    // invalid.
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
