#pragma once

#include "model/cards/attributes/GameplayAttributes.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

class DebugLines;

// Shows how far a player can reach. Each distance class of strokes, such as close or far, has its own sphere and
// cylinder. Four leaning lines indicate where the player smashes.
class ReachDebugDraw final : public Platform::Behaviour {
public:
    void SetGameplayAttributes(const Metagame::GameplayAttributes& value) { attributes = &value; }
    void OnCreated() override;

private:
    void Draw(DebugLines& lines) const;

    const Metagame::GameplayAttributes* attributes = nullptr;
};

}  // namespace Gameplay
