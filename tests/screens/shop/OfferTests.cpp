/*
 * Checks three calculations behind the shop screens with plain numbers and without creating a
 * view: the advantage of an offer, the page on which a swipe ends, and the progress along a track
 * of spending steps.
 */
#include <gmock/gmock.h>

#include "screens/shop/offers/UIDoubleLossOfferViewController.h"
#include "screens/shop/promotions/PromotionPages.h"
#include "screens/shop/recharge/RechargeTrack.h"

namespace Marrowvale {
namespace {

TEST(OfferTest, CalculatesTheAdvantageInPercent) {
    EXPECT_EQ(UIDoubleLossOfferViewController::Advantage(300, 150), 100);
    // The gain is relative to the second number: (200 - 150) / 150 is 33.3 percent, which becomes
    // 33. A second number of 0 gives 0 instead of a division by zero.
    EXPECT_EQ(UIDoubleLossOfferViewController::Advantage(200, 150), 33);
    EXPECT_EQ(UIDoubleLossOfferViewController::Advantage(81, 45), 80);
    EXPECT_EQ(UIDoubleLossOfferViewController::Advantage(200, 0), 0);
}

TEST(PromotionPagesTest, TurnOnlyAfterALongEnoughSwipe) {
    // The place is measured in pages. From page 1, a swipe to 1.14 falls back and one to 1.2 turns
    // the page.
    const auto release = [](int shown, float place) {
        PromotionPages pages{.count = 3, .shown = shown};
        pages.Release(place);
        return pages.shown;
    };
    EXPECT_EQ(release(1, 1.14f), 1);
    EXPECT_EQ(release(1, 1.2f), 2);
    EXPECT_EQ(release(1, 0.8f), 0);
    EXPECT_EQ(release(2, 2.15f), 2) << "there is no page after the last one";
    EXPECT_FLOAT_EQ((PromotionPages{.count = 3, .shown = 0}.Limit(-1.0f)), -0.15f);
}

TEST(RechargeTrackTest, ShowsTheProgressToTheNextStep) {
    std::vector<Metagame::RechargeStepData> steps(3);
    steps[0].Target = 5.0f;
    steps[1].Target = 15.0f;
    steps[2].Target = 40.0f;
    steps[1].Reward.Skins = {"skin"};
    const auto spend = [&steps](float spent, float claimed = 0.0f) {
        // Treats each target up to the claimed amount as already claimed.
        return RechargeTrack::Of(steps, spent, [claimed](float target) { return target <= claimed; });
    };
    EXPECT_FLOAT_EQ(spend(0.0f).Progress(), 0.0f);
    EXPECT_FLOAT_EQ(spend(0.0f).Missing(), 5.0f);
    // Progress counts from the previous target: (10 - 5) / (15 - 5) = 0.5.
    EXPECT_FLOAT_EQ(spend(10.0f).Progress(), 0.5f);
    EXPECT_FLOAT_EQ(spend(15.0f).Missing(), 25.0f);
    EXPECT_FLOAT_EQ(spend(99.0f).Progress(), 1.0f);
    EXPECT_FLOAT_EQ(spend(99.0f).Missing(), 0.0f);

    EXPECT_FALSE(spend(14.0f).steps[1].CanClaim());
    EXPECT_TRUE(spend(15.0f).steps[1].CanClaim());
    EXPECT_FALSE(spend(15.0f, 15.0f).steps[1].CanClaim());
    // The steps at 5 and 15 are reached and the first is claimed, so index 1 is the one still to
    // collect.
    EXPECT_EQ(spend(20.0f, 5.0f).StepToScrollTo(false), 1u);
    EXPECT_EQ(spend(20.0f, 15.0f).StepToScrollTo(false), 0u);
    EXPECT_EQ(spend(0.0f).StepToScrollTo(true), 1u);
    EXPECT_TRUE(RechargeTrack::Of({}, 3.0f, {}).steps.empty());
}

}  // namespace
}  // namespace Marrowvale
