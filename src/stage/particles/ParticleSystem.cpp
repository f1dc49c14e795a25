/*
 * Advances the particles once per frame and turns them into one mesh of camera-facing squares
 * whenever a camera draws. The emitter holds the particles, while this code supplies the place
 * they start from, the material and the mesh.
 */
#include "stage/particles/ParticleSystem.h"

#include "platform/loop/Engine.h"
#include "stage/Stage.h"

namespace Platform {

void ParticleSystem::OnEnabled() {
    Renderer::OnEnabled();
    // Enabling the object again must not add a second material.
    if (!materials.empty()) return;
    if (Stage* stage = Stage::Of(GetEngine())) materials.push_back(stage->assets.ParticleMaterial(*settings));
}

void ParticleSystem::OnStart() {
    if (playOnStart) Play();
}

ParticleEmitter::Origin ParticleSystem::GetOrigin() const {
    const Transform& transform = Object().transform;
    return {transform.Position(), transform.Rotation()};
}

void ParticleSystem::OnLateFrame() { Advance(GetEngine().time.deltaTime); }

void ParticleSystem::Draw(DrawList& list, const Camera& camera) {
    if (ParticleCount() == 0) return;
    mesh.Clear();
    const Quaternion view = camera.Object().transform.Rotation();
    const Vector3 toEye = view * Vector3::Back;
    constexpr Vector2 Corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    ForEachParticle([&](Vector3 position, float size, float angle, Color color) {
        // The angle is applied before the view rotation, so the square turns within the camera's
        // plane and still faces the camera.
        const Quaternion turn = view * Quaternion::AngleAxis(angle, Vector3::Forward);
        const Vector3 right = turn * Vector3::Right * size, up = turn * Vector3::Up * size;
        const auto first = static_cast<uint32_t>(mesh.vertices.size());
        for (const Vector2 corner : Corners) {
            mesh.vertices.push_back(
                {position + right * (corner.x - 0.5f) + up * (corner.y - 0.5f), toEye, corner, color});
        }
        // Both triangles share the diagonal from corner 0 to corner 2, so each particle needs only
        // four vertices.
        mesh.indices.insert(mesh.indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    });
    mesh.Changed();
    DrawMesh(list, mesh, {});
}

}  // namespace Platform
