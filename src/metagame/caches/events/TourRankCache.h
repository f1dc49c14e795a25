#pragma once

#include <optional>

#include "metagame/caches/CacheServices.h"
#include "metagame/caches/MetagameCache.h"
#include "metagame/caches/account/LifetimeEvents.h"
#include "model/events/TourRankConfig.h"

namespace Metagame {

// The tour ranking in which the player takes part: its id, its tour, and the time when it closes.
class ITourRankCacheReadonly : public ICacheDelegate<ITourRankCacheReadonly> {
public:
    virtual const std::optional<PlayerTourRankInfo>& Info() const = 0;
    virtual int32_t TourRankSecondsLeft() const = 0;
    bool TourRankExpired() const { return TourRankSecondsLeft() < 0; }
    virtual void RefreshData(const boost::json::value& data) = 0;
    // Whether to show the popup that explains the ranking. It appears at most once a day, and at most twice in total.
    virtual bool ShouldShowTourRankTutorialPopup() const = 0;
    virtual void MarkShownTourRankTutorialPopup() = 0;
};

class TourRankCache : public MetagameCache<ITourRankCacheReadonly> {
public:
    static constexpr int64_t SEEN_MAX_COUNT = 2;

    // `player` must outlive the cache.
    TourRankCache(const Player& player, const CacheServices& services)
        : clock(services.Clock), lifetimeEvents(services.Preferences, player) {}

    // Does nothing if `data` is null.
    void UpdateCache(const boost::json::value& data) override;

    const std::optional<PlayerTourRankInfo>& Info() const override { return info; }
    int32_t TourRankSecondsLeft() const override {
        return info ? static_cast<int32_t>(info->ValidUntilSeconds - clock.Now()) : -1;
    }
    void RefreshData(const boost::json::value& data) override { UpdateCache(data); }
    bool ShouldShowTourRankTutorialPopup() const override;
    void MarkShownTourRankTutorialPopup() override;

private:
    static constexpr const char* SeenTutorial = "seenTutorialRankTutorial";
    static constexpr const char* SeenCount = "seenTutorialRankCount";

    const Utils::IClockUtil& clock;
    LifetimeEvents lifetimeEvents;
    std::optional<PlayerTourRankInfo> info;
};

}  // namespace Metagame
