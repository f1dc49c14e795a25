#pragma once

#include <random>

#include "platform/loop/Event.h"
#include "platform/stage/particles/ParticleSettings.h"
#include "platform/stage/rendering/Renderer.h"

namespace Platform {

// Sends out small pictures that fly by themselves, on the way that its settings tell. They stay in the world when the
// object moves on.
class ParticleSystem final : public Renderer {
public:
    explicit ParticleSystem(std::shared_ptr<const ParticleSettings> settings) : settings(std::move(settings)) {}

    bool playOnStart = false;
    bool emission = true;  // off: it plays on, but nothing new comes
    float rateFactor = 1.0f;
    float sizeFactor = 1.0f;
    Color startColor = Color::White;  // multiplies

    Event<> onFinished;  // the last particle is gone

    void Play();
    // Nothing new comes; what flies goes its way.
    void Stop() { playing = false; }
    void Clear() { particles.clear(); }
    void Restart();
    bool IsPlaying() const { return playing || !particles.empty(); }
    size_t ParticleCount() const { return particles.size(); }

    void OnEnabled() override;
    void OnStart() override;
    void OnLateFrame() override;
    int Order() const override { return 900; }
    void Draw(DrawList& list, const Camera& camera) override;

private:
    struct Particle {
        Vector3 position, velocity;
        float age, life, size, turn, spin;
        Color color;
    };

    void Emit(int count);
    float Pick(ParticleRange range);

    std::shared_ptr<const ParticleSettings> settings;
    std::vector<Particle> particles;
    bool playing = false;
    float time = 0.0f;
    float due = 0.0f;  // parts of particles that are still to come
    std::minstd_rand random;
    Mesh mesh{"Particles"};
};

}  // namespace Platform
