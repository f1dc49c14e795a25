#pragma once

#include <vector>

#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/ScrollArea.h"

class UICollectionView;

// The base of what stands at the root of a cell's template.
class UICollectionViewCell : public Platform::UiBehaviour {
public:
    int dataIndex = 0;  // what it shows
};

class IUICollectionViewDelegate {
public:
    virtual ~IUICollectionViewDelegate() = default;
    virtual int GetNumberOfItems(const UICollectionView& view) = 0;
    // The same for all cells.
    virtual Platform::Vector2 GetCellViewSize(const UICollectionView& view) = 0;
    // Takes a cell with GetCellView and fills it.
    virtual UICollectionViewCell& CellForItemAtIndex(UICollectionView& view, int dataIndex) = 0;
};

// A grid of equal cells in a ScrollArea, as wide as there is room for. It has cells only for the rows in sight and uses
// them again. To let it scroll together with an area around it, switch off its own: GetScroll().vertical = false.
class UICollectionView final : public Platform::UiBehaviour {
public:
    float cellSpacing = 0.0f;  // between rows; what is left over of the width parts the columns

    void SetDelegate(IUICollectionViewDelegate& value) { delegate = &value; }
    // Asks for everything again and shows it from the start.
    void ReloadData();

    // For the delegate: an unused cell, or a new one. All are made from the one template.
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
    int minDataIndex = 0, maxDataIndex = 0;  // shown: from the first up to before the second
    std::vector<Cell> activeCells, recycledCells;
    Platform::Subscription scrolled;
};
