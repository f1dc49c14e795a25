#pragma once

#include <algorithm>
#include <optional>

namespace Platform {

// Finds places for small pictures within a large one: rows of about equal height, filled from the left.
class AtlasPacker {
public:
    struct Place {
        int x = 0, y = 0;
    };

    AtlasPacker(int width, int height) : width(width), height(height) {}

    // None when it is full.
    std::optional<Place> Add(int columns, int rows) {
        if (x + columns > width) {
            y += rowHeight;
            x = rowHeight = 0;
        }
        if (columns > width || y + rows > height) return std::nullopt;
        const Place place{x, y};
        x += columns;
        rowHeight = std::max(rowHeight, rows);
        return place;
    }

private:
    int width, height;
    int x = 0, y = 0, rowHeight = 0;
};

}  // namespace Platform
