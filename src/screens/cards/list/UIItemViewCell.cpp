/*
 * Fills a cell for an unlocked or a locked item, and reports taps on it to an observer. Both setup
 * methods replace the marks, the id and the click subscriptions, so a cell can change from one
 * item or state to another. Fold animates the button that belongs to an expanded cell.
 */
#include "screens/cards/list/UIItemViewCell.h"

#include <algorithm>

#include "platform/loop/Engine.h"
#include "screens/cards/widgets/CardTexts.h"
#include "screens/shop/ShopTexts.h"

namespace Marrowvale {

void UIItemViewCell::Listen(Platform::Button& button, bool isItem) {
    // The id is read when the tap happens, not when the subscription is made. Without an observer,
    // a tap does nothing.
    clicks.push_back(button.onClick.Add([this, isItem] {
        if (!observer) return;
        isItem ? observer->ItemClicked(itemId, *this) : observer->InfoClicked(itemId);
    }));
}

void UIItemViewCell::SetupUnlocked(const Item& item) {
    itemId = item.itemId;
    UICardFace& face = *Object().Get<UICardFace>();
    face.SetRarity(item.card.Rarity);
    face.SetPicture(item.card.Image);
    face.SetName(item.card.Name);
    face.SetNumber(std::to_string(item.card.Level));
    face.SetFaded(false);
    lock->SetActive(false);
    unlockedInfo->SetActive(true);
    // A number below 1 means that there is no further level. Handling it separately also avoids a
    // division by zero. Otherwise, 3 copies out of 10 fill the bar to 0.3 and show "3/10".
    const bool isAtMaximum = item.copiesForNextLevel < 1;
    progress->SetValue(
        isAtMaximum ? 1.0f : static_cast<float>(item.copiesOwned) / static_cast<float>(item.copiesForNextLevel));
    copiesLabel->SetText(isAtMaximum
                             ? SayOnCard(GetEngine(), "card_max_level_label")
                             : std::to_string(item.copiesOwned) + "/" + std::to_string(item.copiesForNextLevel));
    equippedMark->SetActive(item.isEquipped && !item.isInDeck && !item.isNew);
    newMark->SetActive(item.isNew);

    // Drop the subscriptions from the previous setup, or one tap would be reported several times.
    clicks.clear();
    // Only the equipped item's cell in the deck reports a tap as ItemClicked and uses its two
    // buttons. A tap on any other unlocked cell goes straight to InfoClicked.
    const bool isPlayedWith = item.isEquipped && item.isInDeck;
    Listen(*Object().Get<Platform::Button>(), isPlayedWith);
    if (isPlayedWith) {
        Listen(*infoButton, false);
        Listen(*upgradeButton, false);
    }
    FoldButtons();
}

void UIItemViewCell::SetupInventoryLocked(const ItemCardData& card, int32_t tourNumber) {
    // The empty id and the cleared subscriptions below leave a locked cell with nothing to report.
    itemId.clear();
    UICardFace& face = *Object().Get<UICardFace>();
    face.SetRarity(card.Rarity);
    face.SetPicture(card.Image);
    face.SetName(card.Name);
    face.SetNumber("");
    face.SetFaded(true);
    unlockedInfo->SetActive(false);
    equippedMark->SetActive(false);
    newMark->SetActive(false);
    lock->SetActive(true);
    lockLabel->SetText(SayOnCard(GetEngine(), "card_unlocks_at", {std::to_string(tourNumber)}));
    clicks.clear();
    FoldButtons();
}

void UIItemViewCell::ShowUpgradeButton(int32_t cost, bool hasEnoughSoftCurrency) {
    showsUpgradeButton = true;
    upgradeCostLabel->SetText(GroupedNumber(cost));
    upgradeCostLabel->SetColor(hasEnoughSoftCurrency ? enoughColor : missingColor);
}

void UIItemViewCell::Fold(bool isUnfolding) {
    constexpr float Seconds = 0.2f;
    isExpanded = isUnfolding;
    // Stop the running animation, so that two of them don't set the same height. The new one
    // starts from the current height, so a cell that is reversed halfway doesn't jump.
    folding.Kill();
    Platform::Transform& shown = (showsUpgradeButton ? upgradeButton : infoButton)->Object().transform;
    Platform::Transform& other = (showsUpgradeButton ? infoButton : upgradeButton)->Object().transform;
    // The button that isn't in use collapses at once, without animation.
    other.localScale.y = 0.0f;
    folding = GetEngine().tweens.To([&shown] { return shown.localScale.y; }, isUnfolding ? 1.0f : 0.0f, Seconds,
                                    [&shown](float height) { shown.localScale.y = height; });
    folding.SetObject(*this);
}

}  // namespace Marrowvale
