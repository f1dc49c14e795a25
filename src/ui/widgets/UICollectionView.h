#pragma once

#include <vector>

#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/ScrollArea.h"

class UICollectionView;

// The base class for cells of a UICollectionView. The cell must be at the root of its template.
class UICollectionViewCell : public Platform::UiBehaviour {
public:
    int dataIndex = 0;  // index of the item that this cell shows
};

class IUICollectionViewDelegate {
public:
    virtual ~IUICollectionViewDelegate() = default;
    virtual int GetNumberOfItems(const UICollectionView& view) = 0;
    // Returns the size of a cell. All cells have the same size.
    virtual Platform::Vector2 GetCellViewSize(const UICollectionView& view) = 0;
    // Gets a cell from GetCellView(), fills it with the item's data, and returns it.
    virtual UICollectionViewCell& CellForItemAtIndex(UICollectionView& view, int dataIndex) = 0;
};

// A scrollable grid in which all cells have the same size. It has as many columns as fit. Cells exist only for the
// visible rows, and are reused when the grid is scrolled. If the grid is inside another scroll area, set
// GetScroll().vertical to false, so that the grid scrolls together with the outer area.
class UICollectionView final : public Platform::UiBehaviour {
public:
    float cellSpacing = 0.0f;  // gap between rows; columns are spread evenly

    void SetDelegate(IUICollectionViewDelegate& value) { delegate = &value; }
    // Requests all data from the delegate again, and scrolls to the start.
    void ReloadData();

    // Returns an unused cell, or creates a new one from the template. Only the delegate may call this, always with the
    // same template.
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
    int minDataIndex = 0, maxDataIndex = 0;  // indices of the first visible item, and of the item after the last
    std::vector<Cell> activeCells, recycledCells;
    Platform::Subscription scrolled;
};
