#include <gmock/gmock.h>

#include "model/cards/attributes/UIUpgradeAttributeData.h"
#include "screens/cards/list/UIItemListView.h"
#include "screens/cards/list/UIItemViewCell.h"
#include "screens/cards/widgets/CardWidgets.h"
#include "screens/cards/widgets/UIConsumableCardView.h"
#include "screens/cards/widgets/UIItemCardView.h"
#include "screens/cards/widgets/UIUpgradeableAttributeView.h"
#include "tests/ui/ScriptedPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/Framework.h"

namespace Marrowvale {
namespace {

using Metagame::AttributeIdentifierType;
using Metagame::ItemRarity;
using Metagame::UIItemAttributeData;

class CardWidgetTest : public testing::Test {
protected:
    CardWidgetTest() {
        AddCardWidgets(Views().types);
        canvas.Add<UI::CanvasView>();
    }

    Platform::Views& Views() { return UI::Framework::Of(player.engine).Views(); }
    template <class T>
    T& Make(const char* name) {
        return Views().Get(name).Create<T>(canvas);
    }
    std::string See() { return player.See(); }

    ScriptedPlayer player;
    Platform::SceneObject& canvas = Views().Get("Canvas").Create(player.engine.scenes.Active());
    Localization texts;
};

// Lists reuse the widgets of their cards for other items, so nothing of the former item may remain visible.
TEST_F(CardWidgetTest, ReusedCardShowsNothingOfItsFormerItem) {
    auto& card = Make<UIItemCardView>("ItemCard");
    int taps = 0;
    card.SetupDeckInternalCard({.Rarity = ItemRarity::Epic, .Name = "Feather", .Level = 3}, true, true, true);
    card.CardActivateBadge("7", UILineupViewCardBadge::BadgeType::NewCard);
    card.SetupClickCallback([&] { ++taps; });
    EXPECT_THAT(See(), testing::AllOf(testing::HasSubstr("NEW"), testing::HasSubstr("ON"), testing::HasSubstr("7")));
    player.Tap("Feather");
    EXPECT_EQ(taps, 1);

    card.SetupDeckInternalLockedCard({.Rarity = ItemRarity::Rare, .Name = "Cannon", .Level = 1}, 5);
    card.ShowGetWayWhileNotOwned("Tour 5");
    EXPECT_THAT(See(), testing::AllOf(testing::HasSubstr("Tour 5"), testing::Not(testing::HasSubstr("NEW")),
                                      testing::Not(testing::HasSubstr("7"))));
    player.Tap("Cannon");
    EXPECT_EQ(taps, 1);

    card.SetupDeckHomeCard({.Name = "Club", .Level = 2});
    EXPECT_THAT(See(), testing::Not(testing::HasSubstr("Tour 5")));
}

TEST_F(CardWidgetTest, UpgradedCardShowsItsNextLevel) {
    auto& card = Make<UIItemCardView>("ItemCard");
    card.SetupUpgradeCard({.Name = "Feather", .Level = 9});
    EXPECT_THAT(See(), testing::HasSubstr("9"));
    EXPECT_THAT(player.See(1.0), testing::HasSubstr("10"));
    card.SetupUpgradeCard({.Name = "Feather", .Level = 3});
    card.AnimationUpgradeSkip();
    EXPECT_THAT(See(), testing::HasSubstr("4"));
}

TEST_F(CardWidgetTest, StringCardShowsTheNumberOfCopies) {
    auto& card = Make<UIConsumableCardView>("ConsumableCard");
    const auto shown = [&](int32_t quantity, bool isConsumable) {
        card.SetupDeckInternalCard({.Name = "Spring", .Quantity = quantity, .IsConsumable = isConsumable}, true);
        return See();
    };
    EXPECT_THAT(shown(1200, true), testing::HasSubstr("x1,200"));
    EXPECT_THAT(shown(0, true), testing::HasSubstr("x0"));
    EXPECT_THAT(shown(3, false), testing::HasSubstr("∞"));
    EXPECT_THAT(shown(0, false), testing::HasSubstr("x0"));
}

TEST_F(CardWidgetTest, StrengthRowShowsTheGainOfAnUpgrade) {
    const auto serve = [&](float value) {
        return UIItemAttributeData(Metagame::DisplayerOf<Metagame::UIIntegerDisplayFormatter>(),
                                   AttributeIdentifierType::Serve, value, 100.0f, true, texts);
    };
    auto& row = Make<UIUpgradeableAttributeView>("StrengthGain");
    row.SetupAttributeWithComparison(serve(71.9f), serve(74.1f), serve(90.0f));
    EXPECT_THAT(See(), testing::AllOf(testing::HasSubstr("71"), testing::HasSubstr("+3")));
    row.SetMaxStatsVisible(true);
    EXPECT_THAT(See(), testing::AllOf(testing::HasSubstr("90"), testing::Not(testing::HasSubstr("+"))));
    row.SetMaxStatsVisible(false);
    row.SetupAttributeWithComparison(serve(71.0f), serve(71.9f), serve(90.0f));
    EXPECT_THAT(See(), testing::AllOf(testing::HasSubstr("71"), testing::Not(testing::HasSubstr("+"))));
}

TEST(UpgradeAttributeData, ShowsTheDifferenceBetweenRoundedValues) {
    const auto& whole = Metagame::DisplayerOf<Metagame::UIIntegerDisplayFormatter>();
    const Metagame::UIUpgradeAttributeData serve(whole, AttributeIdentifierType::Serve, "Serve", 1.49f, 1.72f, 2.0f,
                                                 10);
    EXPECT_EQ(serve.GetStartDisplayValue() + " " + serve.GetEndDisplayValue(), "14 17");
    EXPECT_EQ(serve.GetDifferenceDisplayValue(), "3");
    EXPECT_EQ(serve.GetIncrement(), 2) << "the increment is based on the exact values";
    for (const auto& [value, shown] : {std::pair(0.5f, 2.0f), {0.7f, 4.0f}, {-0.5f, -2.0f}})
        EXPECT_EQ(Metagame::UIUpgradeDeltaAttributeData(whole, value, 1.0f, 5).UpgradeValue(), shown) << value;
}

struct NotedTaps : IItemViewCellObserver {
    void ItemClicked(const std::string& itemId, UIItemViewCell&) override { heard += "item " + itemId + " "; }
    void InfoClicked(const std::string& itemId) override { heard += "info " + itemId + " "; }
    std::string heard;
};

TEST_F(CardWidgetTest, ItemListReportsTheTappedItem) {
    auto& list = Make<UIItemListView>("ItemListView");
    NotedTaps taps;
    const auto show = [&](UICollectionView& view, int index) -> UICollectionViewCell& {
        auto& cell = static_cast<UIItemViewCell&>(view.GetCellView(Views().Get("ItemViewCell")));
        cell.SetObserver(taps);
        if (index == 2) {
            cell.SetupInventoryLocked({.Name = "Crown"}, 7);
        } else {
            cell.SetupUnlocked({.itemId = std::to_string(index),
                                .card = {.Name = index == 0 ? "Club" : "Cannon"},
                                .copiesOwned = 3,
                                .copiesForNextLevel = index * 4,
                                .isEquipped = index == 1,
                                .isInDeck = index == 1});
        }
        return cell;
    };
    player.See();
    list.Setup("Rackets", 2, 3, show);
    EXPECT_THAT(See(), testing::AllOf(testing::HasSubstr("RACKETS"), testing::HasSubstr("2/3"),
                                      testing::HasSubstr("3/4"), testing::HasSubstr("card_max_level_label")));
    for (const char* name : {"Club", "Cannon", "Crown"}) player.Tap(name);
    EXPECT_EQ(taps.heard, "info 0 item 1 ");
}

}  // namespace
}  // namespace Marrowvale
