#pragma once

#include <algorithm>
#include <optional>

#include "backend/players/Inventory.h"
#include "core/time/DateTime.h"
#include "model/shop/BuyInfo.h"
#include "platform/data/Fields.h"

namespace Backend {

// A player's progress in an unlocked tour, which is a level of the game with its own arena.
struct TourProgress {
    int32_t trophies = 0;
    bool relocked = false;     // locked again after too many losses, until the player wins in the tour below
    bool claimReward = false;  // whether the reward for unlocking was claimed
    int32_t losses = 0;        // in a row

    FIELDS(trophies, relocked, claimReward, losses)
    friend bool operator==(const TourProgress&, const TourProgress&) = default;
};

struct TutorialProgress {
    int32_t step = 0;

    FIELDS(step)
    friend bool operator==(const TutorialProgress&, const TutorialProgress&) = default;
};

// A player's account.
struct Player {
    static constexpr const char* Table = "players";
    // The mean and the deviation of a player's skill rating. There is no such rating here, but clients and match
    // servers expect the values, so all players have the same ones.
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
    bool firstPurchaseGem = false;  // whether the bonus for the first purchase of gems was used
    int32_t changeNameCount = 0;
    Marrowvale::DateTime createdAt = {};
    Marrowvale::DateTime updatedAt = {};  // when the player was last online
    std::string guildId = {}, guildName = {}, guildAvatar = {};
    Utils::OrderedMap<std::string, TourProgress> tours = {};
    Utils::OrderedMap<std::string, TutorialProgress> tutorials = {};
    Backend::Inventory inventory = {};
    int32_t bullseyeTickets = 0;  // bought or won; free tickets are counted separately
    // The price that the client has shown to the player, if the request contains it. If the real price is higher, the
    // payment fails and isPriceHigherThanShown is set.
    std::optional<Metagame::BuyInfo> seenPrice = {};
    bool isPriceHigherThanShown = false;

    // If the player has changed to another character, and the avatar shows the former one, changes the avatar, too.
    // `before` is the player before the change.
    void KeepAvatarInSync(const Player& before);
    // Returns the URL of the player's own picture. If there is none, returns the name of the avatar.
    const std::string& Picture() const { return providerUserPicURL.empty() ? avatarName : providerUserPicURL; }
    int32_t Matches() const { return numberOfWins + numberOfLosses; }
    // Whether the player is still in the first tutorial. Until it is over, other players see this player as busy.
    bool IsInFirstLessons() const {
        constexpr int32_t LastStep = 3;
        const TutorialProgress* lessons = tutorials.Find("gameplay_startup_tutorial");
        return !lessons || lessons->step < LastStep;
    }
    // Whether the player can pay this price. A match can leave a player in debt, which counts as zero here, so that the
    // player can still get free items.
    bool CanPay(int64_t coins, int64_t gems) const {
        return coins <= std::max<int64_t>(softCurrency, 0) && gems <= std::max(hardCurrency, 0);
    }
    // Takes the price from the player's balance. If the player has too little, takes nothing and returns false. The
    // second overload also refuses prices in real money.
    bool Pay(int64_t coins, int64_t gems);
    bool Pay(const Metagame::BuyInfo& price) {
        return price.Sku.empty() && Pay(price.SoftCurrency, price.HardCurrency);
    }
    // Pays a price in coins. If useGems is set, gems replace missing coins at the given rate. Returns the amounts that
    // were taken, or nullopt if the player can't pay.
    std::optional<Metagame::BuyInfo> PayCoins(int64_t coins, bool useGems, double coinsPerGem);
    // Returns the reward, but with gems instead of outfits that the player already owns.
    Metagame::PackRewardInfo ReplaceOwnedOutfits(Metagame::PackRewardInfo reward) const;
    void Earn(const Metagame::PackRewardInfo& reward, const Metagame::SkinConfigInfoCollection& skins);

    // Visits those fields that are sent to the player's own client under the same names as here.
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
