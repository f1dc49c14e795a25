/*
 * Declares the feature that combines stamina drain, cheaper runs between strokes and the slowdown
 * of tired players.
 */
#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

class ECSStaminaSystems final : public Feature {
public:
    ECSStaminaSystems(const GameConfig& config, Contexts& contexts);
};

}  // namespace Gameplay
