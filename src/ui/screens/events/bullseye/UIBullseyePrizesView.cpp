#include "ui/screens/events/bullseye/UIBullseyePrizesView.h"

#include "platform/stage/ui/Ui.h"
#include "scene/art/ItemAssetsManager.h"

namespace Marrowvale {

void UIBullseyeMainMenuCell::SetUp(const Metagame::BullseyeRewards& reward) {
    auto& sprites = Platform::Ui::Of(GetEngine()).sprites;
    score->SetText(std::to_string(reward.Score));
    if (reward.SoftCurrency > 0) AddPrize(sprites.Load("coin"), reward.SoftCurrency);
    if (reward.HardCurrency > 0) AddPrize(sprites.Load("gem"), reward.HardCurrency);
    int32_t cards = 0;
    for (const auto& [rarity, count] : reward.Items) cards += count;
    if (cards > 0) AddPrize(sprites.Load("cards"), cards);
    for (const auto& [item, count] : reward.FixedItems) {
        AddPrize(Metagame::ItemAssetsManager::Of(GetEngine()).GetItemSprite(item), count);
    }
    receivedIcon->SetActive(reward.HasReceived());
}

void UIBullseyeMainMenuCell::AddPrize(std::shared_ptr<const Platform::Sprite> picture, int32_t count) {
    auto& shown = prize->Create<UIBullseyeMainMenuPrize>(*prizes);
    shown.picture->SetSprite(std::move(picture));
    shown.count->SetText(std::to_string(count));
}

// The best stands above.
void UIBullseyePrizesView::SetUp(const Metagame::BullseyeCache& event) {
    const auto& modes = event.GameModes();
    if (modes.empty()) return;
    const auto& rewards = modes.front().Rewards;
    for (auto reward = rewards.rbegin(); reward != rewards.rend(); ++reward) {
        cell->Create<UIBullseyeMainMenuCell>(Object()).SetUp(*reward);
    }
}

}  // namespace Marrowvale
