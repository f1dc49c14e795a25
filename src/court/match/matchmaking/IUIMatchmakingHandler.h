#pragma once

#include "match/GameMatch.h"
#include "match/data/MatchData.h"
#include "metagame/clients/matches/IMatchmakingClient.h"
#include "platform/loop/Event.h"

namespace Marrowvale::UI {
class ViewController;
}
namespace Server {
struct PrepareMatchMessage;
}

// Finds and creates matches for the matchmaking screen. Each kind of match has its own implementation. The screen
// notifies the handler of each step, for example when the player has entered the match.
class IUIMatchmakingHandler {
public:
    using Profile = Gameplay::PlayerMatchmakingProfile;
    struct BuiltMatch {
        Marrowvale::UI::ViewController* screen = nullptr;
        Server::GameMatch world;
    };

    virtual ~IUIMatchmakingHandler() = default;

    // Raised when a match has been found. The listener must take ownership of the client.
    Platform::Event<const Metagame::MatchmakingData&, std::unique_ptr<Gameplay::IGameplayClient>&,
                    const Gameplay::GameRemoteConfig&>
        MatchFound;
    Platform::Event<const std::string& /*code*/> MatchFailed;
    Platform::Event<> MatchCancelled;
    Platform::Event<> CancelFailed;  // the search continues, because it couldn't be cancelled

    virtual void RequestMatch(std::function<void(float estimatedSeconds)> success) = 0;
    virtual void CancelMatch() = 0;
    virtual void ForceCancelMatch() = 0;

    virtual void FoundMatch(const Metagame::MatchmakingData& match, const Gameplay::GameRemoteConfig& remoteConfig) = 0;
    virtual void EnteredMatch(const Metagame::MatchmakingData& match) = 0;
    virtual void FailedToEnterMatch(const std::string& code, const std::string& message) = 0;
    virtual void CanceledMatch() = 0;
    virtual void StartedMatch(const Metagame::MatchData& match, const Profile& player, const Profile& opponent) = 0;

    // Returns whether the player may choose consumables while waiting for the match to start.
    virtual bool ConsumableSuggestionEnabled() const = 0;
    virtual Metagame::MatchData CreateMatchData(const Metagame::MatchmakingData& match,
                                                const Server::PrepareMatchMessage& message) const = 0;
    virtual BuiltMatch CreateMatch(const Gameplay::GameRemoteConfig& remoteConfig, const Metagame::MatchData& match,
                                   Gameplay::IGameplayClient& client, std::function<void(bool restart)> exit) = 0;
};
