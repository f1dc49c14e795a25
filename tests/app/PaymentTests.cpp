#include "metagame/caches/CacheCollection.h"
#include "metagame/caches/account/LifetimeEvents.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/shop/currency/UIShopCurrencyAdsViewCell.h"
#include "screens/shop/wallet/Payments.h"
#include "screens/shop/wallet/UIBuyCoinsPopUpViewController.h"
#include "screens/shop/wallet/UIGemsPromotionViewController.h"
#include "screens/shop/wallet/UIWalletViewController.h"
#include "tests/app/ServedGameTest.h"

namespace App {
namespace {

using namespace Marrowvale;

class PaymentTest : public ServedGameTest {
protected:
    PaymentTest() : ServedGameTest(AtNoon()) {}

    void SetUp() override {
        Enter(*this);
        ASSERT_TRUE(PassUntilInHub());
        Pass(1);
    }
    Metagame::PlayerCache& Player() { return game->Initializer()->Caches()->PlayerCache; }
    void Pay(int32_t cost) {
        auto& hub = dynamic_cast<UIMainHubViewController&>(*game->Initializer()->Wireframe().CurrentViewController());
        PayWithCoins(*game->Initializer()->Screens(), hub, hub.Wallet(),
                     {.cost = cost,
                      .location = "Test",
                      .pay = [this] { heard += "paid "; },
                      .onNotPaid = [this](const std::string& why, const auto&) { heard += why + " "; },
                      .onShort = [this] { heard += "short "; },
                      .onEnd = [this] { heard += "end "; }});
        Pass(1);
    }

    std::string heard;
};

TEST_F(PaymentTest, GemsPayForMissingCoinsOnlyOnce) {
    const auto coins = static_cast<int32_t>(Player().SoftCurrency());
    const int32_t gems = Player().HardCurrency();
    ASSERT_GT(gems, 0);
    Pay(coins);
    EXPECT_EQ(std::exchange(heard, {}), "paid ");

    Pay(coins + 1);
    auto& price = *All<UIBuyCoinsPopUpView>().at(0)->priceButton;
    price.onClick();
    price.onClick();
    Pass(3);
    EXPECT_EQ(std::exchange(heard, {}), "short end ");
    EXPECT_EQ(Player().SoftCurrency(), coins + 1);
    EXPECT_EQ(Player().HardCurrency(), gems - 1);
    Pay(coins + 1);
    EXPECT_EQ(std::exchange(heard, {}), "paid ");
}

TEST_F(PaymentTest, PlayerWithTooFewGemsIsOfferedMore) {
    const auto coins = static_cast<int32_t>(Player().SoftCurrency());
    constexpr int32_t Dear = 10'000'000;
    Pay(coins + Dear);
    Touch(*All<UIBuyCoinsPopUpView>().at(0)->backButton);
    Pass(1);
    EXPECT_EQ(std::exchange(heard, {}), "short RejectBuyWithGems end ");

    Pay(coins + Dear);
    Touch(*All<UIBuyCoinsPopUpView>().at(0)->priceButton);
    Pass(1);
    EXPECT_EQ(std::exchange(heard, {}), "short NotEnoughGems ");
    Look("payment-gems");
    EXPECT_FALSE(Sees("OFFER")) << "the first purchase is doubled, which is better than this offer";
    EXPECT_TRUE(Sees("Free gems")) << "the popup must offer the free gems in the shop";
    Touch(*All<UIGemsPromotionView>().at(0)->close);
    Pass(1);
    EXPECT_EQ(std::exchange(heard, {}), "end ");
    EXPECT_EQ(Player().SoftCurrency(), coins);
}

// Before a match, the game offers gems to a player who has none, although the match only costs coins. If the shop has
// no gems to sell, the match starts without an offer.
TEST_F(PaymentTest, PlayerWithoutGemsCanPlayIfNoneAreForSale) {
    Player().SetHardCurrency(0);
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("Gems you still need: 10", 5));
    Pass(1);
    Touch(*All<UIGemsPromotionView>().at(0)->close);
    Pass(1);
    game->Initializer()->Caches()->PlayerShopCache.UpdateCache(
        boost::json::object{{"itemPacksValidUntil", "2101-01-01T00:00:00Z"}, {"goldPerGem", 10.0}});
    Tap("PLAY");
    EXPECT_TRUE(PassUntilSeen("MatchmakingView", 10));
}

// A player who has watched all videos in the hub can still earn gems with videos in the shop, because the shop has a
// daily limit of its own.
TEST_F(PaymentTest, PlayerWithoutGemsIsOfferedVideos) {
    auto& caches = *game->Initializer()->Caches();
    Player().SetHardCurrency(0);
    Player().SetRemainingAdsVideos(0);
    const auto seesFreeGems = [&] {
        Tap("PLAY");
        EXPECT_TRUE(PassUntilSeen("Gems you still need: 10", 5));
        Pass(1);
        const bool areFree = Sees("Free gems");
        Touch(*All<UIGemsPromotionView>().at(0)->close);
        Pass(1);
        return areFree;
    };
    EXPECT_TRUE(seesFreeGems());
    for (int i = 0; i < 2; ++i) caches.PlayerShopCache.IncrementStoreAdsCount(ShopVideos::StoreAds::Hard);
    EXPECT_FALSE(seesFreeGems());
    Metagame::LifetimeEvents(Preferences::Of(engine), *caches.Account).SetLongData("StoreHardAdsExpirationTime", 1);
    EXPECT_TRUE(seesFreeGems()) << "a new day must reset the limit even if the player hasn't opened the shop";
}

TEST_F(PaymentTest, CoinAndGemLabelsOpenTheShop) {
    const auto& wallet = *All<UIWalletView>().at(0);
    for (const auto& [number, title] : {std::pair(wallet.labelCoins, "Coins"), {wallet.labelGems, "Gems"}}) {
        Touch(*number);
        EXPECT_TRUE(PassUntilSeen("ShopView", 5)) << title;
        Pass(1);
        Tap("Play");
        Pass(1);
    }
}

TEST_F(PaymentTest, PlayerWithNegativeBalanceCannotPlay) {
    Player().SetHardCurrency(-5);
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("Your balance is below zero", 5));
    Pass(1);
    Look("payment-debt");
    Tap("GO TO SHOP");
    Pass(1);
    EXPECT_FALSE(Sees("Your balance is below zero"));
}

}  // namespace
}  // namespace App
