#pragma once

#include "stage/ui/layout/LayoutGroup.h"

namespace Platform {

// Equal cells, row by row.
class GridLayout : public LayoutGroup {
public:
    Vector2 CellSize() const { return cellSize; }
    // A width of 0 shares the grid's width among the columns, a height of 0 its height among the rows.
    void SetCellSize(Vector2 size);
    int Columns() const { return columns; }
    // 0: as many as there is room for.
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
