#pragma once

#include "platform/scene/Behaviour.h"

namespace Audio {

// Plays music during a match until this behaviour is destroyed, unless the player has turned music off.
class MatchMusic final : public Platform::Behaviour {
public:
    void OnCreated() override;
    void OnDestroyed() override;
};

}  // namespace Audio
