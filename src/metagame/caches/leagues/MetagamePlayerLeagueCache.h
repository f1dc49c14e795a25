#pragma once

#include "core/time/ClockUtil.h"
#include "metagame/caches/MetagameCache.h"
#include "model/leagues/LeaguesConfig.h"
#include "model/leagues/PlayerLeague.h"

namespace Metagame {

// The player's league, and their rank in it.
class IMetagamePlayerLeagueCacheReadonly : public ICacheDelegate<IMetagamePlayerLeagueCacheReadonly> {
public:
    virtual const PlayerLeagueInfo& GetCurrentLeague() const = 0;
    const std::string& Type() const { return GetCurrentLeague().Type; }
    const std::string& NameKey() const { return GetCurrentLeague().NameKey; }
    virtual int32_t LeagueSecondsLeft() const = 0;
    bool LeagueExpired() const { return LeagueSecondsLeft() < 0; }

    // The player's rank before its last change, and their current rank.
    virtual int32_t PlayerPreviousPosition() const = 0;
    virtual int32_t PlayerCurrentPosition() const = 0;
    // Sets the previous rank to the current one. Call this when the player has seen how their rank has changed.
    virtual void UpdatePreviousPosition() = 0;
};

class MetagamePlayerLeagueCache : public MetagameCache<IMetagamePlayerLeagueCacheReadonly> {
public:
    // `leagues` and `clock` must outlive the cache.
    MetagamePlayerLeagueCache(const LeaguesConfig& leagues, const Utils::IClockUtil& clock)
        : leaguesConfig(leagues), clock(clock) {}

    // If `data` is null, nothing changes, but the observers are still notified.
    void UpdateCache(const boost::json::value& data) override;

    const PlayerLeagueInfo& GetCurrentLeague() const override { return info; }
    int32_t LeagueSecondsLeft() const override {
        return static_cast<int32_t>(info.ValidUntilUnixTimeSeconds - clock.Now());
    }
    // Whether the player's league is at least as high as `leagueType`. Returns false if either league is unknown.
    bool HasReachedLeague(const std::string& leagueType) const;

    int32_t PlayerPreviousPosition() const override { return playerPreviousPosition; }
    int32_t PlayerCurrentPosition() const override { return playerCurrentPosition; }
    void UpdatePreviousPosition() override { playerPreviousPosition = playerCurrentPosition; }
    void UpdatePlayerPosition(int32_t newPosition) { UpdatePlayerPosition(newPosition, playerCurrentPosition); }
    void UpdatePlayerPosition(int32_t currentPosition, int32_t previousPosition);

private:
    const LeaguesConfig& leaguesConfig;
    const Utils::IClockUtil& clock;
    PlayerLeagueInfo info;
    int32_t playerPreviousPosition = 0;
    int32_t playerCurrentPosition = 0;
};

}  // namespace Metagame
