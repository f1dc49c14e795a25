#pragma once

#include "court/match/matchmaking/IUIMatchmakingHandler.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "platform/scene/Ref.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/matches/MatchKind.h"

namespace Marrowvale {

// Builds the match's data from the message that the match server sends as soon as both players have joined.
Metagame::MatchData CreateOnlineMatchData(const Metagame::MatchmakingData& match,
                                          const Server::PrepareMatchMessage& message, const MatchKind& kind);

// The base class of all handlers that find and build online matches.
class OnlineMatchmakingHandler : public IUIMatchmakingHandler {
public:
    OnlineMatchmakingHandler(UIViewControllerFactory& screens, const MatchKind& kind);

    void CanceledMatch() override { analytics.MatchCancelled(); }
    Metagame::MatchData CreateMatchData(const Metagame::MatchmakingData& match,
                                        const Server::PrepareMatchMessage& message) const override {
        return CreateOnlineMatchData(match, message, kind);
    }
    BuiltMatch CreateMatch(const Gameplay::GameRemoteConfig& remoteConfig, const Metagame::MatchData& match,
                           Gameplay::IGameplayClient& client, std::function<void(bool)> exit) override;

protected:
    const Profile& OpponentOf(const Metagame::MatchmakingData& match) const;
    Analytics::FoundOpponent Opponent(const Metagame::MatchmakingData& match) const;

    UIViewControllerFactory& screens;
    Analytics::IAppAnalytics& analytics;

private:
    const MatchKind& kind;
};

// Waits in one of the back-end's queues until an opponent is found. The back-end may respond after the matchmaking
// screen has closed and destroyed this handler, so callbacks check whether the handler still exists.
class QueueMatchmakingHandler : public OnlineMatchmakingHandler, public Platform::Tracked {
public:
    using OnlineMatchmakingHandler::OnlineMatchmakingHandler;

    void RequestMatch(std::function<void(float)> success) override;
    void CancelMatch() override;
    void ForceCancelMatch() override;

protected:
    using OnMatchFound = Metagame::IMatchmakingClient::OnMatchFound;
    using AfterRequest = Metagame::IMatchmakingClient::AfterRequest;
    using OnFailure = Metagame::IMatchmakingClient::OnFailure;
    using OnCancelFailed = Metagame::IMatchmakingClient::OnCancelFailed;

    virtual void EnterQueue(OnMatchFound found, AfterRequest entered, OnFailure failed) = 0;
    virtual void LeaveQueue(std::function<void()> success, OnCancelFailed failure) = 0;
    virtual void UnsubscribeFromRoutes() = 0;

    virtual void TellEntered() = 0;
    virtual void TellPressedCancel() = 0;
    virtual void TellMinimized() = 0;
    virtual void TellError(const std::string& code, const std::string& message) = 0;

private:
    void Search(std::function<void(float)> success);
    void OnCancelFailure(const std::string& code);
    void End();  // ends the search without starting a match

    Platform::Subscription disconnection;
    bool isWaiting = false, foundMatch = false, cancelling = false;
};

}  // namespace Marrowvale
