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

    std::shared_ptr<const Platform::Sprite> Avatar(const std::string& avatarName) const;
    std::shared_ptr<const Platform::Sprite> Flag(const std::string& countryCode) const;

    const Metagame::AvatarsCollection avatars;
    const Metagame::FlagsCollection flags;
    const Metagame::GuildLogosCollection guildLogos;

private:
    std::shared_ptr<const Platform::Sprite> Load(const std::string& name) const;

    Platform::Engine& engine;
};

}  // namespace Marrowvale
