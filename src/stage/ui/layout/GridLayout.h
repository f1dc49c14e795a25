#pragma once

#include "stage/ui/layout/LayoutGroup.h"

namespace Platform {

// Arranges its children in cells of equal size, row by row.
class GridLayout : public LayoutGroup {
public:
    Vector2 CellSize() const { return cellSize; }
    // Sets the size of all cells. If the width is 0, the columns divide the grid's width equally. If the height is 0,
    // the rows divide its height equally.
    void SetCellSize(Vector2 size);
    int Columns() const { return columns; }
    // Sets the number of columns. If it is 0, the grid has as many columns as fit.
    void SetColumns(int count);

    void SetLayout(Axis axis) override;

protected:
    void Measure(Axis axis) override;

private:
    int ColumnsThatFit() const;
    float CellWidth(int count) const;
    float CellHeight(int rows) const;

    Vector2 cellSize{100.0f, 100.0f};
    int columns = 0;
};

}  // namespace Platform
