#include "screens/events/tournaments/UITournamentPrizeScrollView.h"

#include "model/text/MetagameUtil.h"
#include "scene/art/ItemAssetsManager.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

void UITournamentPrizeCellItem::SetAmount(int32_t count) {
    amount->SetText(Metagame::MetagameUtil::FormatBigNumber(count));
    // Hide only the contents, so that the item keeps its space in the row.
    for (const auto& part : Object().Children()) part->SetActive(count > 0);
}

void UITournamentPrizeViewCell::Setup(const Metagame::TournamentRewardInfo& reward) {
    constexpr const char* Medals[] = {"first", "second", "third"};
    constexpr const char* Styles[] = {"Standing.first", "Standing.second", "Standing.third", "Standing"};
    auto& ui = Platform::Ui::Of(GetEngine());
    const bool hasMedal = reward.Rank >= 1 && reward.Rank <= 3;
    ui.views.Repaint(Object(), Styles[hasMedal ? reward.Rank - 1 : 3]);
    medal->Object().SetActive(hasMedal);
    place->Object().SetActive(!hasMedal);
    if (hasMedal) medal->SetSprite(ui.sprites.Load(Medals[reward.Rank - 1]));
    place->SetText(std::to_string(reward.Rank));
    gems->SetAmount(reward.HardCurrency);
    coins->SetAmount(reward.SoftCurrency);
    for (const auto& old : fixedItems->Children()) {
        old->SetActive(false);
        old->Destroy();
    }
    for (const auto& [id, count] : reward.FixedItems) {
        auto& item = fixedItem->Create<UITournamentPrizeCellItem>(*fixedItems);
        item.icon->SetSprite(Metagame::ItemAssetsManager::Of(GetEngine()).GetItemSprite(id));
        item.SetAmount(count);
    }
}

void UITournamentPrizeViewCell::OnClicked(std::function<void()> callback) {
    clicks = Object().Get<Platform::Button>()->onClick.Add(std::move(callback));
}

void UITournamentPrizeScrollView::OnCreated() {
    auto& list = *Object().Get<Platform::RowList>();
    list.SetSpacing(20.0f);
    list.SetPadding({.left = 0, .right = 0, .top = 20, .bottom = foot});
    list.SetSource(*this);
}

void UITournamentPrizeScrollView::SetRewards(std::vector<Metagame::TournamentRewardInfo> newRewards) {
    rewards = std::move(newRewards);
    Object().Get<Platform::RowList>()->Reload();
}

Platform::SceneObject& UITournamentPrizeScrollView::RowView(Platform::RowList& list, int index) {
    Platform::SceneObject& view = list.Take(*row);
    const Metagame::TournamentRewardInfo& reward = rewards.at(static_cast<size_t>(index));
    auto& cell = *view.Get<UITournamentPrizeViewCell>();
    cell.Setup(reward);
    cell.OnClicked([this, reward] {
        if (cellClicked) cellClicked(reward);
    });
    return view;
}

}  // namespace Marrowvale
