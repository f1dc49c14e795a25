/*
 * Stores the item count and the cell provider before reloading the collection view, because the
 * view asks this object for both through the delegate methods.
 */
#include "screens/cards/list/UIItemListView.h"

#include "ui/views/Framework.h"

namespace Marrowvale {

void UIItemListView::Setup(const std::string& name, int32_t itemsOwned, int32_t count, CellProvider provider) {
    itemsCount = count;
    cellProvider = std::move(provider);
    nameLabel->SetText(UI::Framework::Of(GetEngine()).ToUpperLocalized(name));
    quantityLabel->SetText(std::to_string(itemsOwned) + "/" + std::to_string(count));
    collectionView->SetDelegate(*this);
    collectionView->ReloadData();
}

}  // namespace Marrowvale
