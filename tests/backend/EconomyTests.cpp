#include <gtest/gtest.h>

#include "backend/ConfigFiles.h"
#include "backend/players/Player.h"
#include "platform/data/AssetsFolder.h"

namespace Backend {
namespace {

using Metagame::PassCardType;
using Metagame::UITourInfoHolder;

// Somebody who comes every day, takes what is free, and spends his coins on better cards and strings.
class Regular {
public:
    Regular(const DailyConfigs& configs, int matches, int videos) : configs(configs), matches(matches), videos(videos) {
        player.softCurrency = configs.newPlayer.softCurrency;
        player.hardCurrency = configs.newPlayer.hardCurrency;
        player.inventory = Inventory::Begin(configs.newPlayer.items, configs.ItemsConfig);
    }

    void Live(int day) {
        constexpr int DaysOfAMonth = 30, DaysOfAWeek = 7, PointsOfAMatch = 20;
        const int today = day % DaysOfAMonth, month = day / DaysOfAMonth;
        ClaimPass(PassCardType::LOGIN, day / DaysOfAWeek, day % DaysOfAWeek, day % DaysOfAWeek + 1);
        ClaimPass(PassCardType::QUESTS, month, today * matches * PointsOfAMatch,
                  (today + 1) * matches * PointsOfAMatch);
        player.inventory.Earn("racket-club", 1);  // the shop's gift
        for (int i = 0; i < videos; ++i) player.softCurrency += configs.remote.StoreSoftAds.SoftReward();
        for (int i = 0; i < matches; ++i) Play(i % 2 == 0);
        BuyStrings();
        BuyCards(day);
        UpgradeCards();
    }

    Player player;
    int upgrades = 0;
    int missedMatches = 0;

private:
    void ClaimPass(PassCardType type, int cycle, int before, int after) {
        const auto& pass = *configs.PassCardConfig.GetPassCardConfigByType(type);
        const auto coins = configs.PassCardConfig.GetCoinsMapDataByTourId(Tour().TourId).Reward;
        for (const auto& step : pass.GetPassCardRewardDatas(true, cycle)) {
            if (step.Target <= before || step.Target > after) continue;
            Metagame::PackRewardInfo reward = step.Reward;
            if (reward.HasSoftCurrency()) reward.SoftCurrency = coins;
            player.Earn(reward, configs.SkinsConfig);
        }
    }

    UITourInfoHolder Tour() const { return configs.TourConfig.GetHighestUnlockedTour(player.maxTrophies); }

    void Play(bool wins) {
        const UITourInfoHolder tour = Tour();
        if (!player.Pay(tour.EntryFee, 0)) {
            ++missedMatches;
            return;
        }
        --strings;
        if (wins) player.softCurrency += tour.Prize;
        player.trophies = std::max(player.trophies + (wins ? tour.WinTrophies : -tour.LossTrophies), 0);
        player.maxTrophies = std::max(player.maxTrophies, player.trophies);
        if (const UITourInfoHolder reached = Tour(); reached.TourId != tour.TourId)
            player.Earn(*reached.UnlockReward, configs.SkinsConfig);
    }

    // The more he has, the better ones he plays with.
    void BuyStrings() {
        if (strings >= matches) return;
        for (const auto& [pack, wealth] : {std::pair("strings-thunder", 8000), std::pair("strings-mirror", 5000),
                                           std::pair("strings-spring", 3000), std::pair("strings-rookie", 300)}) {
            const auto& data = configs.packs.at(pack).data;
            if (player.softCurrency < wealth || !player.Pay(data.BuyInfo.SoftCurrency, 0)) continue;
            strings += data.Reward.Items.begin()->second;
            return;
        }
    }

    // He buys one of another kind each day, when he can.
    void BuyCards(int day) {
        std::vector<const ShopPack*> deals;
        for (const auto& [id, pack] : configs.packs) {
            const bool isReached = configs.TourConfig.GetTourById(pack.data.MinTour).MinTrophies <= player.maxTrophies;
            if (pack.type == "items" && pack.data.BuyInfo.HardCurrency > 0 && isReached) deals.push_back(&pack);
        }
        const auto& deal = deals[static_cast<size_t>(day) % deals.size()]->data;
        const std::string& item = deal.Reward.Items.begin()->first;
        const int32_t forNewCards = player.inventory.HasItem(item) ? 1 : 3;
        if (player.Pay(0, int64_t{deal.BuyInfo.HardCurrency} * forNewCards)) player.inventory.Earn(item, 1);
    }

    void UpgradeCards() {
        std::vector<std::string> ids;
        for (const auto& [id, item] : player.inventory.items) ids.push_back(id);
        constexpr int64_t ForMatches = 300;
        for (const std::string& id : ids) {
            auto& item = *player.inventory.items.Find(id);
            const auto& info = configs.ItemsConfig.GetItemConfig(id).MetagameInfo();
            if (info.IsMaxLevel(item.Level)) continue;
            const auto upgrade = info.GetMetagameItemUpgradeInfo(item.Level);
            if (item.CopiesOwned < upgrade.Quantity || player.softCurrency < upgrade.SoftCurrencyCost + ForMatches)
                continue;
            player.Pay(upgrade.SoftCurrencyCost, 0);
            item.CopiesOwned -= upgrade.Quantity;
            ++item.Level;
            ++upgrades;
        }
    }

    const DailyConfigs& configs;
    const int matches, videos;
    int strings = 100;
};

TEST(Economy, NeitherStarvesNorDrownsPlayersInAYear) {
    const auto configs = ConfigFiles(Platform::AssetsFolder()).Today();
    for (const auto& [matches, videos] : {std::pair(2, 0), std::pair(6, 0), std::pair(6, 3), std::pair(14, 6)}) {
        Regular regular(*configs, matches, videos);
        int64_t most = 0;
        for (int day = 0; day < 365; ++day) {
            regular.Live(day);
            most = std::max(most, regular.player.softCurrency);
        }
        const std::string who = std::to_string(matches) + " matches and " + std::to_string(videos) + " videos a day";
        EXPECT_EQ(regular.missedMatches, 0) << who;
        EXPECT_GE(regular.upgrades, 20) << who;
        EXPECT_LT(most, 30000) << who << ": all upgrades of a card cost as much";
    }
}

TEST(Economy, MakesNoCoinsFromMatches) {
    const auto configs = ConfigFiles(Platform::AssetsFolder()).Today();
    for (const UITourInfoHolder& tour : configs->TourConfig.GetTours())
        EXPECT_LE(tour.Prize, 2 * tour.EntryFee) << tour.TourId;
}

}  // namespace
}  // namespace Backend
