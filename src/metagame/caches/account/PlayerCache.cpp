/*
 * Merges the back-end's JSON into the stored player data, and applies local changes such as
 * rewards, spending and match results between updates. Profile::Describe pairs the fields with
 * their JSON keys, and UpdateCache walks these pairs to copy what the JSON contains. Trophies are
 * kept as a total in the profile and per tour in infoPerTour, so a change on a tour has to reach
 * both. The score tutorial flag is kept in the preferences service instead, so UpdateCache doesn't
 * touch it.
 */
#include "metagame/caches/account/PlayerCache.h"

#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;
using Utils::GetWithDefault;

namespace {

constexpr const char* SawScoreTutorialKey = "saw_score_tut";

}  // namespace

// Calls `visit` with the JSON key and a reference for each field, so that one visitor can handle
// fields of different types. UpdateCache would ignore a new field that isn't listed here.
template <class Self, class Visitor>
void PlayerCache::Profile::Describe(Self& self, Visitor&& visit) {
    visit("name", self.name);
    visit("providerUserPicURL", self.providerUserPicURL);
    visit("softCurrency", self.softCurrency);
    visit("hardCurrency", self.hardCurrency);
    visit("trophies", self.trophies);
    visit("maxTrophies", self.maxTrophies);
    visit("numberOfWins", self.numberOfWins);
    visit("numberOfLosses", self.numberOfLosses);
    visit("totalEarned", self.totalEarned);
    visit("winStreak", self.winStreak);
    visit("maxWinStreak", self.maxWinStreak);
    visit("remainingAdVideos", self.remainingAdVideos);
    visit("mu", self.mu);
    visit("sigma", self.sigma);
    visit("payer", self.payer);
    visit("changeNameCount", self.changeNameCount);
    visit("createdAt", self.createdAt);
    visit("claimNewbieReward", self.claimNewbieReward);
    visit("claimInviteReward", self.claimInviteReward);
    visit("regionFlag", self.regionFlag);
    visit("avatarName", self.avatarName);
    visit("guildId", self.guildId);
    visit("guildName", self.guildName);
    visit("guildAvatar", self.guildAvatar);
}

void PlayerCache::UpdateCache(const boost::json::value& data) {
    const object& json = Utils::Convert<object>(data);
    // If "accounts" is missing, it counts as empty and both ids are cleared, unlike the profile
    // fields, which keep their values.
    const object accounts = GetWithDefault(json, "accounts", object());
    gameCenterId = GetWithDefault(accounts, "gamecenter", "");
    googlePlayId = GetWithDefault(accounts, "googleplay", "");

    Profile::Describe(profile, [&]<class T>(const char* key, T& field) {
        if (json.contains(key)) field = Get<T>(json, key);
    });
    if (json.contains("tours")) {
        for (const auto& member : Get<object>(json, "tours")) {
            const object& tour = Utils::Convert<object>(member.value());
            // Replaces the whole entry of a listed tour. Tours that the JSON leaves out keep their
            // old entries.
            infoPerTour[member.key()] = {Get<int32_t>(tour, "trophies"), Get<bool>(tour, "relocked"),
                                         GetWithDefault(tour, "claimReward", false)};
        }
    }
    hasFirstPurchaseGem = GetWithDefault(json, "firstPurchaseGem", true);
    NotifyObservers();
}

std::string PlayerCache::TutorialName() const {
    return Name().find("guest") == std::string::npos ? Name() : services.Texts.GetLocalizedString("you");
}

std::string PlayerCache::RegionId() const {
    return profile.regionFlag.empty() ? services.DeviceRegion() : profile.regionFlag;
}

int32_t PlayerCache::TrophiesInTour(const std::string& tourId) const {
    const TourInfo* tour = infoPerTour.Find(tourId);
    return tour ? tour->Trophies : 0;
}

bool PlayerCache::HasSeenScoreTutorial() const { return services.Preferences.GetInt(SawScoreTutorialKey) == 1; }

void PlayerCache::SetHasSeenScoreTutorial(bool seen) { services.Preferences.SetInt(SawScoreTutorialKey, seen); }

std::string PlayerCache::GetSyncProviderId(MetagameSyncProviderType provider) const {
    if (provider == MetagameSyncProviderType::MetagameSyncProviderGooglePlay) return googlePlayId;
    return provider == MetagameSyncProviderType::MetagameSyncProviderGameCenter ? gameCenterId : "";
}

void PlayerCache::SetSyncProviderId(MetagameSyncProviderType provider, std::string id) {
    if (provider == MetagameSyncProviderType::MetagameSyncProviderGooglePlay) googlePlayId = id;
    if (provider == MetagameSyncProviderType::MetagameSyncProviderGameCenter) gameCenterId = id;
    NotifyObservers();
}

// Starts from the stored balance and not from HardCurrency(), which subtracts the reserved amount.
// With 100 stored and 30 reserved, adding -20 stores 80, and HardCurrency() then returns 50. An
// amount of 0 causes no notification.
void PlayerCache::AddHardCurrency(int32_t value) {
    if (value != 0) SetHardCurrency(profile.hardCurrency + value);
}

void PlayerCache::AddSoftCurrency(int64_t value) {
    if (value != 0) SetSoftCurrency(profile.softCurrency + value);
}

// Changes both currencies before the single notification, so that observers don't see half of a
// reward.
void PlayerCache::Earn(int32_t softCurrency, int32_t hardCurrency) {
    profile.softCurrency += softCurrency;
    profile.hardCurrency += hardCurrency;
    NotifyObservers();
}

// Doesn't create a missing entry, because having an entry is what marks a tour as unlocked.
TourInfo* PlayerCache::FindTour(const std::string& tourId) {
    TourInfo* tour = infoPerTour.Find(tourId);
    if (!tour) Logger::LogError("The player has not unlocked the tour {TourId}", tourId);
    return tour;
}

void PlayerCache::AddTrophies(int32_t value, const std::string& tourId) {
    if (!tourId.empty()) {
        TourInfo* tour = FindTour(tourId);
        // Return before the total changes, so that the total and the tour's count stay in step.
        if (!tour) return;
        tour->Trophies += value;
    }
    profile.trophies += value;
    // The maximum doesn't fall: at 100 trophies with a maximum of 120, adding 30 makes both 130,
    // and losing 10 then leaves the maximum at 130.
    profile.maxTrophies = std::max(profile.maxTrophies, profile.trophies);
    NotifyObservers();
}

void PlayerCache::UpdatePlayerTrophies(const std::string& tourId, int32_t trophiesTotal,
                                       int32_t updatedTrophiesOnTour) {
    TourInfo* tour = FindTour(tourId);
    if (!tour) return;
    tour->Trophies = updatedTrophiesOnTour;
    profile.trophies = trophiesTotal;
    profile.maxTrophies = std::max(profile.maxTrophies, trophiesTotal);
}

void PlayerCache::UpdatePlayerCurrencies(int64_t softCurrency, int32_t hardCurrency) {
    // Must run before softCurrency is overwritten. Only a rise counts as earned: going from 100 to
    // 150 adds 50 to totalEarned, and going from 150 to 120 adds nothing.
    if (softCurrency > profile.softCurrency) profile.totalEarned += softCurrency - profile.softCurrency;
    profile.softCurrency = softCurrency;
    profile.hardCurrency = hardCurrency;
}

void PlayerCache::UpdateMuAndSigma(int32_t mu, int32_t sigma) {
    profile.mu = static_cast<float>(mu);
    profile.sigma = static_cast<float>(sigma);
}

void PlayerCache::UpdateInfoPerTour(const TourInfos& tourInfo) {
    for (const auto& [tourId, info] : tourInfo) infoPerTour[tourId] = info;
}

void PlayerCache::IncreaseWins(int32_t amount) {
    profile.numberOfWins += amount;
    profile.winStreak += amount;
    profile.maxWinStreak = std::max(profile.maxWinStreak, profile.winStreak);
}

void PlayerCache::IncreaseLosses(int32_t amount) {
    profile.numberOfLosses += amount;
    profile.winStreak = 0;
}

// Leaves an existing entry alone, so that unlocking a tour twice doesn't reset its trophies.
bool PlayerCache::AddTourUnlocked(const std::string& tourId) {
    if (infoPerTour.contains(tourId)) return false;
    infoPerTour[tourId] = {};
    return true;
}

}  // namespace Metagame
