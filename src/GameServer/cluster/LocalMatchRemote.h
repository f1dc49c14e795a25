#pragma once

#include "GameServer/router/IMatchRemote.h"
#include "GameServer/tennis-protos/bullseye_match_ended_result.pb.h"
#include "GameServer/tennis-protos/match_ended.pb.h"

namespace Server {

// Stands in for the back-end where there is none: it takes every report, and nobody wins anything.
class LocalMatchRemote final : public IMatchRemote {
public:
    void MatchEnded(MatchKind, const MatchEndReport&, MatchResultCallback success, OnFailure) override {
        if (success) success(protos::MatchEndedResponse());
    }
    void BullseyeMatchEnded(const std::string&, const std::string&, int32_t, BullseyeResultCallback success,
                            OnFailure) override {
        if (success) success(protos::BullseyeMatchEndedResult());
    }
    void MatchCancelled(const std::string&, OnFailure) override {}
};

}  // namespace Server
