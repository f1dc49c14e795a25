#pragma once

#include "match/building/MatchManager.h"
#include "server/local/LocalMatchRouter.h"
#include "server/settings/ServerDefines.h"

namespace Gameplay {

// A match that a server within the program decides, while its player watches. Whoever makes one gives the session
// its world.
class SpectatedMatch {
public:
    // The services must outlive it.
    SpectatedMatch(const MatchServices& services, const GameRemoteConfig& remoteConfig,
                   Metagame::ServerMatchData match);
    SpectatedMatch(const SpectatedMatch&) = delete;
    ~SpectatedMatch();

    // From the side of this player, or of the first one when he does not take part. Once the world is built,
    // onPrepared sees to its start, which follows at once.
    void Watch(const std::string& playerId, PresentationParts parts, std::function<void()> onPrepared,
               IGameplayClient::OnFailure onFailure);
    std::string Watched(const std::string& playerId) const;

    Server::MatchServer& Session() const { return router.Session(); }
    const Metagame::ServerMatchData& Data() const { return match; }
    // None before it is prepared.
    const Server::GameMatch& World() const { return world; }
    IGameplayClient& Client() const { return *client; }

protected:
    const MatchServices services;
    const GameRemoteConfig remoteConfig;

private:
    const Marrowvale::ServerDefines settings;
    const Metagame::ServerMatchData match;
    const LocalMatchRouter router;
    const std::unique_ptr<IGameplayClient> client;
    Server::GameMatch world;
};

}  // namespace Gameplay
