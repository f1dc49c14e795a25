#pragma once

#include "model/cards/attributes/PhysicsAttributes.h"

namespace Gameplay {

// The attributes of the bots that a player meets in their first matches.
struct TutorialBotsPhysicsParamsAsset {
    Metagame::PhysicsAttributes ShortMatchBotPhysicsAttributes;
    Metagame::PhysicsAttributes FirstMatchBotPhysicsAttributes;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("shortMatch", self.ShortMatchBotPhysicsAttributes);
        visit("firstMatch", self.FirstMatchBotPhysicsAttributes);
    }
};

}  // namespace Gameplay
