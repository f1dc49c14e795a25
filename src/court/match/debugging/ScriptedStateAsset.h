#pragma once

#include <vector>

#include "ecs/blueprints/EntityBlueprintAsset.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// A situation of a sandbox, and what its players do from there. A blueprint holds what differs from the beginning of a
// match.
struct ScriptedStateAsset {
    struct Player {
        GameEntityBlueprintAsset initialState;
        std::vector<InputEntityBlueprintAsset> inputs;  // each at its own tick

        FIELDS(initialState, inputs)
    };
    GameStateEntityBlueprintAsset initialState;
    GameEntityBlueprintAsset initialBallState;
    std::vector<TimeoutEntityBlueprintAsset> initialTimeoutStates;
    std::vector<Player> players;  // by their ids, from 1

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
