#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Ends the inputs of a step. On a server those stay whose time has not come.
class ECSInputCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSInputCleanupSystem(InputContext& input);
    void Execute() override;

private:
    InputContext& input;
};

}  // namespace Gameplay
