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

// Builds match worlds from match data. Each kind of match has its own source file. The code that hosts a match must
// start the returned world.
class MatchManager {
public:
    // A callback that adds server systems which this library can't create itself, such as those of the bots. Called
    // after the world's entities have been created.
    using AddSystems = std::function<void(MatchBelongings&, Contexts&, RowSystems&)>;

    // The services must outlive the manager and its matches.
    explicit MatchManager(const MatchServices& services) : services(services) {}

    // Creates the match server's world, which decides what happens in the match. It runs on a dedicated server or in
    // the player's own process. The session must outlive the world.
    Server::GameMatch CreateServerMatch(const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match,
                                        BotProfiles bots, Server::IMatchServer& session,
                                        const AddSystems& addSystems = {}) const;
    // Creates a match server's world that plays a recorded match again. The inputs of both players come from the
    // recording, even those of bots.
    Server::GameMatch CreateReplayServerMatch(const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match,
                                              std::vector<ReplayInput> inputs, Server::IMatchServer& session) const;

    // Creates the match server's world for a tutorial match against a bot. localPlayerId is the player's public id.
    Server::GameMatch CreateOnboardLocalServerMatch(const GameRemoteConfig& remoteConfig,
                                                    const std::string& localPlayerId,
                                                    const OnboardLocalServerMatchConfiguration& config,
                                                    Metagame::ServerMatchData match, BotProfiles bots,
                                                    Server::IMatchServer& session, const AddSystems& addSystems) const;
    // A match server's world in which nothing happens except for the inputs that a developer adds.
    struct SandboxMatch {
        Server::GameMatch match;
        ECSServerReplayInputSystem& inputs;
    };
    SandboxMatch CreateSandboxServerMatch(const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match,
                                          Server::IMatchServer& session) const;

    // Creates a client's world. It predicts what happens in the match until the match server's states arrive. The
    // functions in `parts` add everything that players see and hear.
    Server::GameMatch CreateClientMatch(const GameRemoteConfig& remoteConfig, Metagame::MatchData match,
                                        IMatchStateClient& client, const std::string& localPlayerId,
                                        Utils::IReceivePositionWaitTimerUtil& waitTimer,
                                        const PresentationParts& parts = {}) const;
    // Creates a client's world for watching a match from one player's side. All movements and strokes of both players
    // come from the match server.
    Server::GameMatch CreateReplayClientMatch(const GameRemoteConfig& remoteConfig, Metagame::MatchData match,
                                              IMatchStateClient& client, const std::string& watchedPlayerId,
                                              const PresentationParts& parts = {}) const;
    // Creates a practice world, in which a ball machine shoots balls at the player. There is no match server and no
    // opponent. One of the functions in `parts` must add the exercise.
    Server::GameMatch CreatePracticeMatch(const GameRemoteConfig& remoteConfig,
                                          std::shared_ptr<const PlayerMatchmakingProfile> player,
                                          const PresentationParts& parts) const;
    // Creates a client's world for a Bullseye match, in which the player shoots at targets and the match server counts
    // the points. One of the functions in `parts` must show the match and connect it to that server. If isRejoin is
    // true, the player returns to a running match, so the intro is skipped.
    Server::GameMatch CreateBullseyeMatch(const GameRemoteConfig& remoteConfig, PlayerMatchmakingProfile player,
                                          bool isRejoin, const PresentationParts& parts) const;

private:
    struct ServerSetup {
        bool isReplay = false;
        bool startsGame = true;
        BotProfiles bots = {};
        const OnboardLocalServerMatchConfiguration* onboarding = nullptr;
        std::string localPlayerId = {};  // the player who does the tutorial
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
