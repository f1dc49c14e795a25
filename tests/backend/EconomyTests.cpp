#include <gtest/gtest.h>

#include <map>
#include <random>
#include <ranges>
#include <regex>

#include "backend/players/Prizes.h"
#include "backend/topics/events/Rivals.h"
#include "core/util/SimpleJson.h"
#include "model/events/Bullseye.h"
#include "model/shop/Promotions.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/Files.h"

namespace Backend {
namespace {

using Metagame::UITourInfoHolder;

// A simulated player who plays every day, takes everything that is free, joins every event, and spends coins on racket
// strings and upgrades. This player wins every second match. In the leagues, they finish in each place equally often.
class Regular {
public:
    Regular(const DailyConfigs& configs, int matches, int videos) : configs(configs), matches(matches), videos(videos) {
        player.softCurrency = configs.newPlayer.softCurrency;
        player.hardCurrency = configs.newPlayer.hardCurrency;
        player.inventory = Inventory::Begin(configs.newPlayer.items, configs.ItemsConfig);
    }

    void Live(int day) {
        constexpr int DaysOfAWeek = 7;
        const int week = day / DaysOfAWeek, weekday = day % DaysOfAWeek;
        Count("pass", [&] { ClaimLoginPass(week, weekday + 1); });
        player.inventory.Earn("racket-club", 1);  // the shop's daily gift
        Count("videos", [&] { WatchVideos(); });
        for (int i = 0; i < matches; ++i) Play(i % 2 == 0);
        if (weekday + 1 == DaysOfAWeek) {
            WinInLeague(week);
            Count("Bullseye", [&] { PlayBullseye(); });
            Count("tournaments", [&] { PlayTournament(week); });
        }
        Count("strings", [&] { BuyStrings(); });
        BuyCards(day);
        Count("upgrades", [&] { UpgradeCards(); });
    }

    Player player;
    int upgrades = 0;
    int missedMatches = 0;
    std::map<std::string, int64_t> coins;  // coins earned or spent, by source or purpose

private:
    template <class Act>
    void Count(const std::string& what, Act act) {
        const int64_t before = player.softCurrency;
        act();
        coins[what] += player.softCurrency - before;
    }

    void ClaimLoginPass(int week, int points) {
        const auto& pass = *configs.PassCardConfig.GetPassCardConfigByType(Metagame::PassCardType::LOGIN);
        for (const auto& step : pass.GetPassCardRewardDatas(true, week)) {
            if (step.Target != points) continue;
            Metagame::PackRewardInfo reward = step.Reward;
            if (reward.HasSoftCurrency())
                reward.SoftCurrency = configs.PassCardConfig.GetCoinsMapDataByTourId(Tour().TourId).Reward;
            player.Earn(reward, configs.SkinsConfig);
        }
    }

    void WatchVideos() {
        int left = videos;
        const auto watch = [&](int32_t limit, int32_t softCurrency, int32_t hardCurrency) {
            const int32_t watched = std::min(left, limit);
            left -= watched;
            player.softCurrency += watched * softCurrency;
            player.hardCurrency += watched * hardCurrency;
        };
        const auto& [soft, hard, lost] =
            std::tie(configs.remote.StoreSoftAds, configs.remote.StoreHardAds, configs.remote.LoseMatchAds);
        watch(soft.AdsLimit, soft.SoftReward(), 0);
        watch(configs.rewards.freeVideos.limit, configs.rewards.freeVideos.softCurrency, 0);
        watch(hard.AdsLimit, 0, hard.HardReward());
        watch(std::min(lost.AdsLimit, matches / 2), Metagame::DiscountedPrice(lost.RewardMultiplier, Tour().EntryFee),
              0);
    }

    UITourInfoHolder Tour() const { return configs.TourConfig.GetHighestUnlockedTour(player.maxTrophies); }

    void Play(bool wins) {
        const UITourInfoHolder tour = Tour();
        if (!player.CanPay(tour.EntryFee, 0)) {
            ++missedMatches;
            return;
        }
        --strings;
        Count("matches", [&] { player.softCurrency += (wins ? tour.Prize : 0) - tour.EntryFee; });
        player.trophies = std::max(player.trophies + (wins ? tour.WinTrophies : -tour.LossTrophies), 0);
        player.maxTrophies = std::max(player.maxTrophies, player.trophies);
    }

    void Win(const Prize& prize) {
        player.softCurrency += prize.softCurrency;
        player.hardCurrency += prize.hardCurrency;
        for (const auto& [id, count] : prize.fixedItems) {
            player.inventory.Earn(id, count);
            if (configs.ItemsConfig.GetItemConfig(id).IsString()) strings += count;
        }
        // The game would draw these cards at random from all cards of the given rarity. The simulation takes them in
        // turn instead.
        for (const auto& [rarity, count] : prize.items) {
            std::vector<std::string> cards;
            for (const auto& [id, item] : configs.ItemsConfig.Items()) {
                const Metagame::ItemInfo& info = item.MetagameInfo();
                if (info.Rarity == rarity && info.Is(Metagame::ItemCategoryEnum::RewardableItem)) cards.push_back(id);
            }
            for (int32_t i = 0; i < count; ++i) player.inventory.Earn(cards[drawn++ % cards.size()], 1);
        }
    }

    // Returns the league of this week. The player moves up one league every three weeks.
    const Metagame::LeagueInfoHolder& League(int week) const {
        const auto& leagues = configs.LeaguesConfig.LeaguesInfo();
        return leagues[std::min(static_cast<size_t>(week) / 3, leagues.size() - 1)];
    }

    void WinInLeague(int week) {
        const Metagame::LeagueInfoHolder& league = League(week);
        if (const auto* reward = league.GetPositionsReward(1 + week * 7 % league.FullLeagueSize))
            player.hardCurrency += reward->HardCurrency;
    }

    // Plays Bullseye with all free tickets. Each game wins the best of the remaining prizes that need at most 500
    // points.
    void PlayBullseye() {
        auto prizes = configs.bullseye.modes.front().Rewards;
        std::erase_if(prizes, [](const auto& prize) { return prize.Score > 500; });
        for (int32_t tickets = configs.bullseye.info.TicketsFree; tickets > 0; --tickets) {
            if (prizes.empty()) return;
            Win(Prize::Of(prizes.back()));
            prizes.pop_back();
        }
    }

    void PlayTournament(int week) {
        struct : Utils::IClockUtil {
            int64_t Now() const override { return 0; }
        } clock;
        const Metagame::TournamentInfo tournament(configs.tournament->json, clock);
        const auto league = std::ranges::find_if(std::views::reverse(tournament.Leagues), [&](const auto& one) {
            return configs.EventsConfig.CanEnrollToLeague(one.Type, League(week).Type);
        });
        const UITourInfoHolder lowest = configs.TourConfig.GetTourById(configs.EventsConfig.MinTournamentTourId);
        if (player.maxTrophies < lowest.MinTrophies || !player.Pay(league->EntryCost, 0)) return;
        for (const auto& round : tournament.Rounds) {
            int32_t points = 0;
            for (int i = 0; i < round.MaxMatches && player.Pay(league->MatchRegistrationFee, 0); ++i) {
                // The results are random, because a player who wins exactly every second match would reach the final
                // too often.
                const bool wins = luck() % 2 == 0;
                player.softCurrency += wins ? league->MatchReward : 0;
                points += wins ? 7 : 3;
            }
            std::string bracket = std::to_string(week) + "-" + std::to_string(round.StartTime);
            bracket.resize(36, '0');
            const auto isAhead = [&](const Rival& rival) {
                int32_t sum = 0;
                for (const Rival::Match& match : rival.matches) sum += match.points;
                return sum > points;
            };
            const auto rank =
                1 + static_cast<int32_t>(std::ranges::count_if(RivalsOf(bracket, round, configs.botPeople), isAhead));
            const bool isFinal = round.RoundType() == Metagame::TournamentRoundType::Final;
            if (isFinal && rank <= league->MaxRank()) Win(Prize::Of(league->GetReward(rank)));
            if (rank > round.GetTotalQualified(BracketSize)) return;
        }
    }

    // Buys new racket strings if the remaining ones aren't enough for another day. The more coins the player has, the
    // better the strings.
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

    // Looks at one card in the shop, a different one each day, and buys it if the player has enough gems.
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
    size_t drawn = 0;
    std::mt19937 luck;
};

// Reads the table in docs/economy.md that shows how many coins a player earns and spends in a year.
std::map<std::string, int64_t> ReadPage() {
    const std::string page = Platform::ReadFile(Platform::AssetsFolder().parent_path() / "docs/economy.md");
    const std::regex row("\\| ([A-Za-z ]+) \\| (-?[0-9]+),000 \\|");
    std::map<std::string, int64_t> coins;
    for (std::sregex_iterator found(page.begin(), page.end(), row); found != std::sregex_iterator(); ++found)
        coins[(*found)[1]] = 1000 * std::stoll((*found)[2]);
    return coins;
}

TEST(Economy, RegularPlayersHaveNeitherTooFewNorTooManyCoins) {
    // The opponents in tournaments depend on the date, so use the date with which the results in docs/economy.md were
    // calculated.
    const auto clock = [] { return Marrowvale::ParseDateTime("2026-12-21").value(); };
    const auto configs = ConfigFiles(Platform::AssetsFolder(), clock).Today();
    for (const auto& [matches, videos] : {std::pair(2, 0), std::pair(6, 0), std::pair(6, 3), std::pair(14, 11)}) {
        Regular regular(*configs, matches, videos);
        int64_t most = 0;
        for (int day = 0; day < 365; ++day) {
            regular.Live(day);
            most = std::max(most, regular.player.softCurrency);
        }
        const std::string who = std::to_string(matches) + " matches and " + std::to_string(videos) + " videos a day";
        EXPECT_EQ(regular.missedMatches, 0) << who;
        EXPECT_GE(regular.upgrades, 50) << who;
        EXPECT_LT(most, 30000) << who << ": the player could buy all upgrades of a card at once";
        if (matches != 6 || videos != 3) continue;
        const std::map<std::string, int64_t> page = ReadPage();
        EXPECT_EQ(page.size(), regular.coins.size());
        for (const auto& [what, coins] : regular.coins)
            EXPECT_NEAR(coins, page.contains(what) ? page.at(what) : 0, 1000) << what;
    }
}

TEST(Economy, MatchPrizesNeverExceedTheEntryFees) {
    const auto configs = ConfigFiles(Platform::AssetsFolder()).Today();
    for (const UITourInfoHolder& tour : configs->TourConfig.GetTours())
        EXPECT_LE(tour.Prize, 2 * tour.EntryFee) << tour.TourId;
}

}  // namespace
}  // namespace Backend
