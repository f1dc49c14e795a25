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

// The pictures of players and clubs.
//
//   ServiceOf<PeopleArt>(engine).Avatar("tiger")
class PeopleArt {
public:
    explicit PeopleArt(Platform::Engine& engine);

    // The animal that somebody has chosen to show, or the face of the character whose id he has in its place.
    std::shared_ptr<const Platform::Sprite> Avatar(const std::string& avatarName) const;
    // The same of somebody whose looks are known: whoever shows the character that he plays with wears what that does.
    std::shared_ptr<const Platform::Sprite> Avatar(const std::string& avatarName,
                                                   const Metagame::CharacterEquippedAssets& look) const;
    // On its tile, which is the picture's parent: an animal has its own colour wherever it is seen.
    void ShowFace(Platform::Picture& face, const std::string& avatarName) const;
    std::shared_ptr<const Platform::Sprite> Flag(const std::string& countryCode) const;
    // A club's sign, and the colour of the shield below it.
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
