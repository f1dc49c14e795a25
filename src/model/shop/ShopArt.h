#pragma once

#include <algorithm>
#include <string>
#include <vector>

namespace Metagame {

// The names of the pictures for the shop's packs, by pack ID.
struct ShopArt {
    struct Cell {
        std::string CellId, CellImage;

        template <class Self, class Visitor>
        static void Describe(Self& self, Visitor&& visit) {
            visit("id", self.CellId);
            visit("image", self.CellImage);
        }
    };
    std::vector<Cell> Cells;

    // Returns an empty string if the pack has no picture.
    std::string GetCellSprite(const std::string& cellId) const {
        const auto cell = std::ranges::find(Cells, cellId, &Cell::CellId);
        return cell == Cells.end() ? "" : cell->CellImage;
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("cells", self.Cells);
    }
};

}  // namespace Metagame
