#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <string>
#include <vector>

namespace Metagame {
struct ServerMatchmakingData;
}
namespace protos {
class BullseyeMatchEndedResult;
class CreateMatchResponse;
class MatchEndedResponse;
}  // namespace protos

namespace Server {

struct MatchEndReport;

// A Bullseye game that the back-end asks for.
struct BullseyeCreateMatchArg {
    std::string AccessToken;
    std::string MatchId;
    int32_t RoomIndex = 0;
    std::string PlayerID;  // the private one
    std::vector<std::string> PlayerDeck;
};

// The back-end, as the matches of a server see it: it asks for them, and hears how they end.
class IMatchRemote {
public:
    template <class Argument>
    using CreateAction = std::function<protos::CreateMatchResponse(const Argument&)>;
    template <class Answer>
    using Success = std::function<void(const Answer&)>;
    using Failure = std::function<void(const std::exception&)>;

    virtual ~IMatchRemote() = default;

    // Who creates the matches; called on the main thread. What they throw is an error to the back-end alone.
    CreateAction<Metagame::ServerMatchmakingData> CreateMatchAction;
    CreateAction<Metagame::ServerMatchmakingData> CreateTournamentMatchAction;
    CreateAction<Metagame::ServerMatchmakingData> CreateFriendMatchAction;
    CreateAction<BullseyeCreateMatchArg> CreateBullseyeMatchAction;

    // One of the callbacks, neither of which must be there, has run when these return. What success throws counts as a
    // failure.
    virtual void MatchEnded(const MatchEndReport& report, const Success<protos::MatchEndedResponse>& success,
                            const Failure& failure) = 0;
    virtual void TournamentMatchEnded(const MatchEndReport& report, const Success<protos::MatchEndedResponse>& success,
                                      const Failure& failure) = 0;
    virtual void FriendMatchEnded(const MatchEndReport& report, const Success<protos::MatchEndedResponse>& success,
                                  const Failure& failure) = 0;
    virtual void BullseyeMatchEnded(const std::string& playerId, const std::string& matchId, int32_t score,
                                    const Success<protos::BullseyeMatchEndedResult>& success, const Failure& failure) = 0;
    virtual void MatchCancelled(const std::string& matchId, const std::function<void()>& success,
                                const Failure& failure) = 0;
};

}  // namespace Server
