#include "scene/art/PeopleArt.h"

#include "scene/art/ItemAssetsManager.h"
#include "stage/Stage.h"
#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/Values.h"

namespace Marrowvale {

using Metagame::ItemAssetsManager;

namespace {

template <class Assets>
Assets Read(Platform::Engine& engine, const char* name) {
    return Platform::Stage::Of(engine)->assets.ReadData<Assets>(name);
}

}  // namespace

PeopleArt::PeopleArt(Platform::Engine& engine)
    : avatars(Read<Metagame::AvatarsCollection>(engine, "Avatars.json")),
      flags(Read<Metagame::FlagsCollection>(engine, "Flags.json")),
      guildLogos(Read<Metagame::GuildLogosCollection>(engine, "GuildLogos.json")),
      engine(engine) {}

std::shared_ptr<const Platform::Sprite> PeopleArt::Load(const std::string& name) const {
    return Platform::Ui::Of(engine).sprites.Load(name);
}

std::shared_ptr<const Platform::Sprite> PeopleArt::Avatar(const std::string& avatarName) const {
    const auto& items = ItemAssetsManager::Of(engine);
    if (!avatarName.empty() && items.assets.GetCharacterAssetById(avatarName)) {
        return items.GetCharacterSpriteBySkin(avatarName, "", ItemAssetsManager::CharacterPose::Face);
    }
    return Load(avatars.GetAvatarAsset(avatarName)->Sprite);
}

std::shared_ptr<const Platform::Sprite> PeopleArt::Avatar(const std::string& avatarName,
                                                          const Metagame::CharacterEquippedAssets& look) const {
    const auto& items = ItemAssetsManager::Of(engine);
    const auto* character = items.assets.GetCharacterAssetById(avatarName);
    const bool isSomebodyElse = character ? character != look.Character : avatars.Get(avatarName) != nullptr;
    return isSomebodyElse && !avatarName.empty()
               ? Avatar(avatarName)
               : items.GetCharacterSprite(look, ItemAssetsManager::CharacterPose::Face);
}

void PeopleArt::ShowFace(Platform::Picture& face, const std::string& avatarName) const {
    face.SetSprite(Avatar(avatarName));
    const Metagame::AvatarAsset* animal = avatars.Get(avatarName);
    Platform::Ui::Of(engine).views.Repaint(*face.Object().Parent(), "Face." + (animal ? animal->Tile : "sky"));
}

std::shared_ptr<const Platform::Sprite> PeopleArt::Flag(const std::string& countryCode) const {
    return Load(flags.GetFlagAsset(countryCode)->Sprite);
}

PeopleArt::GuildLogo PeopleArt::Guild(const std::string& logoText) const {
    const auto [logo, color] = guildLogos.GetAsset(logoText);
    return {Load(logo->Sprite), Platform::Values::As<Platform::Color>(color->Color)};
}

}  // namespace Marrowvale
