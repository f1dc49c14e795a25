#pragma once

#include <memory>
#include <string>

#include "model/people/PresentationAssets.h"
#include "stage/ui/drawing/Sprite.h"

namespace Metagame {
struct CharacterEquippedAssets;
}
namespace Platform {
class Engine;
class Picture;
}  // namespace Platform

namespace Marrowvale {

// Provides the pictures of players and guilds.
//
//   ServiceOf<PeopleArt>(engine).Avatar("tiger")
class PeopleArt {
public:
    explicit PeopleArt(Platform::Engine& engine);

    // Returns the picture for the avatar that a player has chosen. This is an animal, or a character's face if the name
    // is a character's id.
    std::shared_ptr<const Platform::Sprite> Avatar(const std::string& avatarName) const;
    // Like the function above, but for a player whose look is known. If the avatar is the player's own character, the
    // character wears the player's outfit.
    std::shared_ptr<const Platform::Sprite> Avatar(const std::string& avatarName,
                                                   const Metagame::CharacterEquippedAssets& look) const;
    // Shows an avatar in the picture `face`, and colours the tile behind it, which is the picture's parent. Each animal
    // has its own colour.
    void ShowFace(Platform::Picture& face, const std::string& avatarName) const;
    std::shared_ptr<const Platform::Sprite> Flag(const std::string& countryCode) const;
    // A guild's logo, and the colour of the shield behind it.
    struct GuildLogo {
        std::shared_ptr<const Platform::Sprite> sign;
        Platform::Color color;
    };
    GuildLogo Guild(const std::string& logoText) const;

    const Metagame::AvatarsCollection avatars;
    const Metagame::FlagsCollection flags;
    const Metagame::GuildLogosCollection guildLogos;

private:
    std::shared_ptr<const Platform::Sprite> Load(const std::string& name) const;

    Platform::Engine& engine;
};

}  // namespace Marrowvale
