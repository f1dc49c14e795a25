#pragma once

#include "metagame/caches/matches/BattlesRequestCache.h"
#include "metagame/clients/matches/MatchSeeker.h"

namespace Metagame {

// Implemented by screens that show challenges from friends. Only one screen is the observer at a time.
class IBattleRequestObserver {
public:
    virtual ~IBattleRequestObserver() = default;

    // Whether to call this observer even if the player has turned off notifications about challenges.
    virtual bool MustBeNotified() const = 0;
    virtual void ReceivedRequest(const BattleRequestInfo& request) = 0;
    // Called when a challenge was cancelled. `request` is empty if the challenge was unknown.
    virtual void ReceivedCancel(const std::optional<BattleRequestInfo>& request) = 0;
    virtual void ReceivedMatchInfo(const MatchmakingData& match, std::unique_ptr<Gameplay::IGameplayClient> client,
                                   const Gameplay::GameRemoteConfig& remoteConfig) = 0;
};

// Sends, receives and answers challenges between friends. The game has only one such client, which handles incoming
// challenges as long as it exists.
class BattleRequestsClient final : public MatchSeeker {
public:
    explicit BattleRequestsClient(Services services);

    const std::vector<BattleRequestInfo>& GetRequests() const;
    // Replaces the current observer. Null removes it. An observer must unregister before it is destroyed.
    void RegisterUniqueObserver(IBattleRequestObserver* newObserver) { observer = newObserver; }
    // Removes the observer. Does nothing if another observer has replaced it in the meantime.
    void UnregisterObserver(const IBattleRequestObserver& oldObserver) {
        if (observer == &oldObserver) observer = nullptr;
    }

    using OnReply = Success<const boost::json::object&>;
    void SendRequestMatch(const std::string& opponentPublicId, const std::string& tourId, OnReply success,
                          Success<> fail = {});
    void SendAcceptRequest(const std::string& matchId, OnReply success, Success<> fail = {});
    void SendCancelRequest(const std::string& matchId, OnReply success, Success<> fail = {});

    // Waits for the match that starts after a challenge has been accepted.
    void WaitForMatch();
    void CancelWaitForMatch() { EndWaiting(); }

private:
    template <class Update>
    void Ask(const char* method, boost::json::object body, Update update, OnReply success, Success<> fail);
    void OnRequest(const boost::json::object& push);
    void OnCancelled(const boost::json::object& push);

    IBattleRequestObserver* observer = nullptr;
    Platform::Subscription requests, cancels;
};

}  // namespace Metagame
