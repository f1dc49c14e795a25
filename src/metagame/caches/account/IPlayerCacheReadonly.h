#pragma once

#include <string>

#include "core/time/DateTime.h"
#include "metagame/caches/MetagameCache.h"
#include "metagame/connection/Player.h"
#include "model/matches/TourConfig.h"

namespace Metagame {

// The player's profile: name, balance and progress. Missing texts are empty.
class IPlayerCacheReadonly : public ICacheDelegate<IPlayerCacheReadonly> {
public:
    virtual const Player& GetPlayer() const = 0;
    const std::string& PublicId() const { return GetPlayer().PublicId(); }
    virtual const std::string& Name() const = 0;
    virtual int32_t NameChangeCount() const = 0;
    // Whether the player has chosen a name.
    bool HasSetName() const;
    // Returns "you" for guests, in the player's language.
    virtual std::string TutorialName() const = 0;
    virtual const std::string& ProviderUserPicUrl() const = 0;
    virtual const std::string& AvatarName() const = 0;
    // The flag that the player chose, or otherwise the region of the device.
    virtual std::string RegionId() const = 0;
    virtual Marrowvale::DateTime CreatedAt() const = 0;
    virtual const std::string& GameCenterId() const = 0;
    virtual const std::string& GooglePlayId() const = 0;

    virtual const std::string& GuildId() const = 0;
    virtual void SetGuildId(std::string guildId) = 0;
    bool HasGuild() const { return !GuildId().empty(); }

    virtual int64_t SoftCurrency() const = 0;  // coins
    virtual int32_t HardCurrency() const = 0;  // gems, without those reserved for a pending payment
    virtual void RemoveHardCurrency(int32_t value) = 0;
    virtual uint64_t TotalEarned() const = 0;
    virtual bool IsPayer() const = 0;
    virtual bool HasFirstPurchaseGem() const = 0;  // whether the bonus for the first purchase has been used

    virtual int32_t Trophies() const = 0;
    virtual int32_t MaxTrophies() const = 0;
    virtual int32_t Wins() const = 0;
    virtual int32_t Losses() const = 0;
    int32_t TotalMatches() const { return Wins() + Losses(); }
    float GetWinPercentage() const;  // from 0 to 1
    virtual int32_t WinStreak() const = 0;
    virtual int32_t MaxWinStreak() const = 0;
    virtual float EloMu() const = 0;
    virtual float EloSigma() const = 0;
    // Players with a negative balance can't enter matches.
    bool CanEnterMatchMaking() const { return SoftCurrency() >= 0 && HardCurrency() >= 0; }
    bool IsShopUnlocked() const { return true; }

    // The tours that the player has unlocked.
    virtual const TourInfos& InfoPerTour() const = 0;
    virtual int32_t TrophiesInTour(const std::string& tourId) const = 0;
    // Returns an empty tour if none is unlocked.
    UITourInfoHolder HighestUnlockedTour(const TourConfig& tourConfig) const;
    // Goes up the tours by required trophies, and returns the last one before the first locked tour.
    UITourInfoHolder HighestAvailableTour(const TourConfig& tourConfig) const;

    // Stored per device, not per player.
    virtual bool HasSeenScoreTutorial() const = 0;
    virtual void SetHasSeenScoreTutorial(bool seen) = 0;
};

}  // namespace Metagame
