#pragma once

#include "platform/scene/Behaviour.h"

namespace Audio {

// Music that keeps a match company, as long as its object is there. Who switched music off hears none.
class MatchMusic final : public Platform::Behaviour {
public:
    void OnCreated() override;
    void OnDestroyed() override;
};

}  // namespace Audio
