#include "screens/cards/popup/UIUpgradeCardViewController.h"

#include "screens/cards/widgets/CardTexts.h"
#include "screens/cards/widgets/UIUpgradeButtonView.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

UIUpgradeCardViewController::UIUpgradeCardViewController(UIUpgradeCardView& view) : PopupViewController(view) {
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.upgradeButton->onClick, [this] { Press(callbacks.onUpgrade); });
    // At the highest level, this button replaces the upgrade button. It calls onUpgrade, too, which then only shows a
    // message that no further upgrade is possible.
    Subscribe(view.maxLevelButton->onClick, [this] { Press(callbacks.onUpgrade); });
    Subscribe(view.equipButton->onClick, [this] { Press(callbacks.onEquip); });
    Subscribe(view.compareButton->onClick, [this] { Press(callbacks.onCompare); });
    Subscribe(view.leftButton->onClick, [this] { Press(callbacks.onLeft); });
    Subscribe(view.rightButton->onClick, [this] { Press(callbacks.onRight); });
    Subscribe(view.infoButton->onClick, [this] { ShowInfo(); });
    Subscribe(view.holdButton->onHeld, [this](bool held) { ShowMaximum(held); });
}

void UIUpgradeCardViewController::Press(const std::function<void()>& action) {
    if (const auto now = action; now && IsReady()) now();
}

void UIUpgradeCardViewController::Back() {
    Leave([onClose = callbacks.onClose] {
        if (onClose) onClose();
    });
}

void UIUpgradeCardViewController::ShowCard(int32_t maxLevel, const ItemCardData& card) {
    static constexpr const char* Rays[] = {"CardRays.common", "CardRays.rare", "CardRays.epic", "CardRays.unique"};
    UI::Framework::Of(GetEngine())
        .Views()
        .Repaint(*TView().rays, Rays[std::min(static_cast<size_t>(card.Rarity), std::size(Rays) - 1)]);
    isMaxLevel = card.IsMaxLevel;
    TView().holdLabel->SetText(SayOnCard(GetEngine(), "hold_for_level", {std::to_string(maxLevel)}));
    TView().holdButton->Object().SetActive(!isMaxLevel);
}

void UIUpgradeCardViewController::SetupCard(const CardPopupData& data) {
    UIUpgradeCardView& view = TView();
    ShowCard(data.maxLevel, data.card);
    view.card->SetupDeckPopupCard(data.card, data.isNew, false, !data.wayToGet.empty());
    if (!data.wayToGet.empty()) view.card->ShowGetWayWhileNotOwned(data.wayToGet);
    isOwned = data.isOwned;
    view.upgradeButton->Object().SetActive(!isMaxLevel);
    view.upgradeButton->SetInteractable(isOwned);
    view.equipButton->SetInteractable(isOwned);
    view.maxLevelButton->Object().SetActive(isMaxLevel);
    view.leftButton->Object().SetActive(data.hasNeighbours);
    view.rightButton->Object().SetActive(data.hasNeighbours);
    view.leftButton->SetInteractable(data.leadsLeft);
    view.rightButton->SetInteractable(data.leadsRight);
    view.copies->SetActive(isOwned && !isMaxLevel && data.copiesForUpgrade > 0);
    if (data.copiesForUpgrade > 0)
        view.copiesBar->SetValue(static_cast<float>(data.copiesOwned) / static_cast<float>(data.copiesForUpgrade));
    view.copiesLabel->SetText(std::to_string(data.copiesOwned) + " / " + std::to_string(data.copiesForUpgrade));
    view.upgradeButton->Object().Get<UIUpgradeButtonView>()->Setup(data.upgrade);
    UpdateEquippedState(data.isEquipped);
}

void UIUpgradeCardViewController::SetupInfoOnlyCard(const ItemCardData& card, int32_t maxLevel) {
    UIUpgradeCardView& view = TView();
    ShowCard(maxLevel, card);
    view.card->SetupDeckPopupInfoCard(card);
    for (const auto& part : {&view.compareButton, &view.leftButton, &view.rightButton, &view.infoButton})
        (*part)->Object().SetActive(false);
    view.copies->SetActive(false);
    view.actions->SetActive(false);
}

void UIUpgradeCardViewController::SetupAttributes(const Metagame::AttributeList& current,
                                                  const Metagame::AttributeList& upgraded,
                                                  const Metagame::AttributeList& maximum) {
    UIUpgradeCardView& view = TView();
    bool grows = false;
    for (size_t i = 0; i < current.size(); ++i) grows |= current[i].GetDeltaValue(upgraded[i]) != 0;
    size_t used = 0;
    for (size_t i = 0; i < current.size(); ++i) {
        if (!current[i].IsRelevantToDisplay()) continue;
        if (used == rows.size())
            rows.push_back(&view.attribute->Create<UIUpgradeableAttributeView>(*view.attributesHolder));
        auto& row = *rows[used++];
        row.Object().SetActive(true);
        row.SetupAttributeWithComparison(current[i], upgraded[i], maximum[i]);
        row.SetShowsGain(grows);
        row.SetupTooltip(*view.tooltipLayer);
    }
    for (; used < rows.size(); ++used) rows[used]->Object().SetActive(false);
}

void UIUpgradeCardViewController::UpdateEquippedState(bool isEquipped) {
    UIUpgradeCardView& view = TView();
    view.equipButton->Object().SetActive(!isEquipped);
    view.equippedMark->SetActive(isEquipped);
    // Hide the compare button if the card is equipped, because the card would be compared with itself.
    view.compareButton->Object().SetActive(!isEquipped);
}

void UIUpgradeCardViewController::ShowMaximum(bool shown) {
    for (const auto& row : rows) row->SetMaxStatsVisible(shown);
}

void UIUpgradeCardViewController::ShowInfo() {
    if (info) return info->Hide();
    info = &UI::Framework::Of(GetEngine()).CreateView<UITooltipAttributeView>("AttributeTooltip");
    info->Object().SetParent(TView().infoButton->Object());
    info->Object().SetParent(*TView().tooltipLayer, true);
    info->SetupRightSecond(Platform::Ui::Of(GetEngine()).sprites.Load("power"),
                           SayOnCard(GetEngine(), "more_choice_title"), SayOnCard(GetEngine(), "more_choice_detail"));
    info->Show();
}

}  // namespace Marrowvale
