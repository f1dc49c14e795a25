#include "stage/ui/text/OutlineDistances.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/math/Vector2.h"

namespace Platform {

namespace {

// Returns the distance from the centre of a pixel to the shape's edge, which crosses the pixel. `covered` is how much
// of the pixel the shape covers. `direction` is a unit vector that points into the shape. The result is negative if the
// pixel's centre is inside the shape.
float DistanceToEdge(float covered, Vector2 direction) {
    float steep = std::abs(direction.x), flat = std::abs(direction.y);
    if (steep < flat) std::swap(steep, flat);
    if (flat == 0.0f) return 0.5f - covered;
    const float corner = 0.5f * flat / steep;  // the area that is cut off by an edge through the pixel's corner
    if (covered < corner) return 0.5f * (steep + flat) - std::sqrt(2.0f * steep * flat * covered);
    if (covered <= 1.0f - corner) return (0.5f - covered) * steep;
    return std::sqrt(2.0f * steep * flat * (1.0f - covered)) - 0.5f * (steep + flat);
}

// Finds the point of the outline that is closest to each pixel. To do so, starts with the pixels on the outline, and
// passes their points on to neighbouring pixels.
class Search {
public:
    Search(const uint8_t* coverage, int columns, int rows, int pitch, int reach)
        : width(columns + 2 * reach + 2), height(rows + 2 * reach + 2), reach(reach) {
        const auto size = static_cast<size_t>(width) * static_cast<size_t>(height);
        covered.resize(size);
        pixels.resize(size);
        for (int y = 0; y < rows; ++y) {
            for (int x = 0; x < columns; ++x) {
                covered[At(x + reach + 1, y + reach + 1)] = static_cast<float>(coverage[y * pitch + x]) / 255.0f;
            }
        }
    }

    std::vector<uint8_t> Distances() {
        FindOutline();
        Spread();
        std::vector<uint8_t> distances;
        distances.reserve(pixels.size());
        for (int y = 1; y < height - 1; ++y) {
            for (int x = 1; x < width - 1; ++x) {
                const Pixel& pixel = pixels[At(x, y)];
                const float distance = std::sqrt(pixel.squared) / static_cast<float>(reach);
                const float inside = pixel.isInside ? distance : -distance;
                distances.push_back(static_cast<uint8_t>(std::clamp(128.5f + 128.0f * inside, 0.0f, 255.0f)));
            }
        }
        return distances;
    }

private:
    struct Pixel {
        Vector2 closest;  // the closest point on the outline
        float squared = std::numeric_limits<float>::max();
        bool isInside = false;
    };

    size_t At(int x, int y) const {
        return static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x);
    }

    void FindOutline() {
        constexpr float Diagonal = 0.70710678f;
        for (int y = 1; y < height - 1; ++y) {
            for (int x = 1; x < width - 1; ++x) {
                const float* middle = &covered[At(x, y)];
                const float *above = middle - width, *below = middle + width;
                Pixel& pixel = pixels[At(x, y)];
                pixel.isInside = *middle >= 0.5f;
                const bool isCrossed = *middle > 0.0f && *middle < 1.0f;
                const bool isBeside = *middle == 1.0f &&
                                      (above[0] == 0.0f || below[0] == 0.0f || middle[-1] == 0.0f || middle[1] == 0.0f);
                if (!isCrossed && !isBeside) continue;
                const float falling = below[1] - above[-1], rising = above[1] - below[-1];
                Vector2 direction = {middle[1] - middle[-1] + Diagonal * (falling + rising),
                                     below[0] - above[0] + Diagonal * (falling - rising)};
                const float length = direction.Magnitude();
                direction = length > 0.0f ? direction / length : Vector2();
                const float distance = DistanceToEdge(*middle, direction);
                pixel.isInside = distance <= 0.0f;
                pixel.closest = Vector2(static_cast<float>(x), static_cast<float>(y)) + direction * distance;
                pixel.squared = distance * distance;
            }
        }
    }

    void Spread() {
        for (int y = 1; y < height - 1; ++y) {
            for (int x = 1; x < width - 1; ++x) {
                Ask(x, y, {At(x - 1, y), At(x - 1, y - 1), At(x, y - 1), At(x + 1, y - 1)});
            }
            for (int x = width - 2; x > 0; --x) Ask(x, y, {At(x + 1, y)});
        }
        for (int y = height - 2; y > 0; --y) {
            for (int x = width - 2; x > 0; --x) {
                Ask(x, y, {At(x + 1, y), At(x + 1, y + 1), At(x, y + 1), At(x - 1, y + 1)});
            }
            for (int x = 1; x < width - 1; ++x) Ask(x, y, {At(x - 1, y)});
        }
    }

    void Ask(int x, int y, std::initializer_list<size_t> neighbours) {
        Pixel& pixel = pixels[At(x, y)];
        const Vector2 place(static_cast<float>(x), static_cast<float>(y));
        for (const size_t neighbour : neighbours) {
            const Pixel& known = pixels[neighbour];
            if (known.squared == std::numeric_limits<float>::max()) continue;
            const float squared = (known.closest - place).SqrMagnitude();
            if (squared >= pixel.squared) continue;
            pixel.squared = squared;
            pixel.closest = known.closest;
        }
    }

    const int width, height, reach;  // the size includes a border of one pixel, so that inner pixels have neighbours
    std::vector<float> covered;
    std::vector<Pixel> pixels;
};

}  // namespace

std::vector<uint8_t> OutlineDistances(const uint8_t* coverage, int columns, int rows, int pitch, int reach) {
    return Search(coverage, columns, rows, pitch, reach).Distances();
}

}  // namespace Platform
