#include "screens/cards/UIMatchmakingConsumableCardView.h"
#include "screens/cards/widgets/UIMatchingAttribute.h"
#include "stage/Stage.h"
#include "tests/metagame/caches/CachesTest.h"
#include "ui/views/Framework.h"

namespace Marrowvale {
namespace {

// Returns the key instead of each text, and records the arguments with which the text was requested.
struct NotedTexts : Localization {
    std::string GetLocalizedString(const std::string& key,
                                   const std::vector<std::string>& arguments = {}) const override {
        asked[key] = arguments;
        return key;
    }
    mutable std::map<std::string, std::vector<std::string>> asked;
};

class StringCardTest : public Metagame::CachesTest {
protected:
    StringCardTest() {
        Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None});
        auto& views = UI::Framework::Of(engine).Views();
        views.types.Add<UIMatchmakingConsumableCardView, UIMatchingAttribute>();
        card = views.Get("StringCard").Create(engine.scenes.Create("Canvas")).Get<UIMatchmakingConsumableCardView>();
    }

    Platform::Engine engine;
    NotedTexts said;
    UIMatchmakingConsumableCardView* card;
};

// If the player has run out of a racket string, its card offers a pack. The pack's price must include current
// promotions.
TEST_F(StringCardTest, PackPriceIncludesPromotions) {
    UIMatchmakingConsumableCardView::ViewData data{
        .ItemId = "string-spring", .BuyPrice = 25, .BuyQuantity = 3, .HasPack = true};
    auto& promotions = caches->PromotionsCache;
    card->Setup(data, promotions, said);
    EXPECT_EQ(card->Action(), UIMatchmakingConsumableCardView::CardClickAction::Buy);
    EXPECT_EQ(card->actionLabel->GetText(), "+3");
    EXPECT_EQ(card->priceLabel->GetText(), "25");
    EXPECT_FALSE(card->discountBadge->IsActive());

    boost::json::value running = ShippedConfigs::Read("Promotions", clock.ToDateTime());
    running.at("shopDiscountPromotions").at(0).as_object()["discount"] = 0.7;
    promotions.UpdateCache(running);
    card->Setup(data, promotions, said);
    EXPECT_EQ(card->priceLabel->GetText(), "18");
    EXPECT_TRUE(card->discountBadge->IsActive());
    EXPECT_EQ(said.asked["arena_pack_value_number"], std::vector<std::string>{"-30"});
}

}  // namespace
}  // namespace Marrowvale
