/*
 * Draws a particle effect on a canvas. In each late frame, OnLateFrame advances the particles and
 * marks the mesh, and Fill adds a quad for each particle. The settings must be there when
 * OnCreated runs, because it takes the blending and the texture from them.
 */
#include "stage/particles/ParticleGraphic.h"

#include "platform/loop/Engine.h"
#include "stage/Stage.h"

namespace Platform {

ParticleGraphic::ParticleGraphic(std::shared_ptr<const ParticleSettings> settings)
    : ParticleEmitter(std::move(settings)) {
    SetTouchable(false);
}

void ParticleGraphic::OnCreated() {
    SetAdditive(settings->additive.value_or(false));
    if (settings->texture) texture = Stage::Of(GetEngine())->assets.LoadTexture(*settings->texture);
}

void ParticleGraphic::OnStart() {
    if (playOnStart) Play();
}

ParticleEmitter::Origin ParticleGraphic::GetOrigin() const {
    // Particles start around the graphic's own origin and fly towards the top of the canvas.
    return {{}, Quaternion::LookRotation(Vector3::Up, Vector3::Back), unit};
}

void ParticleGraphic::OnLateFrame() {
    if (!IsPlaying()) return;
    Advance(GetEngine().time.deltaTime);
    // Also runs in the frame in which the last particle expires, so that it disappears from the
    // mesh.
    MarkMesh();
}

void ParticleGraphic::Fill(UiMesh& mesh, const Canvas&) {
    // Without a texture, the rectangle has no area, so all corners get the same coordinate.
    const Rect part = texture ? Rect{0, 0, 1, 1} : Rect::MinMax(UiMesh::NoPicture, UiMesh::NoPicture);
    // Without a texture, draw a soft dot, which is blurred from its edge to its centre.
    const float reach = texture ? 0.0f : 2.0f, softness = texture ? 0.0f : 2.0f;
    constexpr Vector2 Corners[] = {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}};
    ForEachParticle([&](Vector3 position, float size, float angle, Color color) {
        const float cosine = std::cos(angle * Mathf::Deg2Rad), sine = std::sin(angle * Mathf::Deg2Rad);
        // The mesh may already hold vertices, so the indices start from its current count.
        const auto first = static_cast<uint32_t>(mesh.vertices.size());
        for (const Vector2 corner : Corners) {
            // Only the position is turned. The picture's coordinates use the original corner, so
            // the picture turns with the quad. A size of 10 puts the unturned corners at -5 and 5.
            const Vector2 turned{corner.x * cosine - corner.y * sine, corner.x * sine + corner.y * cosine};
            mesh.vertices.push_back(
                {{position.x + turned.x * size / 2.0f, position.y + turned.y * size / 2.0f, 0.0f},
                 {corner.x * reach, corner.y * reach, softness},
                 {part.x + part.width * (corner.x + 1.0f) / 2.0f, part.y + part.height * (corner.y + 1.0f) / 2.0f},
                 color * GetColor()});
        }
        mesh.AddQuadIndices(first, first + 1, first + 2, first + 3);
    });
}

}  // namespace Platform
