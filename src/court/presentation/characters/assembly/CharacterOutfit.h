#pragma once

#include <string>

#include "court/presentation/characters/rig/CharacterTraits.h"
#include "model/cards/ItemAssets.h"

namespace Platform {
class Engine;
}

namespace Gameplay {

// What a character is made of: the names of models, and of an object for what his racket's string adds.
struct CharacterOutfit {
    std::string character = "Alma", racket = "RacketClub", grip = "GripCotton", strings = "StringRookie",
                shoes = "ShoesCanvas", wristband, armband;  // the last are optional, as are shoes
    CharacterTraits traits;

    // Where an item has no model, the one above stays, and the log tells it once. Outfits may still be on their way.
    static CharacterOutfit Of(Platform::Engine& engine, const Metagame::CharacterEquippedAssets& look);

    friend bool operator==(const CharacterOutfit&, const CharacterOutfit&) = default;
};

}  // namespace Gameplay
