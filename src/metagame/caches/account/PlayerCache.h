#pragma once

#include "metagame/caches/CacheServices.h"
#include "metagame/caches/account/IPlayerCacheReadonly.h"
#include "model/MetagamePrize.h"
#include "model/account/MetagameSyncProviderType.h"

namespace Metagame {

// The player's profile. All functions that change it notify the observers, unless their comment says otherwise.
class PlayerCache : public MetagameCache<IPlayerCacheReadonly> {
public:
    PlayerCache(const Player& player, CacheServices services) : player(player), services(std::move(services)) {}

    void UpdateCache(const boost::json::value& data) override;

    const Player& GetPlayer() const override { return player; }
    const std::string& Name() const override { return profile.name; }
    int32_t NameChangeCount() const override { return profile.changeNameCount; }
    std::string TutorialName() const override;
    const std::string& ProviderUserPicUrl() const override { return profile.providerUserPicURL; }
    const std::string& AvatarName() const override { return profile.avatarName; }
    std::string RegionId() const override;
    Marrowvale::DateTime CreatedAt() const override { return profile.createdAt; }
    const std::string& GameCenterId() const override { return gameCenterId; }
    const std::string& GooglePlayId() const override { return googlePlayId; }
    const std::string& GuildId() const override { return profile.guildId; }
    const std::string& GuildName() const { return profile.guildName; }
    const std::string& GuildAvatar() const { return profile.guildAvatar; }
    int64_t SoftCurrency() const override { return profile.softCurrency; }
    int32_t HardCurrency() const override { return profile.hardCurrency - reservedHardCurrency; }
    uint64_t TotalEarned() const override { return profile.totalEarned; }
    bool IsPayer() const override { return profile.payer; }
    bool HasFirstPurchaseGem() const override { return hasFirstPurchaseGem; }
    int32_t Trophies() const override { return profile.trophies; }
    int32_t MaxTrophies() const override { return profile.maxTrophies; }
    int32_t Wins() const override { return profile.numberOfWins; }
    int32_t Losses() const override { return profile.numberOfLosses; }
    int32_t WinStreak() const override { return profile.winStreak; }
    int32_t MaxWinStreak() const override { return profile.maxWinStreak; }
    float EloMu() const override { return profile.mu; }
    float EloSigma() const override { return profile.sigma; }
    const TourInfos& InfoPerTour() const override { return infoPerTour; }
    int32_t TrophiesInTour(const std::string& tourId) const override;
    bool HasSeenScoreTutorial() const override;
    void SetHasSeenScoreTutorial(bool seen) override;
    int32_t RemainingAdsVideos() const { return profile.remainingAdVideos; }
    // Returns when the player may search for a match again, in Unix seconds of the back-end's clock. Players who have
    // missed matches must wait until then.
    int64_t MayPlayAt() const { return mayPlayAt; }
    bool ClaimNewbieReward() const { return profile.claimNewbieReward; }
    Marrowvale::DateTime ClaimInviteReward() const { return profile.claimInviteReward; }
    // Returns the id of the player's Google Play or Game Center account, or an empty string if none is linked to the
    // game account.
    std::string GetSyncProviderId(MetagameSyncProviderType provider) const;

    void SetName(std::string name) { Set(profile.name, std::move(name)); }
    void SetAvatarName(std::string avatarName) { Set(profile.avatarName, std::move(avatarName)); }
    void SetRegionId(std::string regionId) { Set(profile.regionFlag, std::move(regionId)); }
    void SetGuildId(std::string guildId) override { Set(profile.guildId, std::move(guildId)); }
    void SetGuildName(std::string guildName) { Set(profile.guildName, std::move(guildName)); }
    void SetGuildAvatar(std::string guildAvatar) { Set(profile.guildAvatar, std::move(guildAvatar)); }
    void SetSyncProviderId(MetagameSyncProviderType provider, std::string id);

    void SetHardCurrency(int32_t value) { Set(profile.hardCurrency, value); }
    void AddHardCurrency(int32_t value);
    void RemoveHardCurrency(int32_t value) override { AddHardCurrency(-value); }
    void SetReservedHardCurrency(int32_t value) { Set(reservedHardCurrency, value); }
    void ClearReservedHardCurrency() { SetReservedHardCurrency(0); }
    // Sets the number of coins. A negative value counts as 0.
    void SetSoftCurrency(int64_t value) { Set(profile.softCurrency, std::max<int64_t>(value, 0)); }
    void AddSoftCurrency(int64_t value);
    void RemoveSoftCurrency(int64_t value) { AddSoftCurrency(-value); }
    void UpdatePlayerWithMetagamePrize(const MetagamePrize& prize) { Earn(prize.SoftCurrency, prize.HardCurrency); }
    void AddReward(const PackRewardInfo& reward) { Earn(reward.SoftCurrency, reward.HardCurrency); }
    // Adds trophies to the player's total. If `tourId` isn't empty, also adds them to the player's trophies on this
    // tour.
    void AddTrophies(int32_t value, const std::string& tourId);

    // The functions from here to AddTourUnlocked don't notify the observers, so that several changes at the end of a
    // match cause only one notification.
    void SetNameChangeCount(int32_t count) { profile.changeNameCount = count; }
    void SetMayPlayAt(int64_t time) { mayPlayAt = time; }
    void SetRemainingAdsVideos(int32_t count) { profile.remainingAdVideos = count; }
    void SetClaimNewbieReward(bool claimed) { profile.claimNewbieReward = claimed; }
    void SetClaimInviteReward(Marrowvale::DateTime when) { profile.claimInviteReward = when; }
    void FirstPurchaseGem() { hasFirstPurchaseGem = true; }
    void UpdatePlayerTrophies(const std::string& tourId, int32_t trophiesTotal, int32_t updatedTrophiesOnTour);
    void UpdatePlayerCurrencies(int64_t softCurrency, int32_t hardCurrency);
    void UpdateMuAndSigma(int32_t mu, int32_t sigma);
    void UpdateInfoPerTour(const TourInfos& tourInfo);
    void IncreaseWins(int32_t amount);
    void IncreaseLosses(int32_t amount);
    // Unlocks a tour. Returns false if it was already unlocked.
    bool AddTourUnlocked(const std::string& tourId);

private:
    // The fields that the back-end can update, named as in its JSON. Fields that are missing from the JSON stay
    // unchanged.
    struct Profile {
        std::string name, providerUserPicURL;
        int64_t softCurrency = 0;
        int32_t hardCurrency = 0, trophies = 0, maxTrophies = 0, numberOfWins = 0, numberOfLosses = 0;
        uint64_t totalEarned = 0;
        int32_t winStreak = 0, maxWinStreak = 0, remainingAdVideos = 0;
        float mu = 0.0f, sigma = 0.0f;
        bool payer = false;
        int32_t changeNameCount = 0;
        Marrowvale::DateTime createdAt;
        bool claimNewbieReward = true;
        Marrowvale::DateTime claimInviteReward;
        std::string regionFlag, avatarName, guildId, guildName, guildAvatar;

        template <class Self, class Visitor>
        static void Describe(Self& self, Visitor&& visit);
    };

    template <class T>
    void Set(T& field, T value) {
        field = std::move(value);
        NotifyObservers();
    }
    void Earn(int32_t softCurrency, int32_t hardCurrency);
    TourInfo* FindTour(const std::string& tourId);

    const Player& player;
    const CacheServices services;
    Profile profile;
    int32_t reservedHardCurrency = 0;
    int64_t mayPlayAt = 0;
    TourInfos infoPerTour;
    std::string gameCenterId, googlePlayId;
    bool hasFirstPurchaseGem = false;
};

}  // namespace Metagame
