/*
 * Measures a grid of children and places them, one axis at a time. The horizontal axis must be
 * finished first, because the number of columns can depend on the group's actual width, and the
 * number of rows follows from the columns. Measuring the height and placing the children both use
 * ColumnsThatFit, so that the reported height matches the rows that are placed.
 */
#include "stage/ui/layout/GridLayout.h"

#include <algorithm>

namespace Platform {

void GridLayout::SetCellSize(Vector2 size) {
    cellSize = size;
    GetRect().MarkLayout();
}

void GridLayout::SetColumns(int count) {
    columns = std::max(count, 0);
    GetRect().MarkLayout();
}

int GridLayout::ColumnsThatFit() const {
    if (columns > 0) return columns;
    const float step = cellSize.x + Spacing().x;
    if (step <= 0.0f) return 1;
    // The last column needs no gap after it, so one spacing is added to the width. With cells of
    // 100, a spacing of 10 and an inner width of 320, this is 330.01 / 110, which gives 3 columns.
    // The 0.01 keeps a rounding error from dropping a column that just fits.
    return std::max(1, Mathf::FloorToInt((InnerSize(Axis::Horizontal) + Spacing().x + 0.01f) / step));
}

float GridLayout::CellWidth(int count) const {
    if (cellSize.x > 0.0f) return cellSize.x;
    const auto cells = static_cast<float>(count);
    return std::max(0.0f, (InnerSize(Axis::Horizontal) - Spacing().x * (cells - 1.0f)) / cells);
}

float GridLayout::CellHeight(int rows) const {
    // Without rows there is nothing to divide the height by.
    if (cellSize.y > 0.0f || rows == 0) return cellSize.y;
    const auto cells = static_cast<float>(rows);
    return std::max(0.0f, (InnerSize(Axis::Vertical) - Spacing().y * (cells - 1.0f)) / cells);
}

void GridLayout::Measure(Axis axis) {
    const int children = static_cast<int>(LaidOut().size());
    const auto lengthOf = [&](int cells) {
        return cells > 0 ? static_cast<float>(cells) * (Along(cellSize, axis) + Along(Spacing(), axis)) -
                               Along(Spacing(), axis)
                         : 0.0f;
    };
    if (axis == Axis::Horizontal) {
        const int few = columns > 0 ? std::min(columns, children) : std::min(1, children);
        // Prefers a roughly square grid: 10 children ask for 4 columns.
        const int many = columns > 0 ? few : Mathf::CeilToInt(std::sqrt(static_cast<float>(children)));
        SetMeasuredSizes(axis, lengthOf(few), lengthOf(many), -1.0f);
    } else {
        const int across = ColumnsThatFit();
        // Rounds up, so that an incomplete last row counts: 7 children in 3 columns need 3 rows.
        const float height = lengthOf((children + across - 1) / across);
        SetMeasuredSizes(axis, height, height, -1.0f);
    }
}

void GridLayout::SetLayout(Axis axis) {
    const int across = ColumnsThatFit();
    const int children = static_cast<int>(LaidOut().size());
    const int cells = axis == Axis::Horizontal ? std::min(across, children) : (children + across - 1) / across;
    const float size = axis == Axis::Horizontal ? CellWidth(across) : CellHeight(cells);
    const float step = size + Along(Spacing(), axis);
    const float start = StartOffset(axis, static_cast<float>(cells) * step - Along(Spacing(), axis));
    for (int i = 0; i < children; ++i) {
        const int cell = axis == Axis::Horizontal ? i % across : i / across;
        LaidOut()[static_cast<size_t>(i)]->SetInset(axis, start + static_cast<float>(cell) * step, size);
    }
}

}  // namespace Platform
