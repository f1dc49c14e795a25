#pragma once

#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "screens/cards/widgets/ItemCardData.h"
#include "screens/cards/widgets/UICardFace.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/Slider.h"
#include "ui/widgets/UICollectionView.h"

namespace Marrowvale {

class UIItemViewCell;

// Is notified when the player taps an item in a list, or one of the buttons below the item.
class IItemViewCellObserver {
public:
    virtual ~IItemViewCellObserver() = default;
    virtual void ItemClicked(const std::string& itemId, UIItemViewCell& cell) = 0;
    virtual void InfoClicked(const std::string& itemId) = 0;
};

// An item in a list, with the number of copies required for its next level. UnfoldButtons() reveals a button below the
// item, which either upgrades the item or shows information about it.
class UIItemViewCell final : public UICollectionViewCell {
public:
    struct Item {
        std::string itemId;
        ItemCardData card;
        int32_t copiesOwned = 0, copiesForNextLevel = 0;  // copiesForNextLevel is below 1 at the highest level
        bool isEquipped = false, isInDeck = false, isNew = false;
    };

    void SetObserver(IItemViewCellObserver& value) { observer = &value; }
    void SetupUnlocked(const Item& item);
    void SetupInventoryLocked(const ItemCardData& card, int32_t tourNumber);

    void ShowUpgradeButton(int32_t cost, bool hasEnoughSoftCurrency);
    void HideUpgradeButton() { showsUpgradeButton = false; }
    void UnfoldButtons() { Fold(true); }
    void FoldButtons() { Fold(false); }
    bool IsExpanded() const { return isExpanded; }

    void OnDestroyed() override { folding.Kill(); }

    FIELDS(progress, copiesLabel, unlockedInfo, lock, lockLabel, equippedMark, newMark, infoButton, upgradeButton,
           upgradeCostLabel, enoughColor, missingColor)

private:
    void Listen(Platform::Button& button, bool isItem);
    void Fold(bool isUnfolding);

    Platform::Ref<Platform::Slider> progress;
    Platform::Ref<Platform::Text> copiesLabel, lockLabel, upgradeCostLabel;
    Platform::Ref<Platform::SceneObject> unlockedInfo, lock, equippedMark, newMark;
    Platform::Ref<Platform::Button> infoButton, upgradeButton;
    Platform::Color enoughColor = Platform::Color::White, missingColor{1.0f, 0.6f, 0.6f};

    IItemViewCellObserver* observer = nullptr;
    std::string itemId;
    bool showsUpgradeButton = false, isExpanded = false;
    Platform::Tween folding;
    std::vector<Platform::Subscription> clicks;
};

}  // namespace Marrowvale
