#pragma once

#include <vector>

#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/ScrollArea.h"

class UICollectionView;

// The base class of the behaviour at the root of a cell's template.
class UICollectionViewCell : public Platform::UiBehaviour {
public:
    int dataIndex = 0;  // index of the item that the cell shows
};

class IUICollectionViewDelegate {
public:
    virtual ~IUICollectionViewDelegate() = default;
    virtual int GetNumberOfItems(const UICollectionView& view) = 0;
    // Returns the size that all cells have.
    virtual Platform::Vector2 GetCellViewSize(const UICollectionView& view) = 0;
    // Must get a cell from GetCellView, fill it with the item's data, and return it.
    virtual UICollectionViewCell& CellForItemAtIndex(UICollectionView& view, int dataIndex) = 0;
};

// A grid of cells with equal sizes in a ScrollArea. It has as many columns as fit. Only visible rows have cells, which
// are reused for other rows. To scroll the grid together with an outer scroll area, disable its own scrolling:
// GetScroll().vertical = false.
class UICollectionView final : public Platform::UiBehaviour {
public:
    float cellSpacing = 0.0f;  // between rows; the columns are spread evenly

    void SetDelegate(IUICollectionViewDelegate& value) { delegate = &value; }
    // Asks the delegate for all data again, and scrolls to the start.
    void ReloadData();

    // Returns an unused cell, or creates one from the template. Only the delegate calls this, always with the same
    // template.
    UICollectionViewCell& GetCellView(const Platform::ViewTemplate& cell);

    Platform::ScrollArea& GetScroll() const { return *Object().Get<Platform::ScrollArea>(); }
    Platform::RectTransform& GetVisibleRect() const { return GetRect(); }

    void OnCreated() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("rowGap", self.cellSpacing);
    }

private:
    using Cell = Platform::Ref<UICollectionViewCell>;

    void ShowRows();
    void LayOut(int dataIndex);

    IUICollectionViewDelegate* delegate = nullptr;
    Platform::Vector2 cellSize;
    int itemCount = 0, itemsPerRow = 0;
    int minDataIndex = 0, maxDataIndex = 0;  // range of visible items; the end is exclusive
    std::vector<Cell> activeCells, recycledCells;
    Platform::Subscription scrolled;
};
