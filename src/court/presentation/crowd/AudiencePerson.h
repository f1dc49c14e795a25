#pragma once

#include "court/presentation/crowd/AudienceAnimator.h"

namespace Arenas {

// A block of spectators who react to the match. They show one reaction at a time.
class AudiencePerson final : public AudienceAnimator {
public:
    explicit AudiencePerson(std::shared_ptr<const AnimationSheet> sheet) : AudienceAnimator(std::move(sheet)) {}

    // Chooses one of the two idle animations at random and starts it.
    void StartIdleTrack();
    // Does nothing while another reaction is playing, unless the new reaction loops.
    void TriggerAnimation(int32_t track, bool loop) override;

    void OnCreated() override;

private:
    Platform::Task<> ReactFor(float seconds);

    bool runningCustomAnimation = false;
};

}  // namespace Arenas
