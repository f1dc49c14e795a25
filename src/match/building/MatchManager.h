#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "gameplay/simulation/receive/IReceivePositionWaitTimerUtil.h"
#include "gameplay/worlds/RootSystems.h"
#include "match/GameMatch.h"
#include "match/building/MatchPresentation.h"
#include "match/data/OnboardMatchConfiguration.h"
#include "net/client/IMatchStateClient.h"
#include "net/session/IMatchServer.h"

namespace Gameplay {

class ECSServerReplayInputSystem;

using BotProfiles = std::vector<std::shared_ptr<Metagame::BotProfile>>;

// Builds match worlds from match data. Each kind of match has its own source file. The returned world is stopped until
// its host starts it.
class MatchManager {
public:
    // Adds server systems that this library can't create itself, such as those of the bots. Called when the world's
    // entities exist.
    using AddSystems = std::function<void(MatchBelongings&, Contexts&, RowSystems&)>;

    // The services must outlive the manager and its matches.
    explicit MatchManager(const MatchServices& services) : services(services) {}

    // Creates the world that decides a match, on a dedicated server or in the player's own process. The session must
    // outlive it.
    Server::GameMatch CreateServerMatch(const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match,
                                        BotProfiles bots, Server::IMatchServer& session,
                                        const AddSystems& addSystems = {}) const;
    // Creates a server world that plays the recorded inputs of both players again, even those of bots.
    Server::GameMatch CreateReplayServerMatch(const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match,
                                              std::vector<ReplayInput> inputs, Server::IMatchServer& session) const;

    // Creates the server world of a tutorial match against a bot. localPlayerId is the player's public id.
    Server::GameMatch CreateOnboardLocalServerMatch(const GameRemoteConfig& remoteConfig,
                                                    const std::string& localPlayerId,
                                                    const OnboardLocalServerMatchConfiguration& config,
                                                    Metagame::ServerMatchData match, BotProfiles bots,
                                                    Server::IMatchServer& session, const AddSystems& addSystems) const;
    // A server world in which nothing happens except for the inputs that a developer adds.
    struct SandboxMatch {
        Server::GameMatch match;
        ECSServerReplayInputSystem& inputs;
    };
    SandboxMatch CreateSandboxServerMatch(const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match,
                                          Server::IMatchServer& session) const;

    // Creates a client's world, which predicts the match until the server's states arrive. The parts add everything
    // that players see and hear.
    Server::GameMatch CreateClientMatch(const GameRemoteConfig& remoteConfig, Metagame::MatchData match,
                                        IMatchStateClient& client, const std::string& localPlayerId,
                                        Utils::IReceivePositionWaitTimerUtil& waitTimer,
                                        const PresentationParts& parts = {}) const;
    // Creates a client's world to watch a match from one player's side. Both players do only what the server sends.
    Server::GameMatch CreateReplayClientMatch(const GameRemoteConfig& remoteConfig, Metagame::MatchData match,
                                              IMatchStateClient& client, const std::string& watchedPlayerId,
                                              const PresentationParts& parts = {}) const;
    // Creates a world without server and opponent, in which a ball machine shoots balls at the player. One of the parts
    // adds the exercise.
    Server::GameMatch CreatePracticeMatch(const GameRemoteConfig& remoteConfig,
                                          std::shared_ptr<const PlayerMatchmakingProfile> player,
                                          const PresentationParts& parts) const;
    // Creates a world in which the player shoots at targets and a server counts the points. One of the parts shows it
    // and connects it to that server. If isRejoin is true, the player returns to a running game, so the intro is
    // skipped.
    Server::GameMatch CreateBullseyeMatch(const GameRemoteConfig& remoteConfig, PlayerMatchmakingProfile player,
                                          bool isRejoin, const PresentationParts& parts) const;

private:
    struct ServerSetup {
        bool isReplay = false;
        bool startsGame = true;
        BotProfiles bots = {};
        const OnboardLocalServerMatchConfiguration* onboarding = nullptr;
        std::string localPlayerId = {};  // of the player who does the tutorial
    };
    Server::GameMatch BuildServerMatch(const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match,
                                       ServerSetup setup, Server::IMatchServer& session,
                                       const AddSystems& addSystems) const;

    struct ClientSetup {
        std::string localPlayerId;
        bool isReplay = false;
    };
    Server::GameMatch BuildClientMatch(const GameRemoteConfig& remoteConfig, Metagame::MatchData match,
                                       const ClientSetup& setup, IMatchStateClient& client,
                                       Utils::IReceivePositionWaitTimerUtil& waitTimer,
                                       const PresentationParts& parts) const;

    MatchServices services;
};

}  // namespace Gameplay
