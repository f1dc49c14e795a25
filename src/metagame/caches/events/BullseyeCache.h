#pragma once

#include <optional>

#include "metagame/caches/CacheServices.h"
#include "metagame/caches/MetagameCache.h"
#include "metagame/caches/account/IPlayerCacheReadonly.h"
#include "metagame/caches/account/LifetimeEvents.h"
#include "model/events/Bullseye.h"
#include "model/events/EventsConfig.h"

namespace Metagame {

// The current Bullseye event, if there is one. In this event, players aim at targets on the court.
class IBullseyeCacheReadonly : public ICacheDelegate<IBullseyeCacheReadonly> {
public:
    virtual std::optional<BullseyeInfo> CurrentBullseye() const = 0;
    virtual const std::vector<BullseyeTicketPack>& TicketPacks() const = 0;
    virtual const std::vector<BullseyeGameMode>& GameModes() const = 0;
    virtual bool IsAvailable() const = 0;  // whether the event is visible
    virtual bool IsActive() const = 0;     // whether the player has joined and can play
    virtual bool CanStart() const = 0;     // whether the player can join the event
    virtual bool ShouldSeeFreeTicket() const = 0;
    virtual int64_t EventTimeLeft() const = 0;  // in seconds, or 0 without an event
    // Remembers that the player has seen the notice about Bullseye today.
    virtual void MarkSeen() = 0;
};

class BullseyeCache : public MetagameCache<IBullseyeCacheReadonly> {
public:
    // `player`, `events` and `tours` must outlive the cache.
    BullseyeCache(const IPlayerCacheReadonly& player, const EventsConfig& events, const TourConfig& tours,
                  const CacheServices& services)
        : clock(services.Clock),
          lifetimeEvents(services.Preferences, player.GetPlayer()),
          player(player),
          eventsConfig(events),
          tourConfig(tours) {}

    // Reads either a complete event, which replaces the current one, or only the changes to the current event.
    void UpdateCache(const boost::json::value& data) override;

    std::optional<BullseyeInfo> CurrentBullseye() const override { return bullseye; }
    const std::vector<BullseyeTicketPack>& TicketPacks() const override { return ticketPacks; }
    const std::vector<BullseyeGameMode>& GameModes() const override { return gameModes; }
    bool IsAvailable() const override { return bullseye && BullseyeExtensionUtil::IsAvailable(*bullseye, clock); }
    bool IsActive() const override { return bullseye && BullseyeExtensionUtil::IsActive(*bullseye, clock); }
    bool CanStart() const override { return bullseye && BullseyeExtensionUtil::EventCanStart(*bullseye, clock); }
    bool CanPlay() const { return CanStart() || IsActive(); }  // true even if the player has to join first
    bool IsTeaserTime() const { return bullseye && BullseyeExtensionUtil::IsTeaserTime(*bullseye, clock); }
    bool LastDays() const { return bullseye && BullseyeExtensionUtil::IsLastDays(*bullseye, clock); }
    int64_t EventTimeLeft() const override {
        return bullseye ? BullseyeExtensionUtil::EventTimeLeft(*bullseye, clock) : 0;
    }
    int64_t GetTeaserTimeLeft() const {
        return bullseye ? BullseyeExtensionUtil::EventTeaserTimeLeft(*bullseye, clock) : 0;
    }
    std::optional<Marrowvale::DateTime> GetStartDate() const;
    std::optional<Marrowvale::DateTime> GetEndDate() const;

    UITourInfoHolder MinBullseyeTour() const { return tourConfig.GetTourById(eventsConfig.MinBullseyeTourId); }
    bool UnlockedBullseye() const { return player.HighestUnlockedTour(tourConfig) >= MinBullseyeTour(); }
    bool ShouldSeeFreeTicket() const override {
        return IsAvailable() && UnlockedBullseye() && bullseye->TicketsFree > 0;
    }
    bool ShouldSeeNewEvent() const { return IsAvailable() && !SeenNewEvent(); }
    bool ShouldSeeLastDays() const { return IsAvailable() && LastDays(); }
    bool SeenNewEvent() const { return bullseye && lifetimeEvents.HasSeen(NewEventKey()); }
    void SetSeenNewEvent(bool seen);
    void MarkSeen() override { lifetimeEvents.MarkToday(BullseyeNoticeKey, clock); }
    bool IsTodayHasShowNotice() const { return lifetimeEvents.IsTodayHasSeen(BullseyeNoticeKey, clock); }

    // Spends a free ticket if there is one, and otherwise a bought one. Doesn't notify the observers.
    void SpendTicket();
    void AddTickets(int32_t count);
    Platform::Event<int32_t> AddedTickets;  // raised with the new number of tickets
    void UpdateHighscore(int32_t score);    // doesn't notify the observers

private:
    static constexpr const char* BullseyeNoticeKey = "bullseye_notice";
    std::string NewEventKey() const { return "bullseye_new_event_" + bullseye->Id; }
    void ApplyUpdate(const boost::json::object& update);

    const Utils::IClockUtil& clock;
    LifetimeEvents lifetimeEvents;
    const IPlayerCacheReadonly& player;
    const EventsConfig& eventsConfig;
    const TourConfig& tourConfig;
    std::optional<BullseyeInfo> bullseye;
    std::vector<BullseyeTicketPack> ticketPacks;
    std::vector<BullseyeGameMode> gameModes;
};

}  // namespace Metagame
