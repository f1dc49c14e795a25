/*
 * Serves as the delegate of its own collection view and passes each request for a cell on to the
 * provider given to Setup. The caller thus decides what the cells contain, while this class fixes
 * their number and size.
 */
#pragma once

#include <functional>

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"
#include "ui/views/RegularView.h"
#include "ui/widgets/UICollectionView.h"

namespace Marrowvale {

// A grid of items, with a title and the number of items that the player owns.
class UIItemListView final : public UI::RegularView, public IUICollectionViewDelegate {
public:
    using CellProvider = std::function<UICollectionViewCell&(UICollectionView& view, int index)>;

    // The count is both the number of cells and the total in the label: 12 owned items out of 40
    // give "12/40" and 40 cells.
    void Setup(const std::string& name, int32_t itemsOwned, int32_t count, CellProvider provider);

    int GetNumberOfItems(const UICollectionView&) override { return itemsCount; }
    Platform::Vector2 GetCellViewSize(const UICollectionView&) override { return {247.5f, 363.0f}; }
    UICollectionViewCell& CellForItemAtIndex(UICollectionView& view, int index) override {
        return cellProvider(view, index);
    }

    FIELDS(collectionView, nameLabel, quantityLabel)

private:
    Platform::Ref<UICollectionView> collectionView;
    Platform::Ref<Platform::Text> nameLabel, quantityLabel;
    int32_t itemsCount = 0;
    CellProvider cellProvider;
};

}  // namespace Marrowvale
