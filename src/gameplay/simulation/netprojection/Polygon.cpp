#include "gameplay/simulation/netprojection/Polygon.h"

#include <algorithm>

// Triangulates polygons by ear clipping. First connects each hole to the outline with a cut, and then cuts off one
// triangle after another. Every cut goes from one corner to another without touching anything in between.
namespace Gameplay {

namespace {

// Returns a positive number if the path from a to c turns left at b. For points on a court, the result has no rounding
// errors if their coordinates are multiples of 1/256.
double Turn(Vector2 a, Vector2 b, Vector2 c) {
    return (static_cast<double>(b.x) - a.x) * (static_cast<double>(c.y) - a.y) -
           (static_cast<double>(b.y) - a.y) * (static_cast<double>(c.x) - a.x);
}

struct Corner {
    Corner(const Ring& ring, size_t i)
        : before(ring[(i + ring.size() - 1) % ring.size()]), place(ring[i]), after(ring[(i + 1) % ring.size()]) {}

    double Turn() const { return Gameplay::Turn(before, place, after); }
    // Returns true if the line from this corner to the point begins inside the polygon. The inside is to the left of
    // the outline.
    bool LineStartsInside(Vector2 point) const {
        if (point == before || point == after) return true;
        if (Turn() > 0.0) {
            return Gameplay::Turn(place, point, before) > 0.0 && Gameplay::Turn(point, place, after) > 0.0;
        }
        return Gameplay::Turn(place, point, after) < 0.0 || Gameplay::Turn(point, place, before) < 0.0;
    }

    Vector2 before, place, after;
};

bool IsBetween(Vector2 from, Vector2 to, Vector2 point) {
    return Turn(from, to, point) == 0.0 && Dot(point - from, to - from) > 0.0f && Dot(point - to, from - to) > 0.0f;
}

// Returns true if no edge of the ring crosses the line between the two points.
bool IsFree(const Ring& ring, Vector2 from, Vector2 to) {
    for (size_t i = 0; i < ring.size(); ++i) {
        const Vector2 a = ring[i], b = ring[(i + 1) % ring.size()];
        if (IsBetween(from, to, a)) return false;
        if (Turn(from, to, a) * Turn(from, to, b) < 0.0 && Turn(a, b, from) * Turn(a, b, to) < 0.0) return false;
    }
    return true;
}

bool IsEar(const Ring& ring, size_t i) {
    const size_t before = (i + ring.size() - 1) % ring.size(), after = (i + 1) % ring.size();
    return Corner(ring, i).Turn() > 0.0 && Corner(ring, before).LineStartsInside(ring[after]) &&
           Corner(ring, after).LineStartsInside(ring[before]) && IsFree(ring, ring[before], ring[after]);
}

Ring WithOrientation(Ring ring, bool counterClockwise) {
    double area = 0.0;
    for (size_t i = 2; i < ring.size(); ++i) area += Turn(ring[0], ring[i - 1], ring[i]);
    if ((area > 0.0) != counterClockwise) std::ranges::reverse(ring);
    return ring;
}

// Connects the hole to the outline with a cut. Returns false if no cut is possible, for example because other holes are
// in the way.
bool Join(Ring& outline, const Ring& hole, const std::vector<Ring>& holes) {
    for (size_t i = 0; i < hole.size(); ++i) {
        for (size_t j = 0; j < outline.size(); ++j) {
            const Vector2 from = outline[j], to = hole[i];
            const bool isFree = Corner(outline, j).LineStartsInside(to) && Corner(hole, i).LineStartsInside(from) &&
                                IsFree(outline, from, to) &&
                                std::ranges::all_of(holes, [&](const Ring& other) { return IsFree(other, from, to); });
            if (!isFree) continue;
            Ring way(hole.begin() + static_cast<std::ptrdiff_t>(i), hole.end());
            way.insert(way.end(), hole.begin(), hole.begin() + static_cast<std::ptrdiff_t>(i) + 1);
            way.push_back(from);
            outline.insert(outline.begin() + static_cast<std::ptrdiff_t>(j) + 1, way.begin(), way.end());
            return true;
        }
    }
    return false;
}

}  // namespace

std::vector<Vector2> Triangulate(const Polygon& polygon) {
    Ring ring = WithOrientation(polygon.outline, true);
    std::vector<Ring> holes;
    for (const Ring& hole : polygon.holes) holes.push_back(WithOrientation(hole, false));
    while (std::erase_if(holes, [&](const Ring& hole) { return Join(ring, Ring(hole), holes); }) > 0) {
    }

    std::vector<Vector2> triangles;
    while (ring.size() >= 3) {
        // First remove all corners at which the outline doesn't turn, because they can't be cut off as triangles.
        size_t i = 0;
        while (i < ring.size() && Corner(ring, i).Turn() != 0.0) ++i;
        if (i == ring.size()) {
            i = 0;
            while (i < ring.size() && !IsEar(ring, i)) ++i;
            if (i == ring.size()) break;
            const Corner ear(ring, i);
            triangles.insert(triangles.end(), {ear.before, ear.place, ear.after});
        }
        ring.erase(ring.begin() + static_cast<std::ptrdiff_t>(i));
    }
    return triangles;
}

}  // namespace Gameplay
