#pragma once

#include "platform/loop/Cancellation.h"
#include "platform/scene/Behaviour.h"

namespace Marrowvale {

// A behaviour that can cancel its asynchronous work. DisableCancellation is triggered when the behaviour is disabled,
// and DestroyCancellation when it is destroyed. If you override one of the functions below, also call the base class's
// version.
class AsyncTaskBehaviour : public Platform::Behaviour {
public:
    Platform::CancellationSource DisableCancellation;
    Platform::CancellationSource DestroyCancellation;

    void OnEnabled() override { DisableCancellation = {}; }
    void OnDisabled() override { DisableCancellation.Cancel(); }
    void OnDestroyed() override { DestroyCancellation.Cancel(); }

    // Cancels all work that uses the current DestroyCancellation. Later work gets a new one.
    void ReuseDestroyCancellation() { std::exchange(DestroyCancellation, {}).Cancel(); }
};

}  // namespace Marrowvale
