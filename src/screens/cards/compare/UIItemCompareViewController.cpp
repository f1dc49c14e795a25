#include "screens/cards/compare/UIItemCompareViewController.h"

#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "model/download/ConfigCollection.h"
#include "scene/art/ItemAssetsManager.h"

namespace Marrowvale {

UIItemCompareViewController::UIItemCompareViewController(UIItemCompareView& view, UIViewControllerFactory& screens,
                                                         const ItemCompareRequest& request)
    : PopupViewController(view),
      equipped(Read(screens.services, request.equippedId, request.equippedLevel)),
      selected(Read(screens.services, request.selectedId, request.selectedLevel)) {
    view.itemEquipped->SetupDeckPopupCard(equipped.now, false, true, false);
    view.itemSelected->SetupDeckPopupCard(selected.now, false, false, !request.wayToGet.empty());
    if (!request.wayToGet.empty()) view.itemSelected->ShowGetWayWhileNotOwned(request.wayToGet);
    view.equippedDescription->SetText(equipped.description);
    view.selectedDescription->SetText(selected.description);
    AddRows();
    Subscribe(view.holdButton->onHeld, [this](bool held) { ShowLevels(held); });
    Subscribe(view.close->onClick, [this] { Back(); });
}

UIItemCompareViewController::Item UIItemCompareViewController::Read(const ScreenServices& services,
                                                                    const std::string& id, int32_t level) {
    const Metagame::ItemConfig& item = services.configs.ItemsConfig.GetItemConfig(id);
    const int32_t maximum = item.GetMaxLevel();
    const auto& art = Metagame::ItemAssetsManager::Of(services.engine);
    return {.now = ItemCardData::Of(services, {id, level}),
            .atMaximum = ItemCardData::Of(services, {id, maximum}),
            .current = services.attributes.GetItemAttributes(item, level),
            .maximum = services.attributes.GetItemAttributes(item, maximum),
            .description = item.IsCharacter() ? art.GetCharacterPlayStyle(id) : ""};
}

// Adds a row for each attribute that at least one of the two cards improves.
void UIItemCompareViewController::AddRows() {
    for (size_t i = 0; i < equipped.current.size(); ++i) {
        if (!equipped.current[i].IsRelevantToDisplay() && !selected.current[i].IsRelevantToDisplay()) continue;
        auto& row = TView().row->Create<UIAttributeCompareView>(*TView().rows);
        row.Setup({equipped.current[i], equipped.maximum[i]}, {selected.current[i], selected.maximum[i]},
                  *TView().tooltipLayer);
        rows.push_back(&row);
    }
}

void UIItemCompareViewController::ShowLevels(bool atMaximum) {
    for (const auto& row : rows) row->SetMaxStatsVisible(atMaximum);
    const auto show = [&](UIItemCardView& card, const Item& item) {
        card.Face().SetNumber(std::to_string((atMaximum ? item.atMaximum : item.now).Level));
    };
    show(*TView().itemEquipped, equipped);
    show(*TView().itemSelected, selected);
}

}  // namespace Marrowvale
