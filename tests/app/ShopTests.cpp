#include "metagame/clients/probe/AccountText.h"
#include "screens/cards/strings/UIConsumableInfoViewController.h"
#include "screens/shop/currency/UIShopConfirmBuyCurrencyViewController.h"
#include "screens/shop/currency/UIShopCurrencyAdsViewCell.h"
#include "screens/shop/deals/UIShopBuyCardViewController.h"
#include "screens/shop/deals/UIShopDealCardsViewCell.h"
#include "screens/shop/wallet/UIWalletViewController.h"
#include "tests/app/ServedGameTest.h"
#include "tests/core/logging/LogListener.h"

namespace App {
namespace {

using namespace Marrowvale;

class ShopTest : public ServedGameTest {
protected:
    ShopTest() : ServedGameTest(AtNoon()) {}

    void SetUp() override {
        Enter(*this);
        ASSERT_TRUE(PassUntilInHub());
        Pass(1);
        Tap("Shop");
        Pass(1);
    }
    const Metagame::CacheCollection& Caches() { return *game->Initializer()->Caches(); }
    int64_t Coins() { return Caches().PlayerCache.SoftCurrency(); }
    int32_t Gems() { return Caches().PlayerCache.HardCurrency(); }
    // Clicks the button twice in the same frame, so that the screen can't react in between.
    void TouchTwice(Platform::Button& button) {
        button.onClick();
        button.onClick();
        Pass(4);
    }
};

TEST_F(ShopTest, ShopOpensFromTheWalletIcons) {
    constexpr float ToItsEdge = 36.0f;  // distance from the middle of the icon, in canvas units
    for (const auto& [width, height] : {std::pair(1080, 1920), {1280, 800}}) {
        Platform::Stage::Of(engine)->screen.Set(width, height, Platform::Screen::UsualDpi);
        Pass(0.1);
        for (const auto picture : {&UIWalletView::imageGems, &UIWalletView::imageCoins}) {
            Tap("Play");
            Pass(1);
            ASSERT_FALSE(Sees("ShopView"));
            const auto& rect = (All<UIWalletView>().at(0)->*picture)->GetRect();
            Touch(UI::MiddleOf(rect) - Platform::Vector2{ToItsEdge * rect.GetCanvas()->ScaleFactor(), 0.0f});
            Pass(1);
            EXPECT_TRUE(Sees("ShopView")) << width;
        }
    }
}

TEST_F(ShopTest, CardsAreHeardWhenTheyArrive) {
    int heard = 0;
    const LogListener listener{LogLevel::Verbose, [&](const LogEvent& event) {
                                   const LogValue* sound = event.Find("Sound");
                                   heard += sound && sound->Render("") == "Card";
                               }};
    Tap("Cards");
    Pass(1);
    Tap("Free");
    Pass(3);
    EXPECT_EQ(heard, 6) << "the daily gift flies as six cards";
    Touch(*All<UIShopItemCardsViewCell>().at(0)->textPrice);
    Pass(1);
    Touch(*All<UIShopBuyCardView>().at(0)->enabledBuyButton);
    Pass(2);
    EXPECT_EQ(heard, 7);
}

TEST_F(ShopTest, PlayerCanBuyEveryKindOfItem) {
    EXPECT_TRUE(Sees("$1.99")) << "the price of the pass is missing";
    const int32_t gems = Gems();
    Tap("$0.99");
    ASSERT_TRUE(PassUntil([&] { return Gems() != gems; }, 10));
    Pass(3);
    EXPECT_EQ(Gems(), gems + 200) << "the first purchase of gems is doubled";
    Look("shop-gems");

    const int64_t coins = Coins();
    Tap("Coins");
    Pass(1);
    Tap("90");
    Pass(1);
    Look("shop-coins");
    TouchTwice(*All<UIShopConfirmBuyCurrencyView>().at(0)->buyButton);
    EXPECT_EQ(Gems(), gems + 200 - 90);
    EXPECT_EQ(Coins(), coins + 1000);

    Tap("Strings");
    Pass(1);
    Tap("Spring");
    Pass(1);
    Look("shop-string");
    Touch(*All<UIStringPackView>().at(0)->image);
    Pass(2);
    EXPECT_EQ(Coins(), coins + 1000) << "only the button with the price may buy";
    Touch(*All<UIStringPackView>().at(0)->buy);
    Pass(2);
    EXPECT_LT(Coins(), coins + 1000);
    EXPECT_GE(Caches().PlayerInventoryCache.GetCopiesOwned("string-spring"), 20);
    Touch(*All<UIConsumableInfoView>().at(0)->close);
    Pass(1);

    Tap("Cards");
    Pass(1);
    const auto& inventory = Caches().PlayerInventoryCache;
    const int32_t rackets = inventory.GetCopiesOwned("racket-club");
    std::vector<Platform::Text*> words;
    All<UIShopGiftCardsViewCell>().at(0)->enabledButton->CollectInChildren(words);
    const Platform::Vector2 free = UI::MiddleOf(words.at(0)->GetRect());
    Touch(free);
    Touch(free);
    Pass(4);
    EXPECT_EQ(inventory.GetCopiesOwned("racket-club"), rackets + 1) << "only one free card a day is allowed";
    Look("shop-cards");
    Touch(*All<UIShopItemCardsViewCell>().at(0)->textPrice);
    Pass(1);
    const int32_t rich = Gems();
    const std::string copies = All<UIShopBuyCardView>().at(0)->copiesLabel->GetText();
    Look("shop-card");
    Touch(*All<UIShopBuyCardView>().at(0)->enabledBuyButton);
    Pass(1);
    EXPECT_LT(Gems(), rich);
    EXPECT_NE(All<UIShopBuyCardView>().at(0)->copiesLabel->GetText(), copies) << "the popup must show the new copy";
    EXPECT_EQ(All<UIShopItemCardsViewCell>().at(0)->textPrice->GetText(),
              All<UIShopBuyCardView>().at(0)->cardPrice->GetText())
        << "the shop and the popup must both show the price of the next copy";
    Touch(*All<UIShopBuyCardView>().at(0)->close);
    Pass(1);

    const int64_t before = Coins() + Gems();
    const auto videos = All<UIShopCurrencyAdsViewCell>();
    ASSERT_EQ(videos.size(), 2u);
    for (auto* video : videos) {
        video->watchVideoBtn->onClick();
        Pass(6);
    }
    EXPECT_EQ(Coins() + Gems(), before + 35);

    const std::string account = Metagame::DescribeAccount(Caches());
    Restart();
    ASSERT_TRUE(PassUntilInHub());
    EXPECT_EQ(Metagame::DescribeAccount(Caches()), account);
}

}  // namespace
}  // namespace App
