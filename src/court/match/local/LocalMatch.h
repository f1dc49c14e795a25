#pragma once

#include "gameplay/simulation/receive/NullReceivePositionWaitTimerUtil.h"
#include "match/building/MatchManager.h"
#include "platform/random/UniformRandom.h"
#include "server/local/LocalMatchRouter.h"
#include "server/settings/ServerDefines.h"

namespace Gameplay {

// A match against the tutorial's bot, whose server is in this process.
class LocalMatch {
public:
    // The services must outlive it.
    LocalMatch(const MatchServices& services, const OnboardLocalServerMatchConfiguration& config,
               const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match, Metagame::BotProfile bot,
               std::string localPlayerId);
    LocalMatch(const LocalMatch&) = delete;
    ~LocalMatch();

    // Who takes the result must be set before anybody plays.
    Server::MatchServer& Session() const { return router.Session(); }
    IGameplayClient& Client() const { return *client; }
    const OnboardLocalServerMatchConfiguration& Config() const { return config; }
    const Metagame::ServerMatchData& Data() const { return match; }

    // Builds the player's world, and then starts the match. onBuilt comes between the two.
    void Play(PresentationParts parts, std::function<void()> onBuilt);
    // The same for whoever starts it himself, which may be within onBuilt.
    void Build(PresentationParts parts, std::function<void()> onBuilt);
    void Start() { router.Session().ForceStart(); }
    // None before it is built.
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
