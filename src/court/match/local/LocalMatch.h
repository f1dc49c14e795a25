#pragma once

#include "gameplay/simulation/receive/NullReceivePositionWaitTimerUtil.h"
#include "match/building/MatchManager.h"
#include "platform/random/UniformRandom.h"
#include "server/local/LocalMatchRouter.h"
#include "server/settings/ServerDefines.h"

namespace Gameplay {

// A tutorial match against a bot. Its match server runs in this process.
class LocalMatch {
public:
    // The services must outlive this object.
    LocalMatch(const MatchServices& services, const OnboardLocalServerMatchConfiguration& config,
               const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match, Metagame::BotProfile bot,
               std::string localPlayerId);
    LocalMatch(const LocalMatch&) = delete;
    ~LocalMatch();

    // Returns the match server's session. Set its match-end handlers before the match starts.
    Server::MatchServer& Session() const { return router.Session(); }
    IGameplayClient& Client() const { return *client; }
    const OnboardLocalServerMatchConfiguration& Config() const { return config; }
    const Metagame::ServerMatchData& Data() const { return match; }

    // Builds the player's world, calls onBuilt, and starts the match.
    void Play(PresentationParts parts, std::function<void()> onBuilt);
    // Like Play, but doesn't start the match. The caller must call Start, either in onBuilt or later.
    void Build(PresentationParts parts, std::function<void()> onBuilt);
    void Start() { router.Session().ForceStart(); }
    // Empty until the world has been built.
    const Server::GameMatch& World() const { return world; }

private:
    const MatchServices services;
    const OnboardLocalServerMatchConfiguration config;
    const GameRemoteConfig remoteConfig;
    const Metagame::ServerMatchData match;
    const std::string localPlayerId;
    const Marrowvale::ServerDefines settings;
    Platform::UniformRandom botRandom;
    LocalMatchRouter router;
    const std::unique_ptr<IGameplayClient> client;
    Utils::NullReceivePositionWaitTimerUtil waitTimer;
    Server::GameMatch world;
};

}  // namespace Gameplay
