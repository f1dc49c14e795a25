#pragma once

#include <memory>
#include <string>

#include "metagame/model/people/PresentationAssets.h"
#include "platform/stage/ui/drawing/Sprite.h"

namespace Platform {
class Engine;
}

namespace Marrowvale {

// The pictures of players and clubs.
//
//   ServiceOf<PeopleArt>(engine).Avatar("tiger")
class PeopleArt {
public:
    explicit PeopleArt(Platform::Engine& engine);

    // An animal, or the face of the character whose id it is: who has chosen no animal shows that.
    std::shared_ptr<const Platform::Sprite> Avatar(const std::string& avatarName) const;
    static bool IsCharacter(const std::string& avatarName) { return avatarName.starts_with("character-"); }
    std::shared_ptr<const Platform::Sprite> Flag(const std::string& countryCode) const;

    const Metagame::AvatarsCollection avatars;
    const Metagame::FlagsCollection flags;
    const Metagame::GuildLogosCollection guildLogos;

private:
    std::shared_ptr<const Platform::Sprite> Load(const std::string& name) const;

    Platform::Engine& engine;
};

}  // namespace Marrowvale
