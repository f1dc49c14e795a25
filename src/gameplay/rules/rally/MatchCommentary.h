#pragma once

#include <functional>
#include <string>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Describes in words what happens in a match: serves, faults, lets, points and the result. Used for logs and for
// following a match without graphics. Must run after all other systems of the match server's step.
class MatchCommentary final : public Ecs::IExecuteSystem {
public:
    using Say = std::function<void(int32_t tick, const std::string& words)>;

    MatchCommentary(GameStateContext& gameState, Say say);
    void Execute() override;

private:
    std::string Score(const GameStateEntity& gameState) const;

    const Ecs::Group<GameStateEntity>& gameStates;
    Say say;
    bool called = false;
    bool paused = false;
    bool over = false;
};

}  // namespace Gameplay
