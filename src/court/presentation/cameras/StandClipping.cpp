#include "court/presentation/cameras/StandClipping.h"

#include <cmath>

#include "platform/scene/SceneObject.h"

namespace Gameplay {

using namespace Platform;

void StandClipping::OnCreated() {
    auto& camera = *Object().Get<Camera>();
    subscriptions.push_back(camera.onPreCull.Add([this, &camera] { Cut(camera); }));
    // Restore the usual projection after rendering, because other code needs it, for example to find the point on the
    // court that a finger touches.
    subscriptions.push_back(camera.onPostRender.Add([&camera] { camera.projection.reset(); }));
}

// Tilts the camera's near plane to the front wall of the spectators' stand, so that nothing between the camera and the
// wall is drawn (oblique clipping).
void StandClipping::Cut(Camera& camera) const {
    const Transform& eye = Object().transform;
    const Vector3 place = eye.Position();
    if (std::abs(place.z) <= wall) return;
    const Vector3 towardsNet{0.0f, 0.0f, std::copysign(1.0f, -place.z)};
    const Vector4 plane(eye.Rotation().Inverse() * towardsNet, Dot(towardsNet, place) + wall);

    Matrix4x4 seen = camera.Projection();
    auto& [x, y, z, w] = seen.columns;
    // Scale the plane so that the farthest corner of the view keeps its depth.
    const Vector4 corner{std::copysign(1.0f, plane.x) / x.x, std::copysign(1.0f, plane.y) / y.y, 1.0f,
                         (1.0f - z.z) / w.z};
    const float scale = 2.0f / (plane.x * corner.x + plane.y * corner.y + plane.z * corner.z + plane.w * corner.w);
    x.z = plane.x * scale;
    y.z = plane.y * scale;
    z.z = plane.z * scale - 1.0f;
    w.z = plane.w * scale;
    camera.projection = seen;
}

}  // namespace Gameplay
