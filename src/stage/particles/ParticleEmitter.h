#pragma once

#include <memory>
#include <random>
#include <vector>

#include "platform/loop/Event.h"
#include "platform/math/Quaternion.h"
#include "stage/particles/ParticleSettings.h"

namespace Platform {

// Particles and how they come, fly and go, for whatever shows them. Its settings tell the way.
class ParticleEmitter {
public:
    explicit ParticleEmitter(std::shared_ptr<const ParticleSettings> settings = nullptr)
        : settings(std::move(settings)) {}
    virtual ~ParticleEmitter() = default;
    // Before it runs.
    void SetSettings(std::shared_ptr<const ParticleSettings> value) { settings = std::move(value); }

    bool playOnStart = false;
    bool emission = true;  // off: it plays on, but nothing new comes
    float rateFactor = 1.0f;
    float sizeFactor = 1.0f;
    Color startColor = Color::White;  // multiplies

    Event<> onStarted;
    Event<> onFinished;  // the last particle is gone

    void Play();
    // Nothing new comes; what flies goes its way.
    void Stop() { playing = false; }
    void Clear() { particles.clear(); }
    void Restart();
    bool IsPlaying() const { return playing || !particles.empty(); }
    size_t ParticleCount() const { return particles.size(); }

protected:
    struct Origin {
        Vector3 position;
        Quaternion rotation;  // forward is where they fly
        float unit = 1.0f;    // a metre of the settings
    };
    virtual Origin GetOrigin() const = 0;
    void Advance(float seconds);

    // Calls back with each particle's place, size, turn in degrees and colour.
    template <class Callback>
    void ForEachParticle(Callback callback) const {
        for (const Particle& particle : particles) {
            const float age = particle.age / particle.life;
            const float size = particle.size * (settings->sizeOverLife ? settings->sizeOverLife->Evaluate(age) : 1.0f);
            callback(particle.position, size, particle.turn, settings->color.Evaluate(age) * particle.color);
        }
    }

    std::shared_ptr<const ParticleSettings> settings;

private:
    struct Particle {
        Vector3 position, velocity;
        float age, life, size, turn, spin;
        Color color;
    };

    void Emit(int count);
    float Pick(ParticleRange range);

    std::vector<Particle> particles;
    bool playing = false;
    float time = 0.0f;
    float due = 0.0f;  // parts of particles that are still to come
    std::minstd_rand random;
};

}  // namespace Platform
