#include "platform/stage/particles/ParticleSystem.h"

#include <cmath>

#include "platform/loop/Engine.h"
#include "platform/stage/Stage.h"

namespace Platform {

void ParticleSystem::OnEnabled() {
    Renderer::OnEnabled();
    if (!materials.empty()) return;
    if (Stage* stage = Stage::Of(GetEngine())) materials.push_back(stage->assets.ParticleMaterial(*settings));
}

void ParticleSystem::OnStart() {
    if (playOnStart) Play();
}

void ParticleSystem::Play() {
    if (playing) return;
    playing = true;
    time = due = 0.0f;
    if (emission) Emit(settings->burst);
}

void ParticleSystem::Restart() {
    Clear();
    playing = false;
    Play();
}

float ParticleSystem::Pick(ParticleRange range) {
    return std::uniform_real_distribution<float>(range.min, std::nextafter(range.max, Mathf::Infinity))(random);
}

void ParticleSystem::Emit(int count) {
    const Transform& transform = Object().transform;
    const Vector3 center = transform.Position();
    const Quaternion rotation = transform.Rotation();
    for (int i = 0; i < count; ++i) {
        const Quaternion way =
            Quaternion::AngleAxis(Pick({0.0f, 360.0f}), Vector3::Forward) *
            Quaternion::AngleAxis(settings->spread * std::sqrt(Pick({0.0f, 1.0f})), Vector3::Right);
        const Vector3 direction = rotation * (way * Vector3::Forward);
        const Vector3 inBall = Vector3{Pick({-1, 1}), Pick({-1, 1}), Pick({-1, 1})} * (settings->radius * 0.6f);
        particles.push_back({center + inBall, direction * Pick(settings->speed), 0.0f, Pick(settings->life),
                             Pick(settings->size) * sizeFactor, Pick({0.0f, 360.0f}),
                             settings->spin ? Pick(*settings->spin) : 0.0f, startColor});
    }
}

void ParticleSystem::OnLateFrame() {
    const float delta = GetEngine().time.deltaTime;
    const bool wasPlaying = IsPlaying();
    for (Particle& particle : particles) {
        particle.age += delta;
        particle.velocity.y -= settings->gravity * delta;
        particle.velocity *= std::exp(-settings->drag * delta);
        particle.position += particle.velocity * delta;
        particle.turn += particle.spin * delta;
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life; });
    if (playing) {
        time += delta;
        if (emission) {
            due += settings->rate * rateFactor * delta;
            const int count = Mathf::FloorToInt(due);
            due -= static_cast<float>(count);
            Emit(count);
        }
        if (!settings->loop.value_or(false) && time >= settings->duration) playing = false;
    }
    if (wasPlaying && !IsPlaying()) onFinished();
}

void ParticleSystem::Draw(DrawList& list, const Camera& camera) {
    if (particles.empty()) return;
    mesh.Clear();
    const Quaternion view = camera.Object().transform.Rotation();
    const Vector3 toEye = view * Vector3::Back;
    constexpr Vector2 Corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    for (const Particle& particle : particles) {
        const float age = particle.age / particle.life;
        const float size = particle.size * (settings->sizeOverLife ? settings->sizeOverLife->Evaluate(age) : 1.0f);
        const Quaternion turn = view * Quaternion::AngleAxis(particle.turn, Vector3::Forward);
        const Vector3 right = turn * Vector3::Right * size, up = turn * Vector3::Up * size;
        const Color32 color = settings->color.Evaluate(age) * particle.color;
        const auto first = static_cast<uint32_t>(mesh.vertices.size());
        for (const Vector2 corner : Corners) {
            mesh.vertices.push_back(
                {particle.position + right * (corner.x - 0.5f) + up * (corner.y - 0.5f), toEye, corner, color});
        }
        mesh.indices.insert(mesh.indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    }
    mesh.Changed();
    DrawMesh(list, mesh, {});
}

}  // namespace Platform
