#include "ui/widgets/UICollectionView.h"

#include <algorithm>

using namespace Platform;

void UICollectionView::OnCreated() {
    RectTransform& content = *GetScroll().content;
    content.SetPivot({0.0f, 1.0f});
    content.SetAnchors({0.0f, 1.0f}, {1.0f, 1.0f});
    content.SetOffsets({}, {});
    scrolled = GetScroll().onScrolled.Add([this] { ShowRows(); });
}

void UICollectionView::ReloadData() {
    minDataIndex = maxDataIndex = 0;
    for (const Cell& cell : activeCells) {
        cell->Object().SetActive(false);
        recycledCells.push_back(cell);
    }
    activeCells.clear();

    RectTransform& content = *GetScroll().content;
    itemCount = delegate->GetNumberOfItems(*this);
    cellSize = delegate->GetCellViewSize(*this);
    itemsPerRow = std::min(Mathf::TruncateToInt(content.Size().x / cellSize.x), itemCount);
    const int rows = itemsPerRow > 0 ? (itemCount + itemsPerRow - 1) / itemsPerRow : 0;
    content.SetSize(Axis::Vertical, (cellSize.y + cellSpacing) * static_cast<float>(rows));
    content.SetAnchoredPosition({});
    ShowRows();
}

void UICollectionView::ShowRows() {
    if (itemsPerRow == 0) return;
    const float step = cellSize.y + cellSpacing, top = GetScroll().Offset().y;
    const auto rowAt = [&](float position) { return Mathf::TruncateToInt(position / step); };
    const int newMin = std::clamp(rowAt(top) * itemsPerRow, 0, itemCount);
    const int newMax = std::clamp((rowAt(top + GetRect().Size().y) + 1) * itemsPerRow, newMin, itemCount);
    const int oldMin = std::exchange(minDataIndex, newMin), oldMax = std::exchange(maxDataIndex, newMax);
    if (newMin == oldMin && newMax == oldMax) return;

    const auto isGone = [&](const Cell& cell) { return cell->dataIndex < newMin || cell->dataIndex >= newMax; };
    const auto gone = std::stable_partition(activeCells.begin(), activeCells.end(), std::not_fn(isGone));
    for (auto cell = gone; cell != activeCells.end(); ++cell) {
        (*cell)->Object().SetActive(false);
        recycledCells.push_back(*cell);
    }
    activeCells.erase(gone, activeCells.end());
    for (int index = newMin; index < newMax; ++index) {
        if (index < oldMin || index >= oldMax) LayOut(index);
    }
}

void UICollectionView::LayOut(int dataIndex) {
    UICollectionViewCell& cell = delegate->CellForItemAtIndex(*this, dataIndex);
    cell.dataIndex = dataIndex;
    const int row = dataIndex / itemsPerRow, column = dataIndex % itemsPerRow;
    const float spare = GetScroll().content->Size().x - cellSize.x * static_cast<float>(itemsPerRow);
    const float gap = spare / static_cast<float>(itemsPerRow + 1);
    RectTransform& rect = cell.GetRect();
    rect.SetPivot({0.0f, 1.0f});
    rect.SetAnchors({0.0f, 1.0f});
    rect.SetSizeDelta(cellSize);
    rect.SetAnchoredPosition({cellSize.x * static_cast<float>(column) + gap * static_cast<float>(column + 1),
                              -(cellSize.y + cellSpacing) * static_cast<float>(row)});
}

UICollectionViewCell& UICollectionView::GetCellView(const ViewTemplate& cell) {
    if (recycledCells.empty()) {
        activeCells.push_back(&cell.Create<UICollectionViewCell>(GetScroll().content->Object()));
    } else {
        activeCells.push_back(recycledCells.front());
        recycledCells.erase(recycledCells.begin());
    }
    activeCells.back()->Object().SetActive(true);
    return *activeCells.back();
}
