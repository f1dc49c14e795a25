#include "court/presentation/crowd/AudiencePerson.h"

#include <random>

#include "court/presentation/crowd/AudienceAnimationType.h"
#include "platform/loop/Engine.h"

namespace Arenas {

void AudiencePerson::OnCreated() {
    BindRenderer();
    StartIdleTrack();
}

void AudiencePerson::StartIdleTrack() {
    runningCustomAnimation = false;
    const bool other = std::bernoulli_distribution(0.5)(GetEngine().random);
    SetIdleTrack(static_cast<int32_t>(other ? AudienceAnimationType::Idle2 : AudienceAnimationType::Idle));
    RandomizeColor();
}

void AudiencePerson::TriggerAnimation(int32_t track, bool loop) {
    if (runningCustomAnimation && !loop) return;
    runningCustomAnimation = true;
    AudienceAnimator::TriggerAnimation(track, loop);
    if (!loop) StartRoutine(ReactFor(GetTrackDuration(track)));
}

Platform::Task<> AudiencePerson::ReactFor(float seconds) {
    co_await GetEngine().Seconds(seconds);
    runningCustomAnimation = false;
}

}  // namespace Arenas
