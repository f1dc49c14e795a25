#pragma once

#include "model/cards/attributes/GameplayAttributes.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

class DebugLines;

// Shows a player's reach: one sphere and cylinder for each distance class, and the area of smashes.
class ReachDebugDraw final : public Platform::Behaviour {
public:
    void SetGameplayAttributes(const Metagame::GameplayAttributes& value) { attributes = &value; }
    void OnCreated() override;

private:
    void Draw(DebugLines& lines) const;

    const Metagame::GameplayAttributes* attributes = nullptr;
};

}  // namespace Gameplay
