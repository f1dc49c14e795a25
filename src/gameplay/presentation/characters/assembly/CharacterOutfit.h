#pragma once

#include <span>
#include <string>

#include "metagame/model/cards/ItemTypes.h"

namespace Platform {
class Engine;
}

namespace Gameplay {

// What a character is made of: the names of models, and of an object for what his racket's string adds.
struct CharacterOutfit {
    std::string character = "Alma", racket = "RacketClub", grip = "GripCotton", strings = "StringRookie",
                shoes = "ShoesCanvas", wristband, armband;  // the last are optional, as are shoes

    // Where an item has no model, or none yet, the one above stays.
    static CharacterOutfit Of(Platform::Engine& engine, std::span<const Metagame::ServerItem> items,
                              const std::string& skinId);

    friend bool operator==(const CharacterOutfit&, const CharacterOutfit&) = default;
};

}  // namespace Gameplay
