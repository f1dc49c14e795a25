#pragma once

#include <optional>

#include "metagame/caches/CacheServices.h"
#include "metagame/caches/MetagameCache.h"
#include "metagame/caches/account/LifetimeEvents.h"
#include "net/messages/MatchResultMessages.h"

namespace Metagame {

// The special offer that a player sometimes gets after a match. It expires after ten minutes.
class IOneTimeOfferCacheReadonly : public ICacheDelegate<IOneTimeOfferCacheReadonly> {
public:
    bool HasValidOffer() const { return SecondsLeft() > 0; }
    virtual int64_t SecondsLeft() const = 0;
    // If there is no offer, the next two functions return an empty tour id and an empty message.
    virtual std::string GetTourId() const = 0;
    virtual Server::MatchEndOfferMessage GetOffer() const = 0;
    // Stores a new offer, which replaces any earlier one.
    virtual void AddOneTimeOffer(const std::string& tourId, const Server::MatchEndOfferMessage& data) = 0;
    virtual void ResetOffer() = 0;
};

class OneTimeOfferCache final : public MetagameCache<IOneTimeOfferCacheReadonly> {
public:
    static constexpr int64_t ValidSeconds = 600;

    explicit OneTimeOfferCache(const Utils::IClockUtil& clock) : clock(clock) {}

    // Removes the offer if it has expired. `data` isn't used.
    void UpdateCache(const boost::json::value& data) override;
    int64_t SecondsLeft() const override { return offer ? offer->received + ValidSeconds - clock.Now() : 0; }
    std::string GetTourId() const override { return offer ? offer->tourId : ""; }
    Server::MatchEndOfferMessage GetOffer() const override {
        return offer ? offer->data : Server::MatchEndOfferMessage();
    }
    void AddOneTimeOffer(const std::string& tourId, const Server::MatchEndOfferMessage& data) override;
    void ResetOffer() override { offer.reset(); }

private:
    struct Offer {
        std::string tourId;
        Server::MatchEndOfferMessage data;
        int64_t received;
    };
    const Utils::IClockUtil& clock;
    std::optional<Offer> offer;
};

// The offer to invite friends. There is currently no reward for this, but the cache still remembers whether the player
// has seen the offer and sent an invitation.
class IInviteFriendOfferCacheReadonly : public ICacheDelegate<IInviteFriendOfferCacheReadonly> {
public:
    bool ShouldPopup() const { return false; }
    bool HasTipIcon() const { return false; }
    bool HasClaimed() const { return true; }
    bool IsAvailable() const { return false; }
    void MarkClaimed() {}
    virtual void MarkSeen() = 0;
    virtual void MarkSeenTip() = 0;
    virtual void MarkSend() = 0;
    virtual Platform::Subscription AddInviteSendChangedObserver(std::function<void()> callback) = 0;
};

class InviteFriendOfferCache final : public MetagameCache<IInviteFriendOfferCacheReadonly> {
public:
    // `player` must outlive the cache.
    InviteFriendOfferCache(const Player& player, const CacheServices& services)
        : clock(services.Clock), lifetimeEvents(services.Preferences, player) {}

    void UpdateCache(const boost::json::value&) override {}
    // The next three functions return whether the player has seen the offer, seen its tip or sent an invitation in the
    // last 24 hours.
    bool HasSeen() const { return HappenedToday(Seen); }
    bool HasSeenTip() const { return HappenedToday(SeenTip); }
    bool HasSend() const { return HappenedToday(Send); }
    void MarkSeen() override { lifetimeEvents.SetLongData(Seen, clock.Now()); }
    void MarkSeenTip() override { lifetimeEvents.SetLongData(SeenTip, clock.Now()); }
    void MarkSend() override;
    Platform::Subscription AddInviteSendChangedObserver(std::function<void()> callback) override {
        return inviteSendChanged.Add(std::move(callback));
    }

private:
    static constexpr const char* Seen = "inviteFriendSeen";
    static constexpr const char* SeenTip = "inviteFriendSeenTip";
    static constexpr const char* Send = "inviteFriendSend";
    bool HappenedToday(const char* eventName) const;

    const Utils::IClockUtil& clock;
    LifetimeEvents lifetimeEvents;
    Platform::Event<> inviteSendChanged;
};

// The offer for returning players. This is a stub, because the game currently makes no such offer.
class IComebackOfferCacheReadonly : public ICacheDelegate<IComebackOfferCacheReadonly> {
public:
    bool HasValidOffer() const { return false; }
    bool HasClaimed() const { return true; }
    bool ShouldPopup() const { return false; }
    bool IsAvailable() const { return false; }
    Marrowvale::DateTime UnlockTime() const { return {}; }
    void UpdateOfferStatus() {}
    virtual void MarkSeen() = 0;
};

class ComebackOfferCache final : public MetagameCache<IComebackOfferCacheReadonly> {
public:
    // `player` must outlive the cache.
    ComebackOfferCache(const Player& player, const CacheServices& services)
        : lifetimeEvents(services.Preferences, player) {}

    void UpdateCache(const boost::json::value&) override { UpdateOfferStatus(); }
    bool HasSeen() const { return lifetimeEvents.HasSeen(Seen); }
    void MarkSeen() override { lifetimeEvents.MarkSeen(Seen); }

private:
    static constexpr const char* Seen = "comebackOfferHasSeen_wait";
    LifetimeEvents lifetimeEvents;
};

}  // namespace Metagame
