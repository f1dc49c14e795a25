#include "match/client/replays/SpectatedMatch.h"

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

void SpectatedMatch::Watch(const std::string& playerId, PresentationParts parts, std::function<void()> onStarted,
                           IGameplayClient::OnFailure onFailure) {
    client->OnMatchStarted([this, onStarted = std::move(onStarted)](const Server::StartMatchMessage&) {
        world.Start();
        if (onStarted) onStarted();
    });
    const std::string& watched = match.P2->PlayerId == playerId ? playerId : match.P1->PlayerId;
    const auto prepare = [this, watched, parts = std::move(parts)](const Server::PrepareMatchMessage&) {
        world = MatchManager(services).CreateReplayClientMatch(remoteConfig, match.MatchData(), *client, watched, parts);
        Session().ForceStart();
    };
    client->ConnectAsSpectator({}, prepare, std::move(onFailure));
}

}  // namespace Gameplay
