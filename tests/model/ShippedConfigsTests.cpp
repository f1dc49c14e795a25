#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/config/RemoteConfigurationUtil.h"
#include "core/util/SimpleJson.h"
#include "model/cards/Deck.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "model/download/RelativeDates.h"
#include "model/events/Bullseye.h"
#include "model/events/TournamentInfo.h"
#include "model/leagues/LeagueUtil.h"
#include "model/shop/Promotions.h"
#include "model/shop/PurchasePackData.h"
#include "tests/metagame/ShippedConfigs.h"

using namespace Metagame;
using boost::json::object;
using Marrowvale::DateTime;

namespace {

class FixedClock : public Utils::IClockUtil {
public:
    explicit FixedClock(DateTime now) : now(Marrowvale::ToEpoch(now)) {}
    int64_t Now() const override { return now; }
    int64_t now;
};

const DateTime Wednesday = *Marrowvale::ParseDateTime("2026-12-23T12:00:00Z");

TEST(RelativeDates, AreReplacedByDatesOfTheCurrentWeekOrMonth) {
    const auto on = [](const char* day, const char* text) {
        return std::string(ResolveRelativeDates(boost::json::value(text), *Marrowvale::ParseDateTime(day)).as_string());
    };
    struct Case {
        const char *day, *text, *date;
    };
    for (const Case& c : {Case{"2026-12-23T12:30:00Z", "@today-2h", "2026-12-22T22:00:00Z"},
                          {"2026-12-23T12:30:00Z", "@monday", "2026-12-21T00:00:00Z"},
                          {"2026-12-27T23:59:00Z", "@monday+4d", "2026-12-25T00:00:00Z"},
                          {"2026-12-28T00:00:00Z", "@monday", "2026-12-28T00:00:00Z"},
                          {"2026-12-23T12:30:00Z", "@nextMonth", "2027-01-01T00:00:00Z"},
                          {"2026-12-23T12:30:00Z", "cup@month", "cup-2026-12-01"},
                          {"2026-12-23T12:30:00Z", "somebody@example.org", "somebody@example.org"}}) {
        EXPECT_EQ(on(c.day, c.text), c.date) << c.day;
    }
}

// Configuration files may contain dates in several formats. Clients can read only one format, so all dates must be
// converted to it.
TEST(RelativeDates, AbsoluteDatesAreNormalized) {
    for (const char* text : {"2026-12-25", "2026-12-25 00:00", "2026-12-25T00:00Z", "2026-12-25T00:00:00.000Z",
                             "2026-12-25T01:00:00+01:00", "2026-12-25T00:00:00Z"}) {
        const boost::json::value json = {{"startDate", text}, {"id", text}};
        const boost::json::value written = {{"startDate", "2026-12-25T00:00:00Z"}, {"id", text}};
        EXPECT_EQ(ResolveRelativeDates(json, Wednesday), written);
    }
}

// Loads the configurations that ship with the game. `Check` makes sure that everything in a reward exists.
class ShippedConfigsTest : public testing::Test {
protected:
    void Check(const PackRewardInfo& reward, const std::string& where) const {
        for (const auto& [id, count] : reward.Items) {
            EXPECT_TRUE(configs->ItemsConfig.HasItem(id)) << where << ": " << id;
            EXPECT_GT(count, 0) << where << ": " << id;
        }
        for (const std::string& skin : reward.Skins)
            EXPECT_TRUE(configs->SkinsConfig.HasSkin(skin)) << where << ": " << skin;
    }

    const std::shared_ptr<ConfigCollection> configs = ShippedConfigs::Load(Wednesday);
};

TEST_F(ShippedConfigsTest, RewardsContainOnlyExistingItems) {
    for (const auto& tour : configs->TourConfig.GetTours()) {
        if (tour.UnlockReward) Check(*tour.UnlockReward, tour.TourId);
    }
    for (const auto& [id, item] : configs->ItemsConfig.Items()) {
        EXPECT_NO_THROW(item.GetPhysics(item.GetMaxLevel())) << id;
        EXPECT_NE(configs->TourConfig.GetTourIndex(item.MetagameInfo().UnlockTourId), -1) << id;
    }
    for (const auto* skin : configs->SkinsConfig.GetAllCosmeticsList()) {
        EXPECT_TRUE(configs->ItemsConfig.GetItemConfig(skin->EquippableItemId).IsCharacter()) << skin->Id;
    }
    for (const auto& step : configs->PlayerRechargePromotionConfig.Steps()) Check(step.Reward, "recharge promotion");
    for (const PassCardType type : {PassCardType::LOGIN, PassCardType::QUESTS}) {
        const PassCardConfigInfo& pass = *configs->PassCardConfig.GetPassCardConfigByType(type);
        EXPECT_TRUE(pass.Enable(Wednesday));
        for (const auto& cycle : pass.NewPassCardRewardDatas) {
            EXPECT_EQ(cycle.back().Target, pass.TotalLimit)
                << "the last step must need exactly the pass's limit of points";
            for (const auto& step : cycle) {
                Check(step.Reward, "pass " + std::to_string(step.Target));
                Check(step.ExtraReward, "bought pass " + std::to_string(step.Target));
            }
        }
    }
    const object packs = ShippedConfigs::Read("Packs", Wednesday);
    for (const auto& member : packs.at("content").at("byPackId").as_object()) {
        const auto pack = PurchasePackData::FromJson(member.value().as_object());
        EXPECT_EQ(pack.Id, member.key());
        Check(pack.Reward, pack.Id);
        if (member.value().at("type") == "items") {
            const auto deal = PlayerStoreDeal::FromJson({{"packInfo", member.value()}});
            EXPECT_TRUE(deal.IsAvailable()) << pack.Id;
        }
    }
    for (const auto& [id, count] :
         Utils::ToDictionary<int32_t>(ShippedConfigs::Read("NewPlayer", Wednesday).at("items").as_object())) {
        EXPECT_TRUE(configs->ItemsConfig.HasItem(id)) << id;
    }
}

// The entry fee is in coins, but the PLAY button works only for players who also have at least the same number of gems.
// A day's videos must therefore earn that many gems, and so must the first login reward of each week.
TEST_F(ShippedConfigsTest, PlayersCanEarnTheGemsForAMatchEveryDay) {
    const object remote = ShippedConfigs::Read("RemoteConfigs", Wednesday);
    const auto videos = Utils::GetRecord<Utils::StoreCurrencyAds>(remote.at("StoreHardAds").as_object());
    const PassCardConfigInfo& pass = *configs->PassCardConfig.GetPassCardConfigByType(PassCardType::LOGIN);
    for (const auto& tour : configs->TourConfig.GetTours()) {
        EXPECT_LE(tour.EntryFee, videos.AdsLimit * videos.HardReward()) << tour.TourId;
        for (const auto& week : pass.NewPassCardRewardDatas)
            EXPECT_LE(tour.EntryFee, week.front().Reward.HardCurrency) << tour.TourId << ", without videos";
    }
}

TEST_F(ShippedConfigsTest, EveryLeagueCanEnterTournaments) {
    ASSERT_EQ(configs->LeaguesConfig.LeaguesInfo().size(), 17u);
    for (const auto& league : configs->LeaguesConfig.LeaguesInfo()) {
        const LeagueInfo& group = configs->EventsConfig.GetLeagueInfoBySubleague(league.Type);
        EXPECT_TRUE(configs->EventsConfig.CanEnrollToLeague("beginner", league.Type)) << league.Type;
        EXPECT_FALSE(group.LeagueType.empty()) << league.Type << " can't enter any tournament";
        if (league.Type != LeagueUtil::Beginner) {
            EXPECT_NE(&LeagueUtil::GetLeague(league.Type), &LeagueUtil::GetLeague("unknown")) << league.Type;
        }
    }
}

TEST_F(ShippedConfigsTest, EventsTakePlaceEveryWeek) {
    FixedClock clock(Wednesday);
    const TournamentInfo cup(ShippedConfigs::Read("Tournament", Wednesday), clock);
    EXPECT_EQ(cup.Id, "weekly-cup-2026-12-23");
    std::string week;  // the tournament's state every six hours, one letter each
    for (clock.now = cup.TeaserTime + 1; clock.now < cup.RemovalTime; clock.now += 6 * 3600) {
        week += "TOCF"[static_cast<int>(cup.State())];
    }
    EXPECT_EQ(week, "TTTTTTTTTTOOOOOOOOOOOOOOCCCCCCCCCCFF");
    EXPECT_GE(cup.Rounds.front().EndTime - cup.Rounds.front().StartTime, 24 * 3600)
        << "players are told a day before the end of the first round that it has begun";
    const auto bullseye = BullseyeInfo::FromJson(ShippedConfigs::Read("Bullseye", Wednesday));
    EXPECT_TRUE(BullseyeExtensionUtil::IsAvailable(bullseye, FixedClock(Wednesday)));
    EXPECT_FALSE(BullseyeExtensionUtil::EventCanStart(bullseye, FixedClock(Wednesday)));
    EXPECT_TRUE(BullseyeExtensionUtil::EventCanStart(bullseye, FixedClock(Wednesday + std::chrono::days(2))));
    const object promotions = ShippedConfigs::Read("Promotions", Wednesday);
    const auto strings = ShopDiscountPromotionInfo::FromJson(promotions.at("shopDiscountPromotions").at(0).as_object());
    EXPECT_TRUE(strings.IsRunning(Wednesday) && strings.Covers(PromotionPackType::Consumables));
}

TEST_F(ShippedConfigsTest, UpgradesAlwaysMakeCardsStronger) {
    const Marrowvale::Localization texts;
    const UIItemAttributeFactory factory(configs->ItemsConfig, configs->AttributesConfig, configs->SkinsConfig, texts);
    const auto power = [&](int32_t level) {
        Deck deck(configs->ItemsConfig);
        for (const auto& [type, items] : configs->ItemsConfig.GetItemsByType()) {
            const ItemConfig& item = *items.front();
            deck.SetItem(type, std::make_shared<PlayerItemInfo>(
                                   PlayerItemInfo{item.Id(), 1, std::min(level, item.GetMaxLevel())}));
        }
        for (const auto& attribute : deck.GetDeckAttributes(factory)) {
            EXPECT_GE(attribute.StartValue(), 20.0f) << attribute.Name << " at " << level;
            EXPECT_LE(attribute.GetStartValueNormalizedBySlowdownFactor(1.0f), 1.0f);
            EXPECT_LE(attribute.StartValue(), 250.0f) << attribute.Name << " at " << level;
        }
        return deck.GetDeckPower(factory);
    };
    for (int32_t level = 1; level < 10; ++level) EXPECT_GT(power(level), power(level - 1)) << level;
    for (const auto& [id, item] : configs->ItemsConfig.Items()) {
        if (item.IsEquipment()) {
            const AttributeList strengths = factory.GetItemRelevantAttributes(item, 0);
            ASSERT_FALSE(strengths.empty()) << id;
            const auto primary = AttributesConfig::GetItemPrimaryAttribute(item.Type());
            if (item.IsRelevantAttribute(primary)) {
                EXPECT_EQ(strengths.front().AttributeIdentifierType(), primary) << id;
            }
        }
        // An upgrade must improve at least one of the card's values and worsen none.
        for (int32_t level = 1; level <= item.GetMaxLevel(); ++level) {
            const AttributeList before = factory.GetItemAttributes(item, level - 1);
            const AttributeList after = factory.GetItemAttributes(item, level);
            bool grows = false;
            for (size_t i = 0; i < after.size(); ++i) {
                EXPECT_GE(after[i].AttributeBuff, before[i].AttributeBuff)
                    << id << " " << after[i].Name << " at " << level;
                grows |= after[i].StartValue() > before[i].StartValue();
            }
            EXPECT_TRUE(grows) << id << " at " << level;
        }
        if (item.IsString()) {
            const AttributeList strengths = factory.GetConsumableRelevantAttributes(item);
            EXPECT_FALSE(strengths.empty()) << id;
            constexpr float Nothing = 1.0f;  // a factor of 1 has no effect
            for (const auto& strength : strengths) EXPECT_NE(strength.AttributeBuff, Nothing) << id << strength.Name;
        }
    }
}

}  // namespace
