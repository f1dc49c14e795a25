#pragma once

#include <string>

#include "core/time/DateTime.h"
#include "metagame/caches/MetagameCache.h"
#include "metagame/connection/Player.h"
#include "model/matches/TourConfig.h"

namespace Metagame {

// The player's profile: who he is, what he has in his purse and how far he has come. Texts that there are
// none of are empty.
class IPlayerCacheReadonly : public ICacheDelegate<IPlayerCacheReadonly> {
public:
    virtual const Player& GetPlayer() const = 0;
    const std::string& PublicId() const { return GetPlayer().PublicId(); }
    virtual const std::string& Name() const = 0;
    virtual int32_t NameChangeCount() const = 0;
    // Whether he has chosen his name himself.
    bool HasSetName() const;
    // Guests are addressed as "you".
    virtual std::string TutorialName() const = 0;
    virtual const std::string& ProviderUserPicUrl() const = 0;
    virtual const std::string& AvatarName() const = 0;
    // The flag that he chose, or that of his device's region.
    virtual std::string RegionId() const = 0;
    virtual Marrowvale::DateTime CreatedAt() const = 0;
    virtual const std::string& GameCenterId() const = 0;
    virtual const std::string& GooglePlayId() const = 0;

    virtual const std::string& GuildId() const = 0;
    virtual void SetGuildId(std::string guildId) = 0;
    bool HasGuild() const { return !GuildId().empty(); }

    virtual int64_t SoftCurrency() const = 0;  // coins
    virtual int32_t HardCurrency() const = 0;  // gems, without those that are set aside for a payment under way
    virtual void RemoveHardCurrency(int32_t value) = 0;
    virtual uint64_t TotalEarned() const = 0;
    virtual bool IsPayer() const = 0;
    virtual bool HasFirstPurchaseGem() const = 0;  // the bonus of the first purchase is spent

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
    // Nobody with debts may play.
    bool CanEnterMatchMaking() const { return SoftCurrency() >= 0 && HardCurrency() >= 0; }
    bool IsShopUnlocked() const { return true; }

    // Of the tours that he has unlocked.
    virtual const TourInfos& InfoPerTour() const = 0;
    virtual int32_t TrophiesInTour(const std::string& tourId) const = 0;
    // An empty tour without any.
    UITourInfoHolder HighestUnlockedTour(const TourConfig& tourConfig) const;
    // The last that he may enter, going up the ladder by the trophies that the tours need.
    UITourInfoHolder HighestAvailableTour(const TourConfig& tourConfig) const;

    // On this device, whoever plays.
    virtual bool HasSeenScoreTutorial() const = 0;
    virtual void SetHasSeenScoreTutorial(bool seen) = 0;
};

}  // namespace Metagame
