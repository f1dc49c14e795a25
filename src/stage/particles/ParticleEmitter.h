#pragma once

#include <memory>
#include <random>
#include <vector>

#include "platform/loop/Event.h"
#include "platform/math/Quaternion.h"
#include "stage/particles/ParticleSettings.h"

namespace Platform {

// Creates and moves particles as described by its settings. Subclasses draw them.
class ParticleEmitter {
public:
    explicit ParticleEmitter(std::shared_ptr<const ParticleSettings> settings = nullptr)
        : settings(std::move(settings)) {}
    virtual ~ParticleEmitter() = default;
    // Replaces the settings. Call this only before the emitter starts.
    void SetSettings(std::shared_ptr<const ParticleSettings> value) { settings = std::move(value); }

    bool playOnStart = false;
    bool emission = true;  // if false, no particles are emitted, but the effect's time passes as usual
    float rateFactor = 1.0f;
    float sizeFactor = 1.0f;
    Color startColor = Color::White;  // multiplied by the particle's colour from the settings

    Event<> onStarted;
    Event<> onFinished;  // raised when the last particle has disappeared

    void Play();
    // Stops emitting particles. Existing particles continue until the end of their life.
    void Stop() { playing = false; }
    void Clear() { particles.clear(); }
    void Restart();
    bool IsPlaying() const { return playing || !particles.empty(); }
    size_t ParticleCount() const { return particles.size(); }

protected:
    struct Origin {
        Vector3 position;
        Quaternion rotation;  // particles fly in the direction of its forward axis
        float unit = 1.0f;    // how many canvas or world units a metre has, because the settings are in metres
    };
    virtual Origin GetOrigin() const = 0;
    void Advance(float seconds);

    // Calls the callback for each particle, with its position, size, rotation in degrees, and colour.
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
    float due = 0.0f;  // how many particles must be emitted; the fraction is kept for the next frame
    std::minstd_rand random;
};

}  // namespace Platform
