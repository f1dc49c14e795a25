#pragma once

#include <algorithm>
#include <optional>
#include <vector>

namespace Platform {

// Finds free places for small pictures in a large texture. The pictures are arranged in rows, which are called shelves.
// The pictures on a shelf have similar heights.
class AtlasPacker {
public:
    struct Place {
        int x = 0, y = 0;
    };

    AtlasPacker(int width, int height) : width(width), height(height) {}

    // Reserves a place for a picture. Returns nullopt if there is no space left.
    std::optional<Place> Add(int columns, int rows) {
        Shelf* best = nullptr;
        for (Shelf& shelf : shelves) {
            // On a shelf with other pictures, a picture can leave at most a quarter of the shelf's height empty. On an
            // empty shelf, it can be much smaller than the shelf.
            const int spare = shelf.height - rows;
            const bool suits = spare >= 0 && (spare <= rows / 3 || shelf.IsEmpty(width));
            if (suits && shelf.Find(columns) && (!best || shelf.height < best->height)) best = &shelf;
        }
        if (!best) {
            const int y = shelves.empty() ? 0 : shelves.back().y + shelves.back().height;
            const int needed = (rows + Step - 1) / Step * Step;
            if (columns > width || y + needed > height) return std::nullopt;
            best = &shelves.emplace_back(Shelf{y, needed, {{0, width}}});
        }
        return Place{best->Take(columns), best->y};
    }

    // Frees the place of a picture.
    void Remove(Place place, int columns) {
        const auto shelf = std::ranges::find(shelves, place.y, &Shelf::y);
        if (shelf != shelves.end()) shelf->Give({place.x, columns});
        // Remove empty shelves at the end, so that their space can be used for shelves with other heights.
        while (!shelves.empty() && shelves.back().IsEmpty(width)) shelves.pop_back();
    }
    bool IsEmpty() const { return shelves.empty(); }

private:
    static constexpr int Step = 8;  // the height of each shelf is a multiple of this

    struct Span {
        int x, columns;
    };
    struct Shelf {
        int y, height;
        std::vector<Span> free;  // the free parts, from left to right

        bool IsEmpty(int width) const { return free.size() == 1 && free[0].columns == width; }
        Span* Find(int columns) {
            const auto found = std::ranges::find_if(free, [&](const Span& span) { return span.columns >= columns; });
            return found == free.end() ? nullptr : &*found;
        }
        int Take(int columns) {
            Span& span = *Find(columns);
            const int x = span.x;
            span.x += columns;
            span.columns -= columns;
            std::erase_if(free, [](const Span& one) { return one.columns == 0; });
            return x;
        }
        void Give(Span span) {
            auto next = std::ranges::find_if(free, [&](const Span& other) { return other.x > span.x; });
            if (next != free.end() && span.x + span.columns == next->x) {
                span.columns += next->columns;
                next = free.erase(next);
            }
            if (next != free.begin() && (next - 1)->x + (next - 1)->columns == span.x) {
                (next - 1)->columns += span.columns;
            } else {
                free.insert(next, span);
            }
        }
    };

    int width, height;
    std::vector<Shelf> shelves;
};

}  // namespace Platform
