#pragma once

#include "platform/loop/Cancellation.h"
#include "platform/scene/Behaviour.h"

namespace Marrowvale {

// A behaviour whose asynchronous work ends with it: work that takes DisableCancellation when it is switched off,
// work that takes DestroyCancellation when it is destroyed. Who overrides a callback calls this one too.
class AsyncTaskBehaviour : public Platform::Behaviour {
public:
    Platform::CancellationSource DisableCancellation;
    Platform::CancellationSource DestroyCancellation;

    void OnEnabled() override { DisableCancellation = {}; }
    void OnDisabled() override { DisableCancellation.Cancel(); }
    void OnDestroyed() override { DestroyCancellation.Cancel(); }

    // Ends the work that runs until destruction, and lets new work begin.
    void ReuseDestroyCancellation() { std::exchange(DestroyCancellation, {}).Cancel(); }
};

}  // namespace Marrowvale
