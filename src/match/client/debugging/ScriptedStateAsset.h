#pragma once

#include <vector>

#include "ecs/blueprints/EntityBlueprintAsset.h"

namespace Gameplay {

// What players do in a sandbox after it has gone back to its beginning.
struct ScriptedStateAsset {
    struct Player {
        std::vector<InputEntityBlueprintAsset> inputs;  // each at its own tick

        template <class Self, class Visitor>
        static void Describe(Self& self, Visitor&& visit) {
            visit("inputs", self.inputs);
        }
    };
    std::vector<Player> players;

    void OnLoaded() {
        for (Player& player : players) {
            for (InputEntityBlueprintAsset& input : player.inputs) input.Parse();
        }
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("players", self.players);
    }
};

}  // namespace Gameplay
