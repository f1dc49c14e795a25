#include "court/match/replays/SpectatedMatch.h"

#include "court/hud/connection/LagIconSystems.h"

namespace Gameplay {

SpectatedMatch::SpectatedMatch(const MatchServices& services, const GameRemoteConfig& remoteConfig,
                               Metagame::ServerMatchData given)
    : services(services),
      remoteConfig(remoteConfig),
      match(std::move(given)),
      router(services, settings, this->remoteConfig, match),
      client(router.CreateClient()) {}

SpectatedMatch::~SpectatedMatch() {
    if (world.GameLoop()) world.GameLoop()->Object().DestroyNow();
    client->Dispose();
}

std::string SpectatedMatch::Watched(const std::string& playerId) const {
    return match.P2->PlayerId == playerId ? playerId : match.P1->PlayerId;
}

void SpectatedMatch::Watch(const std::string& playerId, PresentationParts parts, std::function<void()> onPrepared,
                           IGameplayClient::OnFailure onFailure) {
    const auto prepare = [=, this, watched = Watched(playerId),
                          parts = std::move(parts)](const Server::PrepareMatchMessage&) {
        try {
            world = MatchManager(services).CreateReplayClientMatch(remoteConfig, match.MatchData(), *client, watched,
                                                                   parts);
            FollowLatency(world, *client);
            onPrepared();
        } catch (const std::exception& error) {
            return onFailure({.Message = error.what()});
        }
        Session().ForceStart();
    };
    client->ConnectAsSpectator({}, prepare, onFailure);
}

}  // namespace Gameplay
