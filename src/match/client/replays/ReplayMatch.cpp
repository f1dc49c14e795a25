/*
 * Repeats a recorded match by running a server and a spectating client in the same process. The
 * constructor sets up the server's world with the recorded inputs. Watch connects the client; the
 * prepare message then builds the visible world, and the start message sets it going.
 */
#include "match/client/replays/ReplayMatch.h"

#include "match/replay/ReplayMatchData.h"

namespace Gameplay {

namespace {

Metagame::ServerMatchData MatchOf(const ReplayInfo& replay, const Metagame::ItemConfigCollection& items) {
    return Metagame::CreateServerMatchData(Metagame::CreateMatchmakingData(replay.matchData, items),
                                           replay.matchData.GameIds(), replay.matchData.seed, 0, "");
}

}  // namespace

// The members are built in the order of their declaration, and the router needs the settings, the
// config and the match, so that order in the class must stay. The inputs are moved out in the
// body, after MatchOf has read the replay.
ReplayMatch::ReplayMatch(const MatchServices& services, ReplayInfo replay)
    : services(services),
      remoteConfig(replay.gameplayRemoteConfig),
      match(MatchOf(replay, services.items)),
      router(services, settings, remoteConfig, match),
      client(router.CreateClient()) {
    Server::MatchServer& session = router.Session();
    session.World = MatchManager(services).CreateReplayServerMatch(remoteConfig, match,
                                                                   std::move(replay.inputs), session);
}

// The world was given a reference to the client, so it is destroyed before the client is disposed
// of. There is no world if the match was never prepared.
ReplayMatch::~ReplayMatch() {
    if (world.GameLoop()) world.GameLoop()->Object().DestroyNow();
    client->Dispose();
}

// With players "a" and "b", "b" gives "b", while "a" and an unknown "c" both give "a".
std::string ReplayMatch::Watched(const std::string& playerId) const {
    return match.P2->PlayerId == playerId ? playerId : match.P1->PlayerId;
}

void ReplayMatch::Watch(const std::string& playerId, PresentationParts parts, std::function<void()> onStarted,
                        IGameplayClient::OnFailure onFailure) {
    // Registered before connecting, so that the start cannot be missed.
    client->OnMatchStarted([this, onStarted = std::move(onStarted)](const Server::StartMatchMessage&) {
        world.Start();
        if (onStarted) onStarted();
    });
    const auto prepare = [this, watched = Watched(playerId),
                          parts = std::move(parts)](const Server::PrepareMatchMessage&) {
        world = MatchManager(services).CreateReplayClientMatch(remoteConfig, match.MatchData(), *client,
                                                               watched, parts);
        // Forces the start only once the world is assigned, because the start callback calls
        // world.Start().
        router.Session().ForceStart();
    };
    client->ConnectAsSpectator({}, prepare, std::move(onFailure));
}

}  // namespace Gameplay
