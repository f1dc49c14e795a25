#include "stage/ui/text/OutlineDistances.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

namespace {

constexpr int Size = 24, Reach = 6;

// Returns how far a point is inside a disk. The result is negative outside the disk.
float Depth(float x, float y) { return 8.3f - std::hypot(x - 12.2f, y - 11.6f); }

TEST(OutlineDistancesTest, MeasureTheDistanceToADisksEdge) {
    std::vector<uint8_t> coverage;
    for (int y = 0; y < Size; ++y) {
        for (int x = 0; x < Size; ++x) {
            constexpr int Points = 15;  // each pixel has 15 x 15 test points
            int inside = 0;
            for (int i = 0; i < Points * Points; ++i) {
                const float across = (static_cast<float>(i % Points) + 0.5f) / Points;
                const float up = (static_cast<float>(i / Points) + 0.5f) / Points;
                inside += Depth(static_cast<float>(x) + across, static_cast<float>(y) + up) > 0.0f;
            }
            coverage.push_back(static_cast<uint8_t>(inside * 255 / (Points * Points)));
        }
    }
    const auto distances = Platform::OutlineDistances(coverage.data(), Size, Size, Size, Reach);
    constexpr int Width = Size + 2 * Reach;
    ASSERT_EQ(distances.size(), static_cast<size_t>(Width * Width));
    for (int y = 0; y < Width; ++y) {
        for (int x = 0; x < Width; ++x) {
            const float depth = Depth(static_cast<float>(x - Reach) + 0.5f, static_cast<float>(y - Reach) + 0.5f);
            const float told = (static_cast<float>(distances[static_cast<size_t>(y * Width + x)]) - 128.0f) / 128.0f;
            EXPECT_NEAR(told * Reach, std::clamp<float>(depth, -Reach, Reach), 0.2f) << x << ", " << y;
        }
    }
}

TEST(OutlineDistancesTest, FindEdgesBetweenPixelsOfFlippedImages) {
    // The upper half of this image is filled. It's passed upside down: from the last row to the first.
    constexpr uint8_t Picture[] = {255, 255, 255, 255, 255, 255, 0, 0, 0, 0, 0, 0};
    const auto distances = Platform::OutlineDistances(Picture + 9, 3, 4, -3, 2);
    const auto middle = [&](int row) { return distances[static_cast<size_t>(row * 7 + 3)]; };
    EXPECT_NEAR(middle(3), 128 - 32, 1) << "half a pixel below the edge";
    EXPECT_NEAR(middle(4), 128 + 32, 1) << "half a pixel above it";
    EXPECT_NEAR(middle(2), 128 - 96, 1);
}

}  // namespace
