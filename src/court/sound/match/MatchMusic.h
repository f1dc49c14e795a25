#pragma once

#include "platform/scene/Behaviour.h"

namespace Audio {

// Plays the match's music until this behaviour is destroyed. Plays nothing if the player has turned music off.
class MatchMusic final : public Platform::Behaviour {
public:
    void OnCreated() override;
    void OnDestroyed() override;
};

}  // namespace Audio
