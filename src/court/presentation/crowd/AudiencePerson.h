#pragma once

#include "court/presentation/crowd/AudienceAnimator.h"

namespace Arenas {

// Spectators who react to the match, one thing at a time.
class AudiencePerson final : public AudienceAnimator {
public:
    explicit AudiencePerson(std::shared_ptr<const AnimationSheet> sheet) : AudienceAnimator(std::move(sheet)) {}

    // One of the two ways to sit there.
    void StartIdleTrack();
    // Nothing while they react already, unless it is to go on.
    void TriggerAnimation(int32_t track, bool loop) override;

    void OnCreated() override;

private:
    Platform::Task<> ReactFor(float seconds);

    bool runningCustomAnimation = false;
};

}  // namespace Arenas
