#include "scene/arenas/AudienceTintUtil.h"

#include "core/logging/Logger.h"
#include "scene/arenas/TextureSampler.h"
#include "stage/physics/PhysicsWorld.h"
#include "stage/rendering/Renderer.h"

using namespace Platform;

namespace Utils {

namespace {

const ShaderProperty& LightmapColor() {
    static const ShaderProperty property{"_LightmapColor"};
    return property;
}

}  // namespace

void AudienceTintUtil::ClearTintColors() {
    std::vector<Renderer*> spectators;
    Object().CollectInChildren(spectators);
    for (Renderer* spectator : spectators) spectator->values.Set(LightmapColor(), Vector4(Color{1, 1, 1, 1}));
}

void AudienceTintUtil::AssignColorFromLightmaps() {
    if (!lightmap) return Logger::LogError("Lightmap no assigned to AudienceTint script.");
    if (lightmap->Bytes().empty()) {
        return Logger::LogError("Lightmap is not readable! Please enable read/write on the lightmap texture.");
    }
    std::vector<Renderer*> spectators;
    Object().CollectInChildren(spectators);
    std::vector<MeshCollider*> colliders;
    if (collidersToEnable) collidersToEnable->CollectInChildren(colliders);

    for (MeshCollider* collider : colliders) collider->SetEnabled(true);
    const PhysicsWorld& physics = *PhysicsWorld::Of(GetEngine());
    for (Renderer* spectator : spectators) {
        const Transform& place = spectator->Object().transform;
        const Ray backwards{place.Position() + Vector3::Up * upOffset, -place.Forward()};
        const auto hit = physics.Raycast(backwards, rayCastDist);
        if (!hit || !dynamic_cast<MeshCollider*>(hit->collider) || !hit->collider->Object().Get<Renderer>()) continue;
        spectator->values.Set(LightmapColor(), Vector4(SampleBilinear(*lightmap, hit->uv) * 2.0f));
    }
    for (MeshCollider* collider : colliders) collider->SetEnabled(false);
}

}  // namespace Utils
