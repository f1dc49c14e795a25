#include <atomic>

#include "backend/storage/Connection.h"
#include "backend/storage/Script.h"
#include "metagame/caches/CacheCollection.h"
#include "screens/account/rating/UIRatingViewController.h"
#include "screens/cards/strings/UIConsumableInfoViewController.h"
#include "screens/events/bullseye/UIBullseyeNoticeViewController.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/hub/home/UIMainMenuViewController.h"
#include "screens/passes/PassSteps.h"
#include "screens/passes/UILoginPassPopupViewController.h"
#include "screens/passes/UILoginPassViewController.h"
#include "screens/passes/UIPassCardVipPurchasedViewController.h"
#include "screens/shop/offers/UIOfferView.h"
#include "screens/shop/promotions/UIPromotionScrollerHubViewController.h"
#include "screens/shop/recharge/UICumulativeRechargeScrollViewController.h"
#include "screens/shop/wallet/UIGemsPromotionViewController.h"
#include "screens/shop/wallet/UIWalletViewController.h"
#include "tests/app/DayOfWeek.h"
#include "tests/app/ServedGameTest.h"

namespace App {
namespace {

using namespace Marrowvale;
using namespace std::chrono_literals;

// Tests the passes, offers and other popups that the hub shows on different days.
class OfferTest : public ServedGameTest {
protected:
    OfferTest() : ServedGameTest({.clock = Now}) {
        isAwaited = [](auto) { return true; };
    }

    // Returns the back-end's time.
    static DateTime Now() { return DeviceUtcNow() + lead.load(); }
    static void GoToDay(int day) { lead = LeadToNoon(day); }
    void Come(int day) {
        GoToDay(day);
        game ? Restart() : Enter(*this);
        ASSERT_TRUE(PassUntilInHub());
        Pass(2);
    }
    UIViewControllerFactory& Screens() { return *game->Initializer()->Screens(); }
    UIMainHubViewController& Hub() {
        return dynamic_cast<UIMainHubViewController&>(*game->Initializer()->Wireframe().CurrentViewController());
    }
    Metagame::CacheCollection& Caches() { return Screens().services.caches; }
    void CloseNews() {
        while (auto* shown = Hub().PresentedViewController()) shown->Close();
        // The loop above doesn't close these popups.
        for (auto* notice : All<UIBullseyeNoticeView>()) notice->close->onClick();
        Pass(0.5);
    }
    template <class View>
    View& Shown() {
        const auto all = All<View>();
        if (all.empty()) throw std::runtime_error("the expected view isn't open, but these are:\n" + See());
        return *all.back();
    }
    UILoginPassRewardCell& Day(int day) { return *All<UILoginPassRewardCell>().at(static_cast<size_t>(day - 1)); }
    // Returns how many purchase receipts the back-end has accepted.
    int CountReceipts() {
        const auto file =
            Backend::Connect(engine.application.dataPath / "servers/backend.db", 30s, Backend::IfMissing::Fail);
        int count = 0;
        const auto take = [](void* result, int, char** columns, char**) {
            *static_cast<int*>(result) = std::atoi(columns[0]);
            return 0;
        };
        sqlite3_exec(file.get(), "SELECT count(*) FROM receipts", take, &count, nullptr);
        return count;
    }
    void OpenPass() {
        CloseNews();
        Hub().Presenter().PresentLoginPassPopup();
        Pass(2);
    }

private:
    static inline std::atomic<TimeSpan> lead{};
};

TEST_F(OfferTest, LoginPassHasAGiftForEachDay) {
    Come(0);
    OpenPass();
    const int32_t before = Caches().PlayerCache.HardCurrency();
    Touch(*Day(1).gift);
    Touch(*Day(1).gift);
    Pass(2);
    EXPECT_EQ(Caches().PlayerCache.HardCurrency(), before + 10) << "two touches must claim the gift only once";
    Touch(*Day(2).gift);
    Pass(1);
    EXPECT_EQ(Caches().PassCardCache.LoginPassCard().ReceivedRewards, std::vector{1})
        << "tomorrow's gift can't be claimed today";

    // It's two days later. The player has missed yesterday's gift, and buys the pass.
    Come(2);
    CloseNews();
    Hub().Presenter().PresentLoginPassPopup();
    PassFrame();
    Touch(*Shown<UILoginPassPopupView>().buyLoginVip);
    Pass(2);
    EXPECT_TRUE(All<UILoginPassView>().empty()) << "a touch on a popup that has just opened must be ignored";
    EXPECT_EQ(Caches().PassCardCache.LoginPassCard().TotalScore, 2);
    Touch(*Shown<UILoginPassPopupView>().buyLoginVip);
    Pass(1);
    Look("pass-1-offer");
    Touch(*Shown<UILoginPassView>().offer.buyButton);
    Pass(3);
    Look("pass-2-bought");
    Touch(*Shown<UIPassCardVipPurchasedView>().openPass);
    Pass(1);
    Look("pass-3-owner");
    EXPECT_FALSE(Shown<UILoginPassPopupView>().freeTitle->IsActive()) << "all gifts are free now";
    Touch(*Day(2).extraGift);
    Pass(0.8);
    Look("pass-3-strings");
    Pass(2);
    EXPECT_EQ(Caches().PassCardCache.LoginPassCard().ReceivedExtraRewards, std::vector{2});

    const int32_t gems = Caches().PlayerCache.HardCurrency();
    Touch(*Day(3).buyButton);
    Pass(1);
    Look("pass-4-missed");
    Tap("20");
    Pass(2);
    EXPECT_EQ(Caches().PassCardCache.LoginPassCard().TotalScore, 3);
    EXPECT_EQ(Caches().PlayerCache.HardCurrency(), gems - 20);
    Touch(*Day(3).extraGift);
    Pass(3);
    Look("pass-5-claimed");
    EXPECT_EQ(Caches().PlayerCache.HardCurrency(), gems) << "the gift of the recovered day is worth 20 gems";

    // The purchased pass and the collected gifts must survive a restart. In the next week, a new pass begins.
    Come(2);
    EXPECT_TRUE(Caches().PassCardCache.LoginPassCard().HasExtraReward);
    EXPECT_EQ(Caches().PassCardCache.LoginPassCard().ReceivedExtraRewards, (std::vector{2, 3}));
    EXPECT_EQ(Caches().PlayerCache.HardCurrency(), gems);
    Come(7);
    EXPECT_EQ(Caches().PassCardCache.LoginPassCard().TotalScore, 1);
    EXPECT_FALSE(Caches().PassCardCache.LoginPassCard().HasExtraReward);
}

TEST_F(OfferTest, NextLoginGiftIsUnlockedAtMidnight) {
    Come(0);
    const auto isMarked = [this] { return Shown<UIMainMenuView>().giftTip->IsActive(); };
    EXPECT_TRUE(isMarked()) << "the button must show that a gift is waiting";
    OpenPass();
    Touch(*Day(1).gift);
    Pass(2);
    CloseNews();
    EXPECT_FALSE(isMarked());
    GoToDay(1);
    Caches().PlayerShopCache.UpdateCache(
        boost::json::object{{"itemPacksValidUntil", "2001-01-01T00:00:00Z"}, {"goldPerGem", 10.0}});
    const auto isNextDay = [this] {
        return Caches().PassCardCache.LoginPassCard().TotalScore == 2 && !Caches().PlayerShopCache.Expired();
    };
    EXPECT_TRUE(PassUntil(isNextDay, 5));
    PassFrame();
    EXPECT_TRUE(isMarked());
}

// The shop stays open while a new week begins, and must then sell the new week's pass.
TEST_F(OfferTest, NextWeeksPassAppearsInTheOpenShop) {
    Come(6);
    CloseNews();
    Hub().GoTo(HubTab::Shop);
    Pass(1);
    const auto panels = [this] { return All<UILoginPassShopView>().size(); };
    ASSERT_EQ(panels(), 1u);
    Touch(*Shown<UILoginPassShopView>().offer.buyButton);
    Pass(3);
    CloseNews();
    ASSERT_EQ(panels(), 0u) << "the shop must not sell a pass that the player owns";
    Hub().Presenter().PresentLoginPassPopup();
    Pass(1);
    const auto& gifts = Shown<UILoginPassPopupView>();
    EXPECT_FALSE(gifts.vipOffer->IsActive());
    const int32_t gems = Caches().PlayerCache.HardCurrency();
    Touch(*Day(2).buyButton);
    Pass(1);

    GoToDay(7);
    Tap("20");
    EXPECT_TRUE(PassUntilSeen("This offer has ended.", 5)) << "a missed day can only be bought in the same week";
    EXPECT_EQ(Caches().PlayerCache.HardCurrency(), gems);
    BreakLine();
    EXPECT_TRUE(PassUntil([&] { return panels() == 1; }, 10)) << "the shop must sell the new week's pass";
    EXPECT_TRUE(gifts.vipOffer->IsActive()) << "the popup of the pass must offer the new one, too";
    EXPECT_EQ(gifts.loginPoint->GetText(), "<color=ball>1</color>/7");
}

// The fifth gift of the login pass is an outfit for a character that the player isn't using at the moment. The player
// must get the outfit, but the game must not restart to show it.
TEST_F(OfferTest, LoginPassCanRewardAnOutfitForAnotherCharacter) {
    using enum Metagame::PassCardType;
    int sunday = 6;
    Come(sunday);
    const auto outfit = [this] {
        const auto& config = *Screens().services.configs.PassCardConfig.GetPassCardConfigByType(LOGIN);
        return StepsOf(Caches().PassCardCache.LoginPassCard(), config, {}, Now()).at(4).extraReward.SkinReward();
    };
    if (outfit().empty()) Come(sunday += 7);  // skips a week, because only every other pass has an outfit
    Backend::RunScript(engine.application.dataPath / "servers",
                       R"(UPDATE players SET hardCurrency = 1000, inventory = json_patch(inventory, '{"items": {
                           "character-alma": {"id": "character-alma", "quantity": 1, "level": 0},
                           "character-bruno": {"id": "character-bruno", "quantity": 1, "level": 0}}}'))");
    Come(sunday);
    const std::string owner = Screens().services.configs.SkinsConfig.GetSkinConfig(outfit()).EquippableItemId;
    const std::string other = owner == "character-alma" ? "character-bruno" : "character-alma";
    Screens().services.clients.CreateMetagamePlayerClient()->EquipItem(other, 0, "Test");
    OpenPass();
    Touch(*Shown<UILoginPassPopupView>().buyLoginVip);
    Pass(1);
    Touch(*Shown<UILoginPassView>().offer.buyButton);
    Pass(3);
    Touch(*Shown<UIPassCardVipPurchasedView>().openPass);
    Pass(1);
    Touch(*Day(5).buyButton);
    Pass(1);
    Tap("80");
    Pass(2);
    Touch(*Day(5).extraGift);
    Pass(4);
    Look("pass-outfit");
    EXPECT_TRUE(Sees("LoginPassPopupView")) << "the game must not restart";
    EXPECT_TRUE(Caches().PlayerInventoryCache.HasSkin(outfit()));

    Come(sunday + 56);  // the passes repeat after eight weeks
    OpenPass();
    EXPECT_EQ(Day(5).extraGift->number->GetText(), "x100") << "players who have the outfit get gems instead";
}

// The connection breaks after the back-end has accepted the purchase, but before its response has reached the game.
TEST_F(OfferTest, PassPurchaseIsConfirmedDespiteALostConnection) {
    const auto pay = [this](Platform::Button& buy) {
        const int before = CountReceipts();
        buy.onClick();
        for (int frame = 0; frame < 300 && CountReceipts() == before; ++frame) {
            meanwhile(PassFrame());
            std::this_thread::sleep_for(20ms);  // gives the back-end time to answer
        }
        BreakLine();
        EXPECT_TRUE(PassUntilSeen("PassCardVipPurchasedView", 30));
        Backend::RunScript(engine.application.dataPath / "servers", "DELETE FROM notes WHERE topic = 'passCards'");
    };
    Come(0);
    CloseNews();
    Hub().GoTo(HubTab::Shop);
    Pass(1);
    pay(*Shown<UILoginPassShopView>().offer.buyButton);

    Come(0);
    OpenPass();
    Touch(*Shown<UILoginPassPopupView>().buyLoginVip);
    Pass(1);
    pay(*Shown<UILoginPassView>().offer.buyButton);
}

// A new league begins while the player is in the hub.
TEST_F(OfferTest, LeagueResultIsShownWithoutARestart) {
    Come(6);
    CloseNews();
    Backend::RunScript(engine.application.dataPath / "servers", "UPDATE seats SET earnings = 8");
    GoToDay(7);
    BreakLine();
    ASSERT_TRUE(PassUntil([this] { return Caches().LeagueCache.LeagueExpired(); }, 10));
    ASSERT_TRUE(PassUntilLoaded());
    Touch(*Shown<UIWalletView>().buttonOpenRanking);
    EXPECT_TRUE(PassUntilSeen("LeagueTransitionView", 5));
}

TEST_F(OfferTest, RewardForSpendingCanBeClaimedOnlyOnce) {
    Come(1);
    ASSERT_TRUE(Sees("CumulativeRechargePopupView")) << See();
    Look("recharge-1-teaser");
    Touch(*Shown<UIOfferView>().go);
    Pass(2);
    Look("recharge-2-track");
    CloseNews();
    Screens().services.clients.CreateMetagameShopClient()->DebugUpdateRecharge(7.0f);
    Pass(1);
    Hub().Presenter().PresentCumulativeRechargeScroll(false);
    Pass(2);
    Look("recharge-3-reached");
    const auto coins = Caches().PlayerCache.SoftCurrency();
    auto& step = *All<UICumulativeRechargeRewardCell>().at(0);
    Touch(*step.claimButton);
    Touch(*step.claimButton);
    Pass(2);
    Look("recharge-4-claimed");
    EXPECT_EQ(Caches().PlayerCache.SoftCurrency(), coins + 1000);
    EXPECT_FALSE(step.claimButton->Object().IsActive());
    Come(1);
    EXPECT_EQ(Caches().PlayerCache.SoftCurrency(), coins + 1000);
    EXPECT_FALSE(Sees("CumulativeRechargePopupView")) << "the popup must open only once a day";
    EXPECT_TRUE(Sees("PromotionScrollerHubView")) << See();
}

TEST_F(OfferTest, PromotionButtonsOpenTheirPages) {
    struct Promotion {
        int day;
        PromotionActivity activity;
        std::string place;
    };
    const Promotion week[] = {{1, PromotionActivity::UpgradePromotion, "LineupView"},
                              {2, PromotionActivity::ShopDiscount, "ShopView"},
                              {4, PromotionActivity::CurrencyPromotion, "ShopView"},
                              {5, PromotionActivity::ShopGetMorePromotion, "ShopView"}};
    for (const auto& [day, activity, place] : week) {
        Come(day);
        CloseNews();
        Hub().Presenter().PresentPromotionScrollerPopup(activity, true);
        Pass(1);
        Look("promotion-" + std::to_string(day));
        Touch(*Shown<UIPromotionItemView>().go);
        Pass(1);
        EXPECT_FALSE(Sees("PromotionScrollerHubView"));
        EXPECT_TRUE(Sees(place)) << See();
    }
}

TEST_F(OfferTest, ChangedPriceIsShownBeforeThePurchase) {
    Come(2);
    CloseNews();
    Hub().PresentViewController(Screens().Create(ConsumableInfoRequest{"string-spring", Hub().Wallet(), "Shop"}));
    Pass(1);
    Look("promotion-strings");
    const auto& pack = *All<UIStringPackView>().at(0);
    const std::string halfPrice = pack.priceLabel->GetText();
    const auto coins = Caches().PlayerCache.SoftCurrency();
    Caches().PromotionsCache.UpdateCache(boost::json::object());  // simulates midnight, when the discount ends
    Touch(*pack.buy);
    EXPECT_NE(pack.priceLabel->GetText(), halfPrice);
    EXPECT_EQ(Caches().PlayerCache.SoftCurrency(), coins)
        << "the player touched the button when it showed another price";
    Pass(1);
    Touch(*pack.buy);
    EXPECT_LT(Caches().PlayerCache.SoftCurrency(), coins);
}

TEST_F(OfferTest, CoinOfferAppearsOnceAndExpires) {
    Come(0);
    CloseNews();
    Metagame::OneTimeOfferCache& offers = Caches().OneTimeOfferCache;
    const auto offer = [&](const std::string& id) {
        offers.AddOneTimeOffer("Tour1", {.Id = id, .SoftCurrencyReward = 60, .HardCurrencyCost = 3});
        Screens().services.hubRequests.RequestPresentDoubleOfferLoss();
        constexpr UIMainHubTrigger Triggers[] = {UIMainHubTrigger::DoubleLossOffers};
        EXPECT_TRUE(Screens().services.hubRequests.PresentAny(Triggers));
        EXPECT_FALSE(Screens().services.hubRequests.PresentAny(Triggers)) << "the offer must be shown only once";
        Pass(1);
    };
    offer("late");
    Look("offer-coins");
    EXPECT_TRUE(Sees("DoubleLossOfferView")) << See();
    offers.ResetOffer();  // simulates the end of the offer
    Pass(1);
    EXPECT_FALSE(Sees("DoubleLossOfferView")) << "the popup must close when the offer expires";
}

// The player has too few gems for the offer and goes to the shop. The offer must open again when the player returns to
// the hub.
TEST_F(OfferTest, CoinOfferReopensAfterAVisitToTheShop) {
    Come(0);
    CloseNews();
    Caches().OneTimeOfferCache.AddOneTimeOffer(
        "Tour1",
        {.Id = "again", .SoftCurrencyReward = 60, .HardCurrencyCost = Caches().PlayerCache.HardCurrency() + 1});
    Hub().Presenter().PresentDoubleLossOffer();
    const auto visitShop = [this] {
        Hub().Presenter().GoToShopInitial();
        Pass(1);
        Hub().Presenter().GotoMainHubView();
        Pass(1);
    };
    Pass(1);
    Touch(*Shown<UIOfferView>().go);
    Pass(1);
    Touch(*Shown<UIGemsPromotionView>().goShop);
    Pass(1);
    EXPECT_TRUE(Sees("ShopView") && !Sees("DoubleLossOfferView")) << See();
    visitShop();
    ASSERT_TRUE(Sees("DoubleLossOfferView")) << See();
    Touch(*Shown<UIOfferView>().close);
    Pass(1);
    visitShop();
    EXPECT_FALSE(Sees("DoubleLossOfferView")) << "an offer that the player closed must not come back";
}

TEST_F(OfferTest, OffersCanBeClosed) {
    Come(0);
    for (const std::string name : {"FirstPurchaseGem", "ComebackOffer", "InviteNewPlayer", "CumulativeRecharge",
                                   "LoginPassOffer", "PassCardVipPurchased", "LoginPass", "RatingPopup"}) {
        CloseNews();
        RequestWords nothing(Hub(), {});
        auto& popup = Screens().ByName().at(name)(nothing);
        const std::string view = popup.GetView().Object().name;
        Hub().PresentViewController(popup);
        Pass(1);
        Look("offer-" + name);
        const auto* cross = UI::FindOnScreens(engine, "close");
        ASSERT_TRUE(cross) << See();
        Touch(*cross);
        Pass(1);
        EXPECT_FALSE(Sees(view)) << See();
    }
}

TEST_F(OfferTest, PlayerIsAskedForARatingAtMostTwice) {
    Come(0);
    const auto winSoOften = [this](int wins) {
        Backend::RunScript(engine.application.dataPath / "servers",
                           "UPDATE players SET numberOfWins = " + std::to_string(wins));
        Restart();
        ASSERT_TRUE(PassUntilInHub());
        Pass(2);  // until the hub has opened its popups
        CloseNews();
    };
    const auto isDue = [this] { return Metagame::RatingManager(Screens().services).ShouldPresentRating(); };
    const auto ask = [this] {
        Screens().services.hubRequests.RequestPresentRating();
        constexpr UIMainHubTrigger Triggers[] = {UIMainHubTrigger::Rating};
        EXPECT_TRUE(Screens().services.hubRequests.PresentAny(Triggers));
        Pass(1);
    };
    winSoOften(3);
    EXPECT_FALSE(isDue());
    winSoOften(4);
    EXPECT_TRUE(isDue());
    ask();
    EXPECT_FALSE(isDue());
    Touch(*Shown<UIRatingView>().confirmButton);
    Touch(*Shown<UIRatingView>().star.at(2));
    Look("rating-1-stars");
    Touch(*Shown<UIRatingView>().confirmButton);
    Pass(1);
    Shown<UIRatingView>().contentInputField->SetText("More rain\xF0\x9F\x98\x80");
    Look("rating-2-comment");
    EXPECT_EQ(Shown<UIRatingView>().contentInputField->GetText(), "More rain");
    Touch(*Shown<UIRatingView>().submitComment);
    Pass(1);
    Look("rating-3-thanks");
    Touch(*Shown<UIRatingView>().close);
    const auto isSent = [this] { return !Preferences::Of(engine).GetString("feedback_last_save_time").empty(); };
    EXPECT_TRUE(PassUntil(isSent, 5)) << "the comment must be sent even if the player closes the popup early";
    ASSERT_TRUE(PassUntil([this] { return !Sees("RatingView"); }, 5)) << See();

    winSoOften(10);
    EXPECT_TRUE(isDue());
    ask();
    Touch(*Shown<UIRatingView>().star.at(4));
    Touch(*Shown<UIRatingView>().confirmButton);
    ASSERT_TRUE(PassUntil([this] { return !Sees("RatingView"); }, 5))
        << "the popup must close, because the player continues in the store";
    winSoOften(20);
    EXPECT_FALSE(isDue());
}

}  // namespace
}  // namespace App
