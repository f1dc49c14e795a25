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

// Builds match worlds from match data, each kind in a file of its own. A world comes back at rest; whoever serves the
// match starts it.
class MatchManager {
public:
    // Hands in a server's systems that this room does not know, once the world's entities exist.
    using AddSystems = std::function<void(MatchBelongings&, Contexts&, RowSystems&)>;

    // The services must outlive the manager and its matches.
    explicit MatchManager(const MatchServices& services) : services(services) {}

    // The world that decides a match, on the dedicated server or in process. The session must outlive it.
    Server::GameMatch CreateServerMatch(const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match,
                                        BotProfiles bots, Server::IMatchServer& session,
                                        const AddSystems& addSystems = {}) const;
    // One that plays recorded inputs again, of people and bots alike.
    Server::GameMatch CreateReplayServerMatch(const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match,
                                              std::vector<ReplayInput> inputs, Server::IMatchServer& session) const;

    // One against the bot of the tutorials. The player is named by his public id.
    Server::GameMatch CreateOnboardLocalServerMatch(const GameRemoteConfig& remoteConfig,
                                                    const std::string& localPlayerId,
                                                    const OnboardLocalServerMatchConfiguration& config,
                                                    Metagame::ServerMatchData match, BotProfiles bots,
                                                    Server::IMatchServer& session, const AddSystems& addSystems) const;
    // One in which nothing happens but what a developer feeds into it.
    struct SandboxMatch {
        Server::GameMatch match;
        ECSServerReplayInputSystem& inputs;
    };
    SandboxMatch CreateSandboxServerMatch(const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match,
                                          Server::IMatchServer& session) const;

    // The world in which a client plays ahead of the server. What is seen and heard of it comes from the parts.
    Server::GameMatch CreateClientMatch(const GameRemoteConfig& remoteConfig, Metagame::MatchData match,
                                        IMatchStateClient& client, const std::string& localPlayerId,
                                        Utils::IReceivePositionWaitTimerUtil& waitTimer,
                                        const PresentationParts& parts = {}) const;
    // One in which a match is watched from the side of a player: everybody in it does what the server says.
    Server::GameMatch CreateReplayClientMatch(const GameRemoteConfig& remoteConfig, Metagame::MatchData match,
                                              IMatchStateClient& client, const std::string& watchedPlayerId,
                                              const PresentationParts& parts = {}) const;
    // One without a server and an opponent: a ball machine shoots at the player. What he practises comes from a part.
    Server::GameMatch CreatePracticeMatch(const GameRemoteConfig& remoteConfig,
                                          std::shared_ptr<const PlayerMatchmakingProfile> player,
                                          const PresentationParts& parts) const;
    // One in which the player aims at targets, as a server counts his points. It is shown, and joined to that server,
    // by a part. Who comes back to a running game sees no beginning.
    Server::GameMatch CreateBullseyeMatch(const GameRemoteConfig& remoteConfig, PlayerMatchmakingProfile player,
                                          bool isRejoin, const PresentationParts& parts) const;

private:
    struct ServerSetup {
        bool isReplay = false;
        bool startsGame = true;
        BotProfiles bots = {};
        const OnboardLocalServerMatchConfiguration* onboarding = nullptr;
        std::string localPlayerId = {};  // of the one who is to learn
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
