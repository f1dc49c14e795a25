#include "scene/art/PassRewards.h"

#include "platform/loop/Engine.h"
#include "scene/art/ItemAssetsManager.h"

namespace UIPassRewardsUtils {

namespace {

std::string Times(int32_t count) { return "x" + std::to_string(count); }

// Shows a reward in a cell. If the reward has several kinds of content, such as gems and cards, only the first kind is
// shown. Of several cards, only the last one is shown.
void Show(const Art& art, const Metagame::PackRewardInfo& reward, UILoginPassCellView& cell) {
    const auto& items = Metagame::ItemAssetsManager::Of(cell.GetEngine());
    if (reward.HasHardCurrency()) {
        cell.SetUp(art.texts.GetLocalizedString("prize_gems"), Times(reward.HardCurrency), art.gems);
    } else if (reward.HasSoftCurrency()) {
        cell.SetUp(art.texts.GetLocalizedString("ranking_column_coins"), Times(reward.SoftCurrency), art.coins);
    } else if (reward.HasItems()) {
        const auto& [id, quantity] = *std::prev(reward.Items.end());
        cell.SetUp(items.GetItemName(id), Times(quantity), items.GetItemSprite(id));
        cell.ShowItemIcon(true);
    } else if (reward.HasSkins()) {
        const Metagame::SkinConfigInfo& skin = art.skins.GetSkinConfig(reward.SkinReward());
        const std::string character = items.GetItemName(skin.EquippableItemId);
        cell.SetUp(art.texts.GetName(skin.SkinLocalizationKey, {character}), Times(1),
                   items.GetCharacterSpriteBySkin(skin.EquippableItemId, reward.SkinReward(),
                                                  Metagame::ItemAssetsManager::CharacterPose::Bust));
    } else {
        cell.SetUp("", "0", nullptr);
    }
}

}  // namespace

void SetUpRewards(const Art& art, const std::vector<Metagame::PackRewardInfo>& rewards,
                  const Platform::ViewTemplate& cell, Platform::SceneObject& holder, size_t childLimit) {
    for (const Metagame::PackRewardInfo& reward : rewards) {
        if (holder.Children().size() >= childLimit) return;
        auto& view = cell.Create<UILoginPassCellView>(holder);
        view.Object().SetActive(true);
        Show(art, reward, view);
    }
}

}  // namespace UIPassRewardsUtils
