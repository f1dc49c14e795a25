#pragma once

#include "metagame/caches/matches/BattlesRequestCache.h"
#include "metagame/clients/matches/MatchSeeker.h"

namespace Metagame {

// Implemented by whichever screen currently shows friends' challenges.
class IBattleRequestObserver {
public:
    virtual ~IBattleRequestObserver() = default;

    // Whether to notify this observer even if the player has turned off notifications about challenges.
    virtual bool MustBeNotified() const = 0;
    virtual void ReceivedRequest(const BattleRequestInfo& request) = 0;
    // The request is empty if the challenge was unknown.
    virtual void ReceivedCancel(const std::optional<BattleRequestInfo>& request) = 0;
    virtual void ReceivedMatchInfo(const MatchmakingData& match, std::unique_ptr<Gameplay::IGameplayClient> client,
                                   const Gameplay::GameRemoteConfig& remoteConfig) = 0;
};

// Sends, receives and answers friends' challenges. There is only one such client, and it handles incoming challenges
// for its whole lifetime.
class BattleRequestsClient final : public MatchSeeker {
public:
    explicit BattleRequestsClient(Services services);

    const std::vector<BattleRequestInfo>& GetRequests() const;
    // Replaces the current observer, or removes it if newObserver is null. Unregister the observer before it is
    // destroyed.
    void RegisterUniqueObserver(IBattleRequestObserver* newObserver) { observer = newObserver; }
    // Does nothing if another observer has been registered in the meantime.
    void UnregisterObserver(const IBattleRequestObserver& oldObserver) {
        if (observer == &oldObserver) observer = nullptr;
    }

    using OnReply = Success<const boost::json::object&>;
    void SendRequestMatch(const std::string& opponentPublicId, const std::string& tourId, OnReply success,
                          Success<> fail = {});
    void SendAcceptRequest(const std::string& matchId, OnReply success, Success<> fail = {});
    void SendCancelRequest(const std::string& matchId, OnReply success, Success<> fail = {});

    // Waits for the match that follows when a challenge is accepted.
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
