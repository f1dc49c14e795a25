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

// The player's way to the server of his target game. Each try is a game of its own, with a connection of its own.
// Whoever loses it comes back as long as the game runs.
class BullseyeGames final : public Platform::Tracked {
public:
    using Joined = std::function<void(const std::string& matchId, Gameplay::IGameplayClient& client)>;
    using Failed = std::function<void(const std::string& message)>;
    // A server may ask for other settings than the world was built for.
    using BeginAnew =
        std::function<void(const Gameplay::GameRemoteConfig& remoteConfig, const Metagame::MatchAddress& match)>;

    // All of it outlives the games, the connection excepted, which goes with the world.
    BullseyeGames(UIViewControllerFactory& screens, const Gameplay::GameRemoteConfig& remoteConfig,
                  BeginAnew beginAnew);

    void SetConnection(Gameplay::ECSBullseyeClientStateSystem* ofWorld) { connection = ofWorld; }

    // Another game, which costs a ticket.
    void Play(Joined joined, Failed failed);
    void Join(const Metagame::MatchAddress& match, Joined joined, Failed failed);
    // Also once a game is over, or its server's farewell would be taken for a lost connection.
    void Leave();

private:
    UIViewControllerFactory& screens;
    const Gameplay::GameRemoteConfig remoteConfig;
    const BeginAnew beginAnew;
    const std::unique_ptr<Metagame::EventsClient> events;
    Gameplay::ECSBullseyeClientStateSystem* connection = nullptr;
    RejoinMatchProcess::OwnWay ownWay;  // as long as a game is on
    Platform::Ref<Gameplay::ConnectionMonitor> monitor;
    std::optional<Gameplay::BullseyeMatchHandler> handler;
};

}  // namespace Marrowvale
