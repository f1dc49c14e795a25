#include "scene/behaviours/LineDrawers.h"

#include <algorithm>
#include <cmath>

#include "platform/math/Mathf.h"

using namespace Platform;

namespace Marrowvale {

size_t ArcDrawer::Draw(std::span<Vector3> buffer) const {
    // Use shorter lines for smaller arcs. An arc of 0 degrees has no lines.
    const int lines = Mathf::TruncateToInt(static_cast<float>(points) / (arcAngle / 360.0f));
    if (lines <= 0) return 0;
    const float step = arcAngle / static_cast<float>(lines);
    const auto at = [&](size_t i) {
        const float angle = (offsetAngle + step * static_cast<float>(i)) * Mathf::Deg2Rad;
        return center + rotation * Vector3{radius * std::cos(angle), radius * std::sin(angle), 0.0f};
    };
    const size_t drawn = std::min(static_cast<size_t>(lines), buffer.size() / 2);
    for (size_t i = 0; i < drawn; ++i) {
        buffer[2 * i] = at(i);
        buffer[2 * i + 1] = at(i + 1);
    }
    return 2 * drawn;
}

size_t MeshDrawer::Draw(std::span<Vector3> buffer) const {
    const size_t drawn = std::min(points.size(), buffer.size()) / 2 * 2;
    std::copy_n(points.begin(), drawn, buffer.begin());
    return drawn;
}

}  // namespace Marrowvale
