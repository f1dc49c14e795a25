#pragma once

#include <algorithm>
#include <optional>

#include "backend/players/Inventory.h"
#include "core/time/DateTime.h"
#include "model/shop/BuyInfo.h"
#include "platform/data/Fields.h"

namespace Backend {

// How far a player has come in a tour that he has unlocked.
struct TourProgress {
    int32_t trophies = 0;
    bool relocked = false;     // after so many losses; a win in the tour below opens it again
    bool claimReward = false;  // he has got what it greets players with
    int32_t losses = 0;        // in a row

    FIELDS(trophies, relocked, claimReward, losses)
    friend bool operator==(const TourProgress&, const TourProgress&) = default;
};

struct TutorialProgress {
    int32_t step = 0;

    FIELDS(step)
    friend bool operator==(const TutorialProgress&, const TutorialProgress&) = default;
};

// Somebody's account.
struct Player {
    static constexpr const char* Table = "players";
    // Nobody is rated here: all keep the skill that they began with, and its uncertainty.
    static constexpr int32_t Mu = 1000;
    static constexpr int32_t Sigma = 333;

    std::string publicId = {};
    std::string privateId = {};
    std::string name = {};
    std::string providerUserPicURL = {};
    std::string avatarName = {};
    std::string regionFlag = {};
    int64_t softCurrency = 0;  // coins
    int32_t hardCurrency = 0;  // gems
    uint64_t totalEarned = 0;  // coins won in matches
    int32_t trophies = 0;
    int32_t maxTrophies = 0;
    int32_t numberOfWins = 0;
    int32_t numberOfLosses = 0;
    int32_t winStreak = 0;
    int32_t maxWinStreak = 0;
    bool payer = false;
    bool firstPurchaseGem = false;  // he has bought gems, the first of which are doubled
    int32_t changeNameCount = 0;
    Marrowvale::DateTime createdAt = {};
    Marrowvale::DateTime updatedAt = {};  // when he was last here
    std::string guildId = {}, guildName = {}, guildAvatar = {};
    Utils::OrderedMap<std::string, TourProgress> tours = {};
    Utils::OrderedMap<std::string, TutorialProgress> tutorials = {};
    Backend::Inventory inventory = {};
    int32_t bullseyeTickets = 0;  // bought or won
    // What his request costs as he has seen it, if it tells. When that is too little by now, nothing is taken.
    std::optional<Metagame::BuyInfo> seenPrice = {};
    bool hasSeenLess = false;

    // Who shows the face of whom he plays with does so with the next one, too.
    void KeepFace(const Player& before);
    // What rankings show of him: his own picture, or the avatar.
    const std::string& Picture() const { return providerUserPicURL.empty() ? avatarName : providerUserPicURL; }
    int32_t Matches() const { return numberOfWins + numberOfLosses; }
    // Nothing else reaches him until they are over.
    bool IsInFirstLessons() const {
        constexpr int32_t LastStep = 3;
        const TutorialProgress* lessons = tutorials.Find("gameplay_startup_tutorial");
        return !lessons || lessons->step < LastStep;
    }
    // Whoever is in debt, as matches can bring him, still gets what costs nothing.
    bool CanPay(int64_t coins, int64_t gems) const {
        return coins <= std::max<int64_t>(softCurrency, 0) && gems <= std::max(hardCurrency, 0);
    }
    // False, and nothing is taken, when he has too little. What costs real money cannot be paid like this.
    bool Pay(int64_t coins, int64_t gems);
    bool Pay(const Metagame::BuyInfo& price) {
        return price.Sku.empty() && Pay(price.SoftCurrency, price.HardCurrency);
    }
    // Gems stand in for the coins that he lacks, at this rate, if he wants that. Tells what was taken of each.
    std::optional<Metagame::BuyInfo> PayCoins(int64_t coins, bool useGems, double coinsPerGem);
    // With gems in place of the outfits that he has already.
    Metagame::PackRewardInfo Due(Metagame::PackRewardInfo reward) const;
    void Earn(const Metagame::PackRewardInfo& reward, const Metagame::SkinConfigInfoCollection& skins);

    // What the player's own client is told under the same names.
    template <class Self, class Visitor>
    static void DescribeProfile(Self& self, Visitor&& visit) {
        visit("name", self.name);
        visit("providerUserPicURL", self.providerUserPicURL);
        visit("avatarName", self.avatarName);
        visit("regionFlag", self.regionFlag);
        visit("softCurrency", self.softCurrency);
        visit("hardCurrency", self.hardCurrency);
        visit("totalEarned", self.totalEarned);
        visit("trophies", self.trophies);
        visit("maxTrophies", self.maxTrophies);
        visit("numberOfWins", self.numberOfWins);
        visit("numberOfLosses", self.numberOfLosses);
        visit("winStreak", self.winStreak);
        visit("maxWinStreak", self.maxWinStreak);
        visit("payer", self.payer);
        visit("firstPurchaseGem", self.firstPurchaseGem);
        visit("changeNameCount", self.changeNameCount);
        visit("guildId", self.guildId);
        visit("guildName", self.guildName);
        visit("guildAvatar", self.guildAvatar);
        visit("tours", self.tours);
        visit("tutorials", self.tutorials);
        visit("inventory", self.inventory);
    }
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("publicId", self.publicId);
        visit("privateId", self.privateId);
        DescribeProfile(self, visit);
        visit("createdAt", self.createdAt);
        visit("updatedAt", self.updatedAt);
        visit("bullseyeTickets", self.bullseyeTickets);
    }
    friend bool operator==(const Player&, const Player&) = default;

private:
    bool HasSeen(int64_t coins, int64_t gems);
    bool Take(int64_t coins, int64_t gems);
    bool PayCoinsOrGems(int64_t coins, double coinsPerGem);
};

}  // namespace Backend
