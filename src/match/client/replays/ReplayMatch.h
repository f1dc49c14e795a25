#pragma once

#include <optional>

#include "GameServer/local/LocalMatchRouter.h"
#include "GameServer/settings/ServerDefines.h"
#include "match/building/MatchManager.h"
#include "match/replay/ReplayInfo.h"

namespace Gameplay {

// A match that was played, once more: a server within the program repeats it, and its player watches.
class ReplayMatch {
public:
    // The services must outlive it. Throws a DataError for a replay of which no match can be made.
    ReplayMatch(const MatchServices& services, ReplayInfo replay);
    ReplayMatch(const ReplayMatch&) = delete;
    ~ReplayMatch();

    // Shows it from the side of this player, or of the first one when he did not take part. The match begins
    // at once; onStarted has the world by then.
    void Watch(const std::string& playerId, PresentationParts parts, std::function<void()> onStarted,
               IGameplayClient::OnFailure onFailure);

    // None before it has started.
    const Server::GameMatch& World() const { return world; }
    IGameplayClient& Client() const { return *client; }

private:
    std::string Watched(const std::string& playerId) const;

    const MatchServices services;
    const Marrowvale::ServerDefines settings;
    const GameRemoteConfig remoteConfig;
    const Metagame::ServerMatchData match;
    const LocalMatchRouter router;
    const std::unique_ptr<IGameplayClient> client;
    Server::GameMatch world;
};

}  // namespace Gameplay
