#pragma once

#include "match/building/MatchManager.h"
#include "server/local/LocalMatchRouter.h"
#include "server/settings/ServerDefines.h"

namespace Gameplay {

// A match that the player only watches. Its match server runs in this process. The code that creates this object must
// also set Session().World before calling Watch.
class SpectatedMatch {
public:
    // The services must outlive this object.
    SpectatedMatch(const MatchServices& services, const GameRemoteConfig& remoteConfig,
                   Metagame::ServerMatchData match);
    SpectatedMatch(const SpectatedMatch&) = delete;
    ~SpectatedMatch();

    // Shows the match from the side of the player with this id, or of the first player if the id isn't in the match.
    // Calls onPrepared when the world has been built, and then starts the match.
    void Watch(const std::string& playerId, PresentationParts parts, std::function<void()> onPrepared,
               IGameplayClient::OnFailure onFailure);
    std::string Watched(const std::string& playerId) const;

    Server::MatchServer& Session() const { return router.Session(); }
    const Metagame::ServerMatchData& Data() const { return match; }
    // Empty until the world has been built.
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
