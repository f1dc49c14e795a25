#include "screens/people/inbox/UIRewardViewController.h"

#include "scene/art/ItemAssetsManager.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

UIRewardViewController::UIRewardViewController(UIRewardView& view, const RewardRequest& request)
    : PopupViewController(view) {
    auto& sprites = Platform::Ui::Of(GetEngine()).sprites;
    for (const Metagame::PackRewardInfo& reward : request.rewards) {
        if (reward.HasHardCurrency()) Add(sprites.Load("gem"), reward.HardCurrency);
        if (reward.HasSoftCurrency()) Add(sprites.Load("coin"), reward.SoftCurrency);
        for (const auto& [itemId, quantity] : reward.Items) {
            Add(Metagame::ItemAssetsManager::Of(GetEngine()).GetItemSprite(itemId), quantity);
        }
    }
    Subscribe(view.close->onClick, [this, onClose = request.onClose] { Leave(onClose); });
}

void UIRewardViewController::Add(std::shared_ptr<const Platform::Sprite> icon, int32_t quantity) {
    if (shown++ >= ChildCountLimit) return;
    TView().item->Create<UIRewardCellView>(*TView().itemsHolder).Show(std::move(icon), quantity);
}

}  // namespace Marrowvale
