#include "metagame/caches/shop/PurchaseBroker.h"
#include "tests/metagame/caches/CachesTest.h"

using namespace std::chrono_literals;

namespace Metagame {
namespace {

class ShopCachesTest : public CachesTest {
protected:
    ShopCachesTest() {
        caches->UpdatePlayerCache(PlayerPayload());
        caches->UpdateShopCache(ShopPayload());
    }
    boost::json::object ShopPayload() const {
        boost::json::object payload = Json(R"({
            "itemPacks": [
                {"packInfo": {"type": "items", "packId": "deal", "minTour": "Tour1",
                    "buyInfo": {"hardCurrency": 5}, "reward": {"items": {"racket-club": 1}},
                    "initialPurchasePrice": 5, "priceDeltaPerPurchase": 2, "purchaseCountLimit": 3,
                    "lockedMultiplier": 3}, "purchaseCount": 1},
                {"packInfo": {"type": "items", "packId": "gift", "buyInfo": {"hardCurrency": 0},
                    "reward": {"items": {"racket-club": 1}}, "purchaseCountLimit": 1}},
                {"packInfo": {"type": "items", "packId": "far", "minTour": "Tour3", "buyInfo": {"hardCurrency": 5},
                    "reward": {}, "priceDeltaPerPurchase": 9}},
            ],
            "goldPacks": [
                {"packInfo": {"packId": "coins-1", "name": "n", "buyInfo": {"hardCurrency": 12},
                    "reward": {"softCurrency": 1200}}},
                {"packInfo": {"packId": "coins-2", "name": "n", "buyInfo": {"hardCurrency": 40},
                    "reward": {"softCurrency": 5000}}},
            ],
            "gemPacks": [
                {"packInfo": {"packId": "gems-1", "name": "n", "buyInfo": {"productSku": "sku"},
                    "reward": {"hardCurrency": 100}}},
            ],
        })");
        payload["itemPacksValidUntil"] = Date(1h);
        return payload;
    }
};

TEST_F(ShopCachesTest, ListsUnlockedCardsUntilTheShopExpires) {
    auto& shop = caches->PlayerShopCache;
    EXPECT_EQ(shop.UnlockedShopItems().size(), 2u);
    EXPECT_TRUE(shop.HasPendingGift());
    shop.UpdateBoughtStoreItem("gift");
    EXPECT_FALSE(shop.HasPendingGift());
    EXPECT_EQ(shop.GetStoreItem("deal")->ItemCost(true), 7);
    EXPECT_EQ(shop.GetStoreItem("deal")->ItemCost(false), 15);
    EXPECT_EQ(shop.GetSku("gems-1"), "sku");
    EXPECT_EQ(shop.GetPackWithSku("sku")->Id, "gems-1");

    EXPECT_FALSE(shop.HasSeenShop());
    shop.SeenShop();
    EXPECT_TRUE(shop.HasSeenShop());
    clock.Pass(1h + 1s);
    EXPECT_TRUE(shop.Expired());
    caches->UpdateShopCache(ShopPayload());
    EXPECT_FALSE(shop.HasSeenShop());
    EXPECT_THROW(shop.UpdateCache(Json("{}")), Platform::DataError);
}

TEST_F(ShopCachesTest, GemsReplaceMissingCoins) {
    auto& shop = caches->PlayerShopCache;
    EXPECT_EQ(shop.CoinsPerGem(), 100.0) << "the worse of the two packs";
    EXPECT_EQ(shop.GetSoftCurrencyCost(1000), 10);
    EXPECT_EQ(shop.GetSoftCurrencyCost(9000), 9000);
    EXPECT_EQ(shop.GetCoinsPackIdClosestTo(3100), "coins-2") << "the later of two packs that are equally close";

    const PurchaseBroker broker(caches->PlayerCache, shop);
    EXPECT_TRUE(broker.HasSoftCurrency(1000));
    PurchaseBroker::CurrencyValues missing{};
    broker.ShopPurchaseWithSoftCurrency(1500, [] { FAIL(); }, [&](const auto& values) { missing = values; });
    EXPECT_EQ(missing.actualSoftCost, 1000);
    EXPECT_EQ(missing.gemsCost, 5);
    EXPECT_EQ(missing.missingCoins, 500);
    EXPECT_EQ(missing.missingGems, -15);
    EXPECT_TRUE(broker.CanBuyOrCompleteWithHardCurrency(3000));
    EXPECT_FALSE(broker.CanBuyOrCompleteWithHardCurrency(3001));

    const auto paid = shop.Pay(1500, 0, true);
    EXPECT_EQ(paid.SoftCurrency, 1000);
    EXPECT_EQ(paid.HardCurrency, 5);
    EXPECT_EQ(caches->PlayerCache.SoftCurrency(), 0);
    EXPECT_EQ(caches->PlayerCache.HardCurrency(), 15);
}

TEST_F(ShopCachesTest, LimitsRewardedVideos) {
    Utils::RemoteConfigurationUtil remote;
    remote.StoreSoftAds.AdsLimit = 2;
    remote.StoreSoftAds.AdsIntervalSeconds = 100;
    remote.LoseMatchAds.AdsLimit = 1;
    configuration.UpdateRemoteConfiguration(remote);
    auto& shop = caches->PlayerShopCache;
    shop.IncrementStoreSoftAdsCount();
    clock.Pass(60s);
    shop.IncrementStoreSoftAdsCount();
    EXPECT_TRUE(shop.StoreSoftAdsLimitReached());
    EXPECT_FALSE(shop.RefreshStoreSoftAdsCountIfNeed());
    clock.Pass(40s);
    EXPECT_TRUE(shop.RefreshStoreSoftAdsCountIfNeed());
    EXPECT_FALSE(shop.StoreSoftAdsLimitReached());

    EXPECT_TRUE(shop.LoseMatchAdsLimitReached()) << "these videos are disabled";
    remote.LoseMatchAds.Enabled = true;
    configuration.UpdateRemoteConfiguration(remote);
    EXPECT_FALSE(shop.LoseMatchAdsLimitReached());
    shop.IncrementLoseMatchAdsCount();
    EXPECT_TRUE(shop.LoseMatchAdsLimitReached());
    clock.Pass(12h);
    EXPECT_FALSE(shop.LoseMatchAdsLimitReached());
}

TEST_F(ShopCachesTest, PromotionsApplyOnTheirDays) {
    auto& promotions = caches->PromotionsCache;
    promotions.UpdateCache(ShippedConfigs::Read("Promotions", clock.ToDateTime()));
    EXPECT_TRUE(promotions.IsShopDiscountPromotionAvailable(PromotionPackType::Consumables));
    EXPECT_EQ(promotions.CalcCostByShopDiscount(25), 13);
    EXPECT_FALSE(promotions.IsLineupDiscountPromotionActive());
    EXPECT_FALSE(promotions.IsShopGetMorePromotionActive());
    EXPECT_FALSE(promotions.IsCurrencyPromotionAvailableByPackId("coins-2"));
    promotions.MarkSeenShopDiscountPromotion();
    EXPECT_TRUE(promotions.HasSeenShopDiscountPromotion());
    clock.Pass(48h);  // skips to Friday
    EXPECT_FALSE(promotions.HasSeenShopDiscountPromotion());
    EXPECT_TRUE(promotions.IsCurrencyPromotionAvailableByPackId("coins-2"));
    EXPECT_EQ(promotions.CreateShopCurrencyPromotionInfo("gems-2", true).state,
              UIShopCurrencyPromotionState::First_Purchaase);
    EXPECT_EQ(promotions.CreateShopCurrencyPromotionInfo("coins-2", false).value, 0.2f);
    promotions.UpdateCache(Json(R"({"shopDiscountPromotions": []})"));
    EXPECT_EQ(promotions.CalcCostByShopDiscount(25), 0);
}

TEST_F(ShopCachesTest, RechargePromotionRewardsSpending) {
    auto& recharge = caches->PlayerRechargePromotionCache;
    EXPECT_FALSE(recharge.IsPlayerRechargePromotionAvailable());
    recharge.UpdateCache(Json(R"({"countPrice": 15, "receives": [1]})"));
    EXPECT_EQ(recharge.GetCountOfRewardAvailable(), 2);
    EXPECT_EQ(recharge.HighestMeetStepTarget(), 15.0f);
    recharge.MarkSeenScrollerRechargePromotion();
    EXPECT_TRUE(recharge.HasSeenScrollerRechargePromotion());
    recharge.UpdateCache(Json(R"({"countPrice": 40, "receives": [1, 15]})"));
    recharge.GetCountOfRewardAvailable();
    EXPECT_FALSE(recharge.HasSeenScrollerRechargePromotion());
    recharge.UpdateCache(nullptr);
    EXPECT_FALSE(recharge.HasRewardAvailable());
}

TEST_F(ShopCachesTest, OneTimeOfferLastsTenMinutes) {
    auto& offers = caches->OneTimeOfferCache;
    EXPECT_FALSE(offers.HasValidOffer());
    offers.AddOneTimeOffer("Tour1", {.Id = "comfort"});
    clock.Pass(599s);
    caches->UpdateShopCache(ShopPayload());
    EXPECT_TRUE(offers.HasValidOffer());
    clock.Pass(1s);
    EXPECT_FALSE(offers.HasValidOffer());
    caches->UpdateShopCache(ShopPayload());
    EXPECT_EQ(offers.GetOffer().Id, "");
}

TEST_F(ShopCachesTest, PassPointsHaveADailyLimit) {
    auto& passes = caches->PassCardCache;
    boost::json::object payload = Json(R"({"enabled": true, "category": 1, "dailyScore": 190, "totalScore": 300,
        "hasExtraReward": false, "isNewConfig": true, "cycle": 2})");
    payload["startDate"] = payload["dailyResetTime"] = Date(-1h);
    payload["endDate"] = Date(1h);
    passes.UpdateCache(payload);
    passes.IncreaseScore(PassCardType::QUESTS, 20);
    EXPECT_EQ(passes.GetPassCardByType(PassCardType::QUESTS).TotalScore, 310)
        << "only 10 more points are allowed on this day";
    passes.IncreaseScore(PassCardType::QUESTS, 20);
    EXPECT_EQ(passes.GetPassCardByType(PassCardType::QUESTS).TotalScore, 310);
    EXPECT_EQ(passes.GetPassCardCycleBySkin("skin-dario-neon"), 1);
    EXPECT_EQ(passes.GetPassCardCycleBySkin("skin-alma-night"), -1);
    EXPECT_FALSE(passes.LoginPassCard().Enabled);

    // Each period of a pass has its own list of rewards. After the last list, the first one follows again. The number
    // of coins depends on the player's tour.
    const PassCardConfig& config = caches->Configs->PassCardConfig;
    const auto total = [&](const char* tour, int32_t cycle) {
        int32_t coins = 0;
        for (const auto& reward : config.GetTotalExtraReward(PassCardType::QUESTS, true, tour, cycle))
            coins += reward.SoftCurrency;
        return coins;
    };
    EXPECT_EQ(total("Tour1", 0), total("Tour1", 2));
    EXPECT_EQ(2 * total("Tour2", 0), 3 * total("Tour1", 0));
    EXPECT_EQ(total("no tour", 0), 0);
}

}  // namespace
}  // namespace Metagame
