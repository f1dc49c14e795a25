#pragma once

#include <string>

#include "metagame/model/cards/Deck.h"
#include "platform/stage/ui/drawing/Sprite.h"

namespace Metagame {
class ItemConfigCollection;
}
namespace Platform {
class Engine;
}

namespace Marrowvale {

// Pictures of a player, by the character and the outfit that he has. An outfit that is not there yet is downloaded;
// until then he is seen without it.
struct CharacterArt {
    enum class Pose { Face, Bust, Figure, Victory, Defeat };

    std::string name;            // "alma", or "alma-night" in an outfit
    std::string character = {};  // "alma", whatever she wears

    static CharacterArt Of(const std::string& characterId, const std::string& skinId);
    static CharacterArt Of(const Metagame::Deck& deck);
    static CharacterArt Of(const std::vector<Metagame::ServerItem>& items, const std::string& skinId,
                           const Metagame::ItemConfigCollection& configs);

    std::shared_ptr<const Platform::Sprite> Picture(Platform::Engine& engine, Pose pose) const;

    friend bool operator==(const CharacterArt&, const CharacterArt&) = default;
};

// The flag of a region such as "EE".
std::shared_ptr<const Platform::Sprite> FlagOf(Platform::Engine& engine, const std::string& region);

}  // namespace Marrowvale
