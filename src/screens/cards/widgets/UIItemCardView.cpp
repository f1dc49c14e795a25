#include "screens/cards/widgets/UIItemCardView.h"

#include "platform/loop/Engine.h"
#include "screens/cards/widgets/CardTexts.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

void UIItemCardView::Show(const ItemCardData& card, State state) {
    UICardFace& face = Face();
    rarity = card.Rarity;
    face.SetRarity(rarity);
    face.SetPicture(card.Image);
    face.SetName(card.Name);
    face.SetNumber(std::to_string(card.Level));
    face.SetFaded(state.isLocked);
    lock.Show(Object(), state.isLocked);
    newTag.Show(Object(), state.isNew);
    freeGiftTag.Show(Object(), false);
    equippedTag.Show(Object(), state.isEquipped);
    selection.Show(Object(), false);
    rarityTag.Show(Object(), state.showsRarity && !state.isLocked && !IsCharacter());
    if (rarityTag.IsShown()) ShowRarity(*rarityTag.Made());
    CardDeactivateBadge();
    DeactivePromotionBadge();
    isReadyToUpgrade = state.isUpgradeAvailable && !card.IsMaxLevel;
    ShowUpgradeTag();
    levelUp.Kill();
    clicks = {};
    Object().Get<Platform::Button>()->SetEnabled(false);
}

void UIItemCardView::ShowRarity(Platform::SceneObject& tag) const {
    static constexpr std::pair<const char*, const char*> Looks[] = {{"CardRarity.common", "rarity_common_name"},
                                                                    {"CardRarity.rare", "rarity_rare_name"},
                                                                    {"CardRarity.epic", "rarity_epic_name"}};
    const auto index = static_cast<size_t>(rarity);
    const auto& [style, key] = Looks[index < std::size(Looks) ? index : 0];
    UI::Framework::Of(GetEngine()).Views().Repaint(tag, style);
    tag.GetInChildren<Platform::Text>()->SetText(SayOnCard(GetEngine(), key));
}

void UIItemCardView::SetupDeckInternalCard(const ItemCardData& card, bool isNew, bool isEquipped,
                                           bool isUpgradeAvailable) {
    Show(card, {.isNew = isNew, .showsRarity = true, .isUpgradeAvailable = isUpgradeAvailable});
    UpdateEquippedState(isEquipped);
}

void UIItemCardView::SetupDeckInternalLockedCard(const ItemCardData& card, int32_t arenaToWaitFor) {
    Show(card, {.isLocked = true});
    Face().SetNumber("");
    ShowGetWayWhileNotOwned(SayWhereToGet(GetEngine(), arenaToWaitFor));
}

void UIItemCardView::SetupDeckPopupCard(const ItemCardData& card, bool isNew, bool isEquipped, bool isLocked) {
    Show(card, {.isNew = isNew, .isEquipped = isEquipped, .isLocked = isLocked, .showsRarity = true});
}

void UIItemCardView::SetupUpgradeCard(const ItemCardData& card) {
    Show(card, {.showsRarity = true});
    levelUp = GetEngine().tweens.Wait(DelayedTimer,
                                      [this, level = card.Level + 1] { Face().SetNumber(std::to_string(level)); });
}

void UIItemCardView::SetupClickCallback(std::function<void()> callback) {
    auto& button = *Object().Get<Platform::Button>();
    button.SetEnabled(true);
    clicks = button.onClick.Add(std::move(callback));
}

void UIItemCardView::UpdateEquippedState(bool isEquipped) {
    equippedTag.Show(Object(), isEquipped);
    selection.Show(Object(), isEquipped);
    if (isEquipped && selection.Made()) selection.Made()->SetSiblingIndex(0);  // draw the selection behind the card
}

void UIItemCardView::ShowGetWayWhileNotOwned(const std::string& message) {
    lock.Show(Object(), true);
    if (lock.Made()) lock.Made()->GetInChildren<Platform::Text>()->SetText(message);
}

void UIItemCardView::CardActivateBadge(const std::string& text, UILineupViewCardBadge::BadgeType type) {
    badge.Show(Object(), true);
    badge.Made()->Get<UILineupViewCardBadge>()->ActivateBadge(text, type);
}

void UIItemCardView::ActivePromotionBadge(const std::string& text) {
    promotionBadge.Show(Object(), true);
    if (promotionBadge.Made()) promotionBadge.Made()->GetInChildren<Platform::Text>()->SetText(text);
}

void UIItemCardView::ShowUpgradeTag() {
    upgradeTag.Show(Object(), isReadyToUpgrade);
    if (!upgradeTag.Made()) return;
    auto& tag = *upgradeTag.Made()->Get<UIUpgradeTagView>();
    if (isReadyToUpgrade && playsUpgradeAnimation) {
        tag.StartUpgradeAnimation();
    } else {
        tag.StopUpgradeAnimation();
    }
}

void UIItemCardView::OnEnabled() {
    UiBehaviour::OnEnabled();
    if (isReadyToUpgrade) ShowUpgradeTag();
}

}  // namespace Marrowvale
