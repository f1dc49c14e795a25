#include "screens/matches/matchmaking/OnlineMatchmakingHandlers.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "metagame/connection/IPitayaClient.h"
#include "net/messages/SessionMessages.h"
#include "platform/scene/WhileAlive.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/matches/UIMatchViewController.h"
#include "screens/matches/matchmaking/SearchCodes.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

using Platform::WhileAlive;

Metagame::MatchData CreateOnlineMatchData(const Metagame::MatchmakingData& match,
                                          const Server::PrepareMatchMessage& message, const MatchKind& kind) {
    const Metagame::GameIdsByPlayer ids(message.GameIds.begin(), message.GameIds.end());
    const auto forfeit = kind.belongsToTournament ? Metagame::Forfeit::NotAllowed : Metagame::Forfeit::Allowed;
    return Metagame::CreateMatchData(match, ids, message.Seed, message.StartDelay, forfeit);
}

OnlineMatchmakingHandler::OnlineMatchmakingHandler(UIViewControllerFactory& screens, const MatchKind& kind)
    : screens(screens), analytics(screens.services.analytics), kind(kind) {}

const OnlineMatchmakingHandler::Profile& OnlineMatchmakingHandler::OpponentOf(
    const Metagame::MatchmakingData& match) const {
    return match.GetOpponentProfile(screens.services.caches.PlayerCache.PublicId());
}

Analytics::FoundOpponent OnlineMatchmakingHandler::Opponent(const Metagame::MatchmakingData& match) const {
    const Profile& opponent = OpponentOf(match);
    return {opponent.Trophies, opponent.IsBot(), match.MatchQuality, opponent.Mu, opponent.Sigma};
}

IUIMatchmakingHandler::BuiltMatch OnlineMatchmakingHandler::CreateMatch(const Gameplay::GameRemoteConfig& remoteConfig,
                                                                        const Metagame::MatchData& match,
                                                                        Gameplay::IGameplayClient& gameplay,
                                                                        std::function<void(bool)> exit) {
    auto& screen =
        UI::Framework::Of(screens.services.engine)
            .Create<UIMatchViewController>("MatchView", screens, kind, remoteConfig, match, gameplay, std::move(exit));
    return {&screen, screen.World()};
}

void QueueMatchmakingHandler::RequestMatch(std::function<void(float)> success) {
    disconnection = screens.services.clients.Connection().Handler()->Disconnected.Add([this, success](auto&, auto&) {
        if (cancelling) return End();
        // When a player loses the connection, the back-end removes them from its queue. Request a new search, which is
        // sent as soon as the connection is back.
        if (std::exchange(isWaiting, false)) Search(success);
    });
    Search(std::move(success));
}

void QueueMatchmakingHandler::Search(std::function<void(float)> success) {
    const auto found = [this](const Metagame::MatchmakingData& match, std::unique_ptr<Gameplay::IGameplayClient> client,
                              const Gameplay::GameRemoteConfig& remoteConfig) {
        // Ignore this match if the player is already on the way to another one, which the back-end found while the
        // connection was down.
        if (screens.services.hubRequests.ArePopupsHeldBack()) return;
        foundMatch = true;
        disconnection.End();
        MatchFound(match, client, remoteConfig);
    };
    const auto entered = [this, success = std::move(success)](float estimatedSeconds) {
        isWaiting = true;
        TellEntered();
        if (success) success(estimatedSeconds);
    };
    const auto failed = [this](const std::string& code, const std::string& message) {
        TellError(code, message);
        disconnection.End();
        MatchFailed(code);
    };
    EnterQueue(WhileAlive(this, found), WhileAlive(this, entered), WhileAlive(this, failed));
}

void QueueMatchmakingHandler::CancelMatch() {
    if (cancelling) return;
    TellPressedCancel();
    cancelling = true;
    LeaveQueue(WhileAlive(this, [this] { End(); }),
               WhileAlive(this, [this](const std::string& code) { OnCancelFailure(code); }));
}

// Handles a failed attempt to leave the queue. If the back-end no longer knows the search, the player has left the
// queue. If a match was found meanwhile, the player continues to that match.
void QueueMatchmakingHandler::OnCancelFailure(const std::string& code) {
    TellError(code, "RequestCancelMatch error " + code);
    const bool hasLeft = IsSearchGone(code) || code == Metagame::PitayaError::Reset;
    if (hasLeft && !foundMatch) return End();
    cancelling = false;
    if (!foundMatch) CancelFailed();
}

void QueueMatchmakingHandler::ForceCancelMatch() {
    if (foundMatch) return;
    TellMinimized();
    LeaveQueue([] {}, [](const std::string&) {});
    End();
}

void QueueMatchmakingHandler::End() {
    disconnection.End();
    UnsubscribeFromRoutes();
    MatchCancelled();
}

}  // namespace Marrowvale
