#pragma once

#include "metagame/caches/matches/BattlesRequestCache.h"
#include "metagame/clients/matches/MatchSeeker.h"

namespace Metagame {

// Who shows challenges at the moment.
class IBattleRequestObserver {
public:
    virtual ~IBattleRequestObserver() = default;

    // Also of challenges that players do not want to be disturbed by.
    virtual bool MustBeNotified() const = 0;
    virtual void ReceivedRequest(const BattleRequestInfo& request) = 0;
    // Nothing when the challenge was unknown.
    virtual void ReceivedCancel(const std::optional<BattleRequestInfo>& request) = 0;
    virtual void ReceivedMatchInfo(const MatchmakingData& match, std::unique_ptr<Gameplay::IGameplayClient> client,
                                   const Gameplay::GameRemoteConfig& remoteConfig) = 0;
};

// Friends' challenges. There is one client, which follows them for as long as it lives.
class BattleRequestsClient final : public MatchSeeker {
public:
    explicit BattleRequestsClient(Services services);

    const std::vector<BattleRequestInfo>& GetRequests() const;
    // Instead of the former one; none with a nullptr. It must outlive its registration.
    void RegisterUniqueObserver(IBattleRequestObserver* newObserver) { observer = newObserver; }
    // Unless another one has taken its place.
    void UnregisterObserver(const IBattleRequestObserver& oldObserver) {
        if (observer == &oldObserver) observer = nullptr;
    }

    using OnReply = Success<const boost::json::object&>;
    void SendRequestMatch(const std::string& opponentPublicId, const std::string& tourId, OnReply success,
                          Success<> fail = {});
    void SendAcceptRequest(const std::string& matchId, OnReply success, Success<> fail = {});
    void SendCancelRequest(const std::string& matchId, OnReply success, Success<> fail = {});

    // For the match that both have agreed on.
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
