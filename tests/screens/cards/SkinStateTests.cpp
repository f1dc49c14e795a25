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
        {"its pass has gone", {.passCard = PassCard{3, 2, true}}, Expired, Expired},
        {"its pass comes", {.passCard = PassCard{1, 2, true}}, ComingSoon, ComingSoon},
        {"its pass runs", {.passCard = PassCard{2, 2, true}}, BuyableByPassCard, LockedByPassCard},
        {"its pass is off", {.passCard = PassCard{2, 2, false}}, Expired, Expired},
        {"its promotion comes", promoted(PromotionSkinState::ComingSoon), ComingSoon, ComingSoon},
        {"its promotion runs", promoted(PromotionSkinState::Active), BuyableByRecharge, LockedByRecharge},
        {"its promotion has gone", promoted(PromotionSkinState::Expired), Expired, Expired},
        {"it was there once", {.hasDates = true, .isExpired = true}, Expired, Expired},
        {"it comes some day", {.hasDates = true, .isComingSoon = true}, ComingSoon, ComingSoon},
        {"it is there now", {.hasDates = true}, ComingSoon, LockedByOffer},
        {"nobody knows", {}, ComingSoon, Locked},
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
