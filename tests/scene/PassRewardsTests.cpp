#include "scene/art/PassRewards.h"

#include <gmock/gmock.h>

#include "tests/stage/ui/ViewsFixture.h"

using Metagame::PackRewardInfo;
using testing::ElementsAre;

namespace {

class PassRewardsTest : public Platform::ViewsFixture {};

TEST_F(PassRewardsTest, ShowsOneCellPerRewardUpToTheLimit) {
    ui.views.types.Add<UILoginPassCellView>();
    const auto& cell = Template("Cell",
                                "Box hidden\n  + UILoginPassCellView\n  Text #name\n  Text #number\n"
                                "  Picture #itemIcon hidden");
    const Marrowvale::Localization texts;
    const Metagame::SkinConfigInfoCollection skins;
    const auto gems = std::make_shared<const Platform::Sprite>(), coins = std::make_shared<const Platform::Sprite>();
    const std::vector<PackRewardInfo> rewards = {{.HardCurrency = 5, .SoftCurrency = 100},
                                                 {.SoftCurrency = 100},
                                                 {.Items = {{"racket-club", 2}, {"string-spring", 3}}},
                                                 {.Skins = {"skin-alma-night"}},
                                                 {},
                                                 {.HardCurrency = 1}};
    Platform::SceneObject& holder = root.Object().CreateChild("holder");
    holder.Add<Platform::RectTransform>();
    UIPassRewardsUtils::SetUpRewards({texts, skins, gems, coins}, rewards, cell, holder, 5);

    std::vector<std::string> seen;
    std::vector<std::shared_ptr<const Platform::Sprite>> icons;
    for (const auto& child : holder.Children()) {
        const auto* view = child->Get<UILoginPassCellView>();
        EXPECT_TRUE(child->IsActive());
        seen.push_back(view->number->GetText() + " " + view->name->GetText());
        icons.push_back(view->itemIcon->GetSprite());
    }
    EXPECT_THAT(seen, ElementsAre("x5 prize_gems", "x100 ranking_column_coins", "x3 item_string_spring_name",
                                  testing::StartsWith("x1 "), "0 "));
    EXPECT_EQ(icons[0], gems);
    EXPECT_EQ(icons[1], coins);
    EXPECT_FALSE(icons[4]);
}

}  // namespace
