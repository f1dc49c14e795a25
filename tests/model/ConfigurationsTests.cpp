#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <boost/json.hpp>

#include "core/util/SimpleJson.h"
#include "model/cards/ItemConfigCollection.h"
#include "model/cards/attributes/AttributesConfig.h"
#include "model/download/ConfigCollection.h"
#include "model/events/RankRewards.h"
#include "model/leagues/LeagueUtil.h"
#include "model/matches/TourConfig.h"
#include "model/passes/PassCardConfig.h"
#include "model/shop/PacksConfig.h"
#include "platform/data/DataError.h"
#include "platform/data/JsonText.h"

using namespace Metagame;
using testing::ElementsAre;

namespace {

template <class Config>
Config Read(std::string_view content) {
    Config config;
    config.UpdateConfig({{"hash", "h"}, {"content", Platform::Json::Parse(content)}});
    return config;
}

TEST(ItemConfigCollection, GroupsCardsByType) {
    const auto items = Read<ItemConfigCollection>(R"({
        "string": {"metagame": {"tour": "Tour1", "rarity": 0, "type": 7, "category": 4, "upgrades": []},
            "physics": [{"stamina": 1}],
            "skills": {"longCatch": {"multipliers": ["1.2", 1.5]}, "quickCatch": {"multipliers": [0.8]}}},
        "shoes": {"metagame": {"tour": "Tour1", "rarity": 0, "type": 2, "baseLevel": 3, "category": 1,
            "upgrades": [{"quantity": 2, "softCost": 20}]},
            "physics": [{"speed": 1}, {"speed": 2}, {"speed": 3}, {"speed": 4, "minRecoverTime": 1}]}})");
    const ItemConfig& shoes = items.GetItemConfig("shoes");
    EXPECT_EQ(shoes.GetPhysics(0).Speed, 3.0f);
    EXPECT_EQ(shoes.GetDisplayMaxLevel(), 4);
    EXPECT_EQ(shoes.GetCappedLevel(1, 3), 0);
    EXPECT_THAT(shoes.GetAbilities(), ElementsAre("icon_reaction"));
    EXPECT_FLOAT_EQ(items.GetItemConfig("string").SkillAttributes().LongCatch.Skill().Value, 1.2f);
    EXPECT_FLOAT_EQ(items.GetItemConfig("string").SkillAttributes().QuickCatch.Skill().Value, 0.8f);
    const auto byType = items.GetItemsByType();
    EXPECT_EQ(byType.size(), 8u) << "skins must not count as cards";
    EXPECT_EQ(byType.at(ItemType::Shoes).front(), &shoes);
    EXPECT_TRUE(byType.at(ItemType::Workout).empty());

    ItemConfig stranger = shoes;
    stranger.Fake(4);
    EXPECT_EQ(stranger.MetagameInfo().UnlockTourId, "Tour4");
    EXPECT_EQ(shoes.MetagameInfo().UnlockTourId, "Tour1");
    EXPECT_NE(stranger.Id(), shoes.Id());
}

TEST(ConfigCollection, KeepsRemovedCardsForRunningMatches) {
    const auto racket = [](int levels) {
        boost::json::array physics, upgrades(levels - 1, boost::json::object{{"softCost", 20}});
        for (int level = 1; level <= levels; ++level) physics.emplace_back(boost::json::object{{"servePower", level}});
        return boost::json::object{
            {"metagame", {{"tour", "Tour1"}, {"rarity", 0}, {"type", 1}, {"category", 1}, {"upgrades", upgrades}}},
            {"physics", physics}};
    };
    const auto on = [](const boost::json::object& cards) {
        ConfigCollection day;
        day.ItemsConfig.UpdateConfig({{"hash", "h"}, {"content", cards}});
        return day;
    };
    const ConfigCollection first = on({{"gone", racket(1)}, {"strong", racket(3)}});
    ConfigCollection second = on({{"strong", racket(2)}}), third = on({{"strong", racket(2)}, {"new", racket(1)}});
    second.Remember(first);
    third.Remember(second);
    const ItemConfigCollection& items = third.ItemsConfig;
    EXPECT_TRUE(items.HasItem("gone"));
    EXPECT_EQ(items.GetAllItemsList().size(), 2u) << "removed cards must not be offered";
    EXPECT_EQ(items.GetItemConfig("gone").Type(), ItemType::Racket);
    EXPECT_EQ(items.GetItemConfig("strong").GetMaxLevel(), 1);
    EXPECT_EQ(items.GetItemConfig("strong").GetPhysics(2).PowerServe, 3.0f) << "running matches still use this level";
    EXPECT_THROW(items.GetItemConfig("unknown"), Platform::DataError);
}

TEST(TourConfig, FindsToursByTrophiesAndCoins) {
    const auto tour = [](const char* id, int minTrophies, int fee) {
        return boost::json::object{{"id", id},
                                   {"name", id},
                                   {"trophiesToUnlock", minTrophies},
                                   {"maxTrophies", 100},
                                   {"registrationFee", {{"value", fee}}},
                                   {"winner", {{"softCurrency", 5}, {"trophy", 1}}},
                                   {"loser", {{"trophy", 1}}},
                                   {"lossesToRelock", 0},
                                   {"unlockReward", {{"hardCurrency", 3}}}};
    };
    TourConfig tours;
    tours.UpdateConfig(
        {{"content", {{"tours", {tour("Tour1", 10, 5), tour("Tour2", 20, 10), tour("Tour3", 20, 20)}}}}});
    EXPECT_EQ(tours.GetTours().size(), 4u);
    EXPECT_EQ(tours.GetPractice().TourNameKey, "Tour1");
    EXPECT_EQ(tours.GetTourByNumber(2).UnlockReward->HardCurrency, 3);
    EXPECT_EQ(tours.GetHighestUnlockedTour(9).TourId, "Practice");
    EXPECT_EQ(tours.GetHighestUnlockedTour(20).TourId, "Tour3");
    EXPECT_TRUE(tours.IsTourLowerThan("unknown", "Practice"));
    EXPECT_TRUE(tours.IsTourEqualOrHigherThan("Tour2", "Tour2"));
    EXPECT_EQ(tours.GetTotalWinTrophiesLimit(), 300);

    const TourInfos unlocked{{"Tour1", {}}, {"Tour2", {}}, {"Tour3", {0, true}}};
    EXPECT_EQ(tours.GetHighestAffordableUnlockedTour(unlocked, 100).TourId, "Tour2");
    EXPECT_EQ(tours.GetHighestAffordableUnlockedTour(unlocked, 9).TourId, "Tour1");
    EXPECT_EQ(tours.GetHighestAffordableUnlockedTour({}, 0).TourId, "Tour1");
    tours.UpdateConfig({{"hash", "h"}});
    EXPECT_TRUE(tours.GetTours().empty());
    EXPECT_TRUE(tours.GetHighestAffordableUnlockedTour({}, 0).TourId.empty());
}

TEST(AttributesConfig, MapsValuesToTiers) {
    const auto config = Read<AttributesConfig>(R"({
        "attributes": {"serve": {"powerConstants": [2, [1, 4]]}, "speed": {"powerRatio": 0.5}},
        "attributeTiers": [1.0, 1.1, 1.2],
        "skillAttributeTiers": {"quickCatch": [0.9], "longCatch": [], "criticalBuff": [], "staminaBuff": []},
        "attributeIncrement": {"shoe": {"default": 0.05, "speed": 0.1}},
        "slowdownFactor": {"constant": [1, 0.5], "valuesPowers": [1, 0], "slowdownFactorPowers": [-1, 0]}})");
    using enum AttributeIdentifierType;
    EXPECT_THAT(config.GetAttributeConfiguration(Serve).PowerConstants, ElementsAre(2.0, 0.25));
    EXPECT_THROW(config.GetAttributeConfiguration(Stamina), Platform::DataError);
    EXPECT_EQ(config.GetAttributeTier(1.105), 2);
    EXPECT_EQ(config.GetAttributeTier(1.15), 0);
    EXPECT_EQ(config.GetSkillAttributeTier(QuickCatch, 0.9), 1);
    EXPECT_EQ(config.GetSkillAttributeTier(Speed, 0.9), 0);
    EXPECT_FLOAT_EQ(config.GetAttributeIncrement(ItemType::Shoes, Speed), 0.1f);
    EXPECT_FLOAT_EQ(config.GetAttributeIncrement(ItemType::Shoes, Stamina), 0.05f);
    EXPECT_EQ(config.GetAttributeIncrement(ItemType::Grip, Speed), 0.0f);
    EXPECT_FLOAT_EQ(config.GetAttributeValueNormalizedBySlowdownFactor(0.5f, 2.0f), 0.75f);
    EXPECT_EQ(config.GetAttributeValueNormalizedBySlowdownFactor(5.0f, 1.0f), 1.0f);
}

TEST(RankRewards, AreInterpolatedWithinEachRange) {
    const auto range = [](int start, int end, int max, int min) {
        return Utils::Convert<TournamentRewardRangeInfo>(
            boost::json::object{{"startRank", start},
                                {"endRank", end},
                                {"maxReward", {{"softCurrency", max}, {"items", {{"rare", 9}}}}},
                                {"minReward", {{"softCurrency", min}, {"items", {{"common", 9}}}}}});
    };
    const RankRewards rewards({range(21, 30, 50, 10), range(1, 10, 1000, 100)});
    struct Case {
        int32_t rank, coins, rare, common;
    };
    for (const Case c :
         {Case{0, 1000, 9, 0}, {1, 1000, 9, 0}, {4, 700, 6, 0}, {10, 100, 0, 0}, {15, 50, 9, 0}, {31, 10, 0, 9}}) {
        const TournamentRewardInfo reward = rewards.GetReward(c.rank);
        EXPECT_EQ(reward.SoftCurrency, c.coins) << c.rank;
        EXPECT_EQ(reward.GetItemAmount(ItemRarity::Rare), c.rare) << c.rank;
        EXPECT_EQ(reward.GetItemAmount(ItemRarity::Common), c.common) << c.rank;
    }
    EXPECT_EQ(rewards.GetRewards().size(), 30u);
    EXPECT_EQ(RankRewards().GetReward(1).SoftCurrency, 0);
    EXPECT_TRUE(RankRewards().GetRewards().empty());
}

TEST(PacksConfig, ReadsOnlyPacksOfStrings) {
    const auto packs = Read<PacksConfig>(R"({"byPackId": {
        "strings": {"type": "consumables", "buyInfo": {"hardCurrency": 5}, "reward": {"items": {"a": 2, "b": 5}}},
        "coins": {"type": "gold"}}})");
    EXPECT_EQ(packs.GetPackConfig("strings").Reward.ItemReward(), std::pair(std::string("a"), 2));
    EXPECT_EQ(packs.GetPackConfig("strings").BuyInfo.Currency(), BuyInfo::CurrencyType::Hard);
    EXPECT_THROW(packs.GetPackConfig("coins"), Platform::DataError);
    EXPECT_TRUE(packs.GetNameChangeConfig().IsNameChangeFree());
}

// Reading an incomplete pass must fail without a memory leak. The product names are read before the error occurs, so
// their memory must be freed.
TEST(PassCardConfig, RejectsAnIncompletePass) {
    const std::string sku = "a name of a product that is too long to be kept within the text itself";
    const boost::json::object config{{"startDate", "2026-12-01T00:00:00Z"},
                                     {"endDate", "2027-01-01T00:00:00Z"},
                                     {"isNewConfig", true},
                                     {"durationDays", 7},
                                     {"dailyLimit", 10},
                                     {"totalLimit", 70},
                                     {"passCardSku", sku},
                                     {"newPassCardSku", sku}};
    EXPECT_THROW(PassCardConfigInfo::FromJson({{"category", 0}, {"config", config}}), Platform::DataError);
}

TEST(LeagueUtil, ChoosesSpritesByTheLeaguesFamily) {
    EXPECT_EQ(LeagueUtil::GetLeagueStarsCount("challenger2"), 2);
    EXPECT_EQ(LeagueUtil::GetLeagueStripsSpriteName("challenger2"), "leagueCardStripsChallenger");
    EXPECT_EQ(LeagueUtil::GetLeagueSpriteName({}), "iconLeagueGrandSlam");
    EXPECT_EQ(LeagueUtil::GetLeagueSpriteName("Rookie"), "iconLeagueBeginner");
    EXPECT_EQ(LeagueUtil::GetMedalType("master1"), 2);
}

}  // namespace
