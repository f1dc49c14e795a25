/*
 * Simulates the particles of one effect. Play resets the clock and emits the burst; after that,
 * the subclass calls Advance with the seconds that have passed, which moves the particles, removes
 * the expired ones and emits new ones. Lengths in the settings are multiplied by the unit from
 * GetOrigin. The settings must be set before Play or Advance, because both dereference them.
 */
#include "stage/particles/ParticleEmitter.h"

#include <cmath>

namespace Platform {

void ParticleEmitter::Play() {
    // Tests the flag and not IsPlaying(), so after Stop an effect can start again while old
    // particles are still visible.
    if (playing) return;
    playing = true;
    time = due = 0.0f;
    if (emission) Emit(settings->burst);
    onStarted();
}

void ParticleEmitter::Restart() {
    Clear();
    playing = false;
    Play();
}

float ParticleEmitter::Pick(ParticleRange range) {
    // The distribution excludes its upper bound. Moving the bound up by one float makes max itself
    // possible, and leaves a non-empty interval when min equals max.
    return std::uniform_real_distribution<float>(range.min, std::nextafter(range.max, Mathf::Infinity))(random);
}

void ParticleEmitter::Emit(int count) {
    const Origin origin = GetOrigin();
    for (int i = 0; i < count; ++i) {
        const Quaternion way = Quaternion::AngleAxis(Pick({0.0f, 360.0f}), Vector3::Forward) *
                               Quaternion::AngleAxis(settings->spread * std::sqrt(Pick({0.0f, 1.0f})), Vector3::Right);
        const Vector3 direction = origin.rotation * (way * Vector3::Forward);
        const Vector3 inBall = Vector3{Pick({-1, 1}), Pick({-1, 1}), Pick({-1, 1})} * (settings->radius * 0.6f);
        particles.push_back({origin.position + inBall * origin.unit, direction * (Pick(settings->speed) * origin.unit),
                             0.0f, Pick(settings->life), Pick(settings->size) * sizeFactor * origin.unit,
                             Pick({0.0f, 360.0f}), settings->spin ? Pick(*settings->spin) : 0.0f, startColor});
    }
}

void ParticleEmitter::Advance(float seconds) {
    const bool wasPlaying = IsPlaying();
    // The exponential makes drag independent of the frame rate: two half steps slow a particle as
    // much as one whole step.
    const float fall = settings->gravity * GetOrigin().unit * seconds, drag = std::exp(-settings->drag * seconds);
    for (Particle& particle : particles) {
        particle.age += seconds;
        particle.velocity.y -= fall;
        particle.velocity *= drag;
        particle.position += particle.velocity * seconds;
        particle.turn += particle.spin * seconds;
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life; });
    if (playing) {
        time += seconds;
        if (emission) {
            // With a rate of 25 and 0.05 seconds, 1.25 particles are due: one is emitted and 0.25
            // is kept.
            due += settings->rate * rateFactor * seconds;
            const int count = Mathf::FloorToInt(due);
            due -= static_cast<float>(count);
            Emit(count);
        }
        if (!settings->loop.value_or(false) && time >= settings->duration) playing = false;
    }
    if (wasPlaying && !IsPlaying()) onFinished();
}

}  // namespace Platform
