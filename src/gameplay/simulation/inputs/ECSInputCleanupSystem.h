#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Destroys all inputs at the end of a step, except those that wait for a later step.
class ECSInputCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSInputCleanupSystem(InputContext& input);
    void Execute() override;

private:
    InputContext& input;
};

}  // namespace Gameplay
