#pragma once

#include <exception>
#include <functional>
#include <string>

#include "server/session/MatchEndReport.h"

namespace protos {
class BullseyeMatchEndedResult;
}

namespace Server {

// The matches of two players that the back-end asks for. In a tournament nobody forfeits by staying away.
enum class MatchKind { Tour, Tournament, Friend };

// What the back-end hears of the matches of this server. It answers on the main thread, perhaps inside the call.
class IMatchRemote {
public:
    using OnFailure = std::function<void(const std::exception&)>;
    using BullseyeResultCallback = std::function<void(const protos::BullseyeMatchEndedResult&)>;

    virtual ~IMatchRemote() = default;
    virtual void MatchEnded(MatchKind kind, const MatchEndReport& report, MatchResultCallback success,
                            OnFailure failure) = 0;
    // The player is named by his private id.
    virtual void BullseyeMatchEnded(const std::string& playerId, const std::string& matchId, int32_t score,
                                    BullseyeResultCallback success, OnFailure failure) = 0;
    // Those who never came are named by their public ids.
    virtual void MatchCancelled(const std::string& matchId, const std::vector<std::string>& absent,
                                OnFailure failure) = 0;
};

}  // namespace Server
