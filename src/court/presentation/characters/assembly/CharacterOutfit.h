#pragma once

#include <string>

#include "court/presentation/characters/rig/CharacterTraits.h"
#include "model/cards/ItemAssets.h"

namespace Platform {
class Engine;
}

namespace Gameplay {

// The names of the models that make up a character. There are two exceptions: `strings` names the object template with
// the visual and sound effects of the racket string, and `armband` names a texture.
struct CharacterOutfit {
    std::string character = "Alma", racket = "RacketClub", grip = "GripCotton", strings = "StringRookie",
                shoes = "ShoesCanvas", wristband, armband;  // wristband, armband and shoes may be empty
    CharacterTraits traits;

    // Returns the models for these items. If an item's model is missing, the default above stays, and the log reports
    // the missing model once. A special outfit that isn't downloaded yet is left out silently.
    static CharacterOutfit Of(Platform::Engine& engine, const Metagame::CharacterEquippedAssets& look);

    friend bool operator==(const CharacterOutfit&, const CharacterOutfit&) = default;
};

}  // namespace Gameplay
