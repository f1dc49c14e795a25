#pragma once

#include <exception>
#include <functional>
#include <string>

#include "server/session/MatchEndReport.h"

namespace protos {
class BullseyeMatchEndedResult;
}

namespace Server {

// The kinds of matches between two players. In tournament matches, a player who stays away doesn't forfeit
// automatically.
enum class MatchKind { Tour, Tournament, Friend };

// Reports to the back-end how this server's matches end. The callbacks run on the main thread, possibly during the
// call.
class IMatchRemote {
public:
    using OnFailure = std::function<void(const std::exception&)>;
    using BullseyeResultCallback = std::function<void(const protos::BullseyeMatchEndedResult&)>;

    virtual ~IMatchRemote() = default;
    virtual void MatchEnded(MatchKind kind, const MatchEndReport& report, MatchResultCallback success,
                            OnFailure failure) = 0;
    // `playerId` is the player's private id.
    virtual void BullseyeMatchEnded(const std::string& playerId, const std::string& matchId, int32_t score,
                                    BullseyeResultCallback success, OnFailure failure) = 0;
    // `absent` contains the public ids of the players who never joined.
    virtual void MatchCancelled(const std::string& matchId, const std::vector<std::string>& absent,
                                OnFailure failure) = 0;
};

}  // namespace Server
