#include <gtest/gtest.h>

#include "screens/cards/skins/SkinStates.h"

namespace Marrowvale {
namespace {

using PassCard = SkinOffer::PassCard;

TEST(SkinStateTest, FirstMatchingOfferDeterminesTheState) {
    struct Case {
        const char* name;
        SkinOffer offer;
        SkinsCellState withCharacter, without;
    };
    using enum SkinsCellState;
    const auto promoted = [](PromotionSkinState state) { return SkinOffer{.promotion = state, .hasDates = true}; };
    const Case cases[] = {
        {"sold, and in the pass", {.hasPack = true, .passCard = PassCard{1, 1, true}}, Buyable, Locked},
        {"its pass is over", {.passCard = PassCard{3, 2, true}}, Expired, Expired},
        {"its pass will start", {.passCard = PassCard{1, 2, true}}, ComingSoon, ComingSoon},
        {"its pass is running", {.passCard = PassCard{2, 2, true}}, BuyableByPassCard, LockedByPassCard},
        {"its pass is disabled", {.passCard = PassCard{2, 2, false}}, Expired, Expired},
        {"its promotion will start", promoted(PromotionSkinState::ComingSoon), ComingSoon, ComingSoon},
        {"its promotion is running", promoted(PromotionSkinState::Active), BuyableByRecharge, LockedByRecharge},
        {"its promotion is over", promoted(PromotionSkinState::Expired), Expired, Expired},
        {"it has expired", {.hasDates = true, .isExpired = true}, Expired, Expired},
        {"it will be available later", {.hasDates = true, .isComingSoon = true}, ComingSoon, ComingSoon},
        {"it is available now", {.hasDates = true}, ComingSoon, LockedByOffer},
        {"no offer is known", {}, ComingSoon, Locked},
    };
    for (const Case& each : cases) {
        SkinOffer offer = each.offer;
        EXPECT_EQ(offer.State(), each.without) << each.name;
        offer.hasCharacter = true;
        EXPECT_EQ(offer.State(), each.withCharacter) << each.name;
    }
}

}  // namespace
}  // namespace Marrowvale
