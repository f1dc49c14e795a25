#pragma once

#include <string>

#include "core/time/DateTime.h"
#include "metagame/caches/MetagameCache.h"
#include "metagame/connection/Player.h"
#include "model/matches/TourConfig.h"

namespace Metagame {

// The player's profile: name, balance and progress. Strings are empty if their value is unknown.
class IPlayerCacheReadonly : public ICacheDelegate<IPlayerCacheReadonly> {
public:
    virtual const Player& GetPlayer() const = 0;
    const std::string& PublicId() const { return GetPlayer().PublicId(); }
    virtual const std::string& Name() const = 0;
    virtual int32_t NameChangeCount() const = 0;
    bool HasSetName() const;
    // Returns the player's name. For guests who still have their automatic name, returns "you" in the player's
    // language.
    virtual std::string TutorialName() const = 0;
    virtual const std::string& ProviderUserPicUrl() const = 0;
    virtual const std::string& AvatarName() const = 0;
    // Returns the country code of the flag that the player chose, or the device's region if they haven't chosen one.
    virtual std::string RegionId() const = 0;
    virtual Marrowvale::DateTime CreatedAt() const = 0;
    virtual const std::string& GameCenterId() const = 0;
    virtual const std::string& GooglePlayId() const = 0;

    virtual const std::string& GuildId() const = 0;
    virtual void SetGuildId(std::string guildId) = 0;
    bool HasGuild() const { return !GuildId().empty(); }

    virtual int64_t SoftCurrency() const = 0;  // coins
    virtual int32_t HardCurrency() const = 0;  // gems, except those reserved for a pending payment
    virtual void RemoveHardCurrency(int32_t value) = 0;
    virtual uint64_t TotalEarned() const = 0;
    virtual bool IsPayer() const = 0;
    virtual bool HasFirstPurchaseGem() const = 0;  // whether the player has used the bonus for their first gem purchase

    virtual int32_t Trophies() const = 0;
    virtual int32_t MaxTrophies() const = 0;
    virtual int32_t Wins() const = 0;
    virtual int32_t Losses() const = 0;
    int32_t TotalMatches() const { return Wins() + Losses(); }
    float GetWinPercentage() const;  // a fraction from 0 to 1
    virtual int32_t WinStreak() const = 0;
    virtual int32_t MaxWinStreak() const = 0;
    virtual float EloMu() const = 0;
    virtual float EloSigma() const = 0;
    // Players with a negative balance can't enter matches.
    bool CanEnterMatchMaking() const { return SoftCurrency() >= 0 && HardCurrency() >= 0; }
    bool IsShopUnlocked() const { return true; }

    // Contains every tour that the player has ever unlocked, even if it has been locked again.
    virtual const TourInfos& InfoPerTour() const = 0;
    virtual int32_t TrophiesInTour(const std::string& tourId) const = 0;
    // Returns the highest tour in InfoPerTour, or an empty tour if there is none.
    UITourInfoHolder HighestUnlockedTour(const TourConfig& tourConfig) const;
    // Returns the last tour before the first locked one. This can be a lower tour than HighestUnlockedTour, because a
    // tour is locked again after too many losses.
    UITourInfoHolder HighestAvailableTour(const TourConfig& tourConfig) const;

    // The next two functions use a flag that is stored per device, not per player.
    virtual bool HasSeenScoreTutorial() const = 0;
    virtual void SetHasSeenScoreTutorial(bool seen) = 0;
};

}  // namespace Metagame
