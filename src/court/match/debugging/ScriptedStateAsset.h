#pragma once

#include <vector>

#include "ecs/blueprints/EntityBlueprintAsset.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// The state in which a scripted sandbox match starts, and the inputs of its players. The blueprints contain only what
// differs from the start of a normal match.
struct ScriptedStateAsset {
    struct Player {
        GameEntityBlueprintAsset initialState;
        std::vector<InputEntityBlueprintAsset> inputs;  // each says in which tick it happens

        FIELDS(initialState, inputs)
    };
    GameStateEntityBlueprintAsset initialState;
    GameEntityBlueprintAsset initialBallState;
    std::vector<TimeoutEntityBlueprintAsset> initialTimeoutStates;
    std::vector<Player> players;  // player 1 first, then player 2

    void OnLoaded() {
        initialState.Parse();
        initialBallState.Parse();
        for (TimeoutEntityBlueprintAsset& timer : initialTimeoutStates) timer.Parse();
        for (Player& player : players) {
            player.initialState.Parse();
            for (InputEntityBlueprintAsset& input : player.inputs) input.Parse();
        }
    }

    FIELDS(initialState, initialBallState, initialTimeoutStates, players)
};

}  // namespace Gameplay
