#pragma once

#include <string>

#include "court/presentation/characters/rig/CharacterTraits.h"
#include "model/cards/ItemAssets.h"

namespace Platform {
class Engine;
}

namespace Gameplay {

// The names of the models that a character is made of. Only `strings` names an object instead, with the effects that
// the string adds to the racket.
struct CharacterOutfit {
    std::string character = "Alma", racket = "RacketClub", grip = "GripCotton", strings = "StringRookie",
                shoes = "ShoesCanvas", wristband, armband;  // wristband, armband and shoes may be empty
    CharacterTraits traits;

    // Items without a model keep the default above, and the log reports each missing model once. An outfit that isn't
    // downloaded yet is left out silently.
    static CharacterOutfit Of(Platform::Engine& engine, const Metagame::CharacterEquippedAssets& look);

    friend bool operator==(const CharacterOutfit&, const CharacterOutfit&) = default;
};

}  // namespace Gameplay
