#pragma once

#include "court/match/handlers/OtherMatchHandlers.h"
#include "metagame/clients/events/EventsClient.h"
#include "metagame/clients/matches/FoundMatch.h"
#include "net/client/ConnectionMonitor.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/matches/RejoinMatchProcess.h"

namespace Gameplay {
class ECSBullseyeClientStateSystem;
}

namespace Marrowvale {

// Starts the player's Bullseye matches, and connects the player to the match servers. Each try is a separate match with
// its own connection. If the connection is lost, the player rejoins the match if it's still running.
class BullseyeGames final : public Platform::Tracked {
public:
    using Joined = std::function<void(const std::string& matchId, Gameplay::IGameplayClient& client)>;
    using Failed = std::function<void(const std::string& message)>;
    // Called instead of `Joined` if the match server needs other settings than those that this match world was built
    // with. The callback must then build a new match world.
    using RestartWithConfig =
        std::function<void(const Gameplay::GameRemoteConfig& remoteConfig, const Metagame::MatchAddress& match)>;

    // `screens` must outlive this object. Call SetConnection before the first match. Call Leave before the match world
    // is destroyed, because the match world owns the connection.
    BullseyeGames(UIViewControllerFactory& screens, const Gameplay::GameRemoteConfig& remoteConfig,
                  RestartWithConfig restartWithConfig);

    void SetConnection(Gameplay::ECSBullseyeClientStateSystem* ofWorld) { connection = ofWorld; }

    // Starts a new match, which costs a ticket.
    void Play(Joined joined, Failed failed);
    void Join(const Metagame::MatchAddress& match, Joined joined, Failed failed);
    // Closes the connection. Call this after each match, before the match server closes the connection, because that
    // would look like a lost connection.
    void Leave();

private:
    UIViewControllerFactory& screens;
    const Gameplay::GameRemoteConfig remoteConfig;
    const RestartWithConfig restartWithConfig;
    const std::unique_ptr<Metagame::EventsClient> events;
    Gameplay::ECSBullseyeClientStateSystem* connection = nullptr;
    RejoinMatchProcess::OwnWay ownWay;  // exists during a match, so that no other code rejoins the match
    Platform::Ref<Gameplay::ConnectionMonitor> monitor;
    std::optional<Gameplay::BullseyeMatchHandler> handler;
};

}  // namespace Marrowvale
