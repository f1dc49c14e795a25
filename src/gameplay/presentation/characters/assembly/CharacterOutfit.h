#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "metagame/model/cards/ItemConfigCollection.h"
#include "platform/stage/StageAssets.h"

namespace Gameplay {

// What a character is made of: the names of models, and of an object for what his racket's string adds.
struct CharacterOutfit {
    std::string character = "Alma", racket = "RacketClub", grip = "GripCotton", strings = "StringRookie",
                shoes = "ShoesCanvas", wristband;

    // Where an item has no model, the one above stays.
    static CharacterOutfit Of(const std::vector<Metagame::ServerItem>& items, std::string_view skin,
                              const Metagame::ItemConfigCollection& configs, const Platform::StageAssets& assets);

    friend bool operator==(const CharacterOutfit&, const CharacterOutfit&) = default;
};

}  // namespace Gameplay
