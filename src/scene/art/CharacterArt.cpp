#include "scene/art/CharacterArt.h"

#include <algorithm>

#include "platform/stage/Stage.h"
#include "platform/stage/ui/Ui.h"
#include "scene/art/OutfitDownloads.h"

namespace Marrowvale {

using Metagame::ItemType;
using namespace Platform;

namespace {

// Of an id such as "character-alma" or "skin-alma-night".
std::string WithoutPrefix(const std::string& id, std::string_view prefix) {
    return id.starts_with(prefix) ? id.substr(prefix.size()) : std::string();
}

}  // namespace

CharacterArt CharacterArt::Of(const std::string& characterId, const std::string& skinId) {
    CharacterArt art{WithoutPrefix(skinId, "skin-"), WithoutPrefix(characterId, "character-")};
    if (art.character.empty()) art.character = "alma";
    if (art.name.empty()) art.name = art.character;
    return art;
}

CharacterArt CharacterArt::Of(const Metagame::Deck& deck) {
    const auto character = deck.TryGetItemInfo(ItemType::Character);
    return Of(character ? character->ItemId : "", deck.Skin);
}

CharacterArt CharacterArt::Of(const std::vector<Metagame::ServerItem>& items, const std::string& skinId,
                              const Metagame::ItemConfigCollection& configs) {
    const auto character = std::ranges::find_if(
        items, [&](const auto& item) { return configs.GetItemConfig(item.Id).Type() == ItemType::Character; });
    return Of(character == items.end() ? "" : character->Id, skinId);
}

std::shared_ptr<const Sprite> CharacterArt::Picture(Engine& engine, Pose pose) const {
    constexpr const char* Endings[] = {"face", "bust", "figure", "victory", "defeat"};
    const auto pictureOf = [&](const std::string& who) {
        return "players/" + who + "-" + Endings[static_cast<size_t>(pose)];
    };
    const bool isThere =
        name == character || character.empty() || Stage::Of(engine)->assets.Contains(pictureOf(name) + ".png");
    if (!isThere) ServiceOf<OutfitDownloads>(engine).load("skin-" + name, {});
    return Ui::Of(engine).sprites.Load(pictureOf(isThere ? name : character));
}

std::shared_ptr<const Sprite> FlagOf(Engine& engine, const std::string& region) {
    std::string name = region;
    std::ranges::transform(name, name.begin(),
                           [](unsigned char letter) { return static_cast<char>(std::tolower(letter)); });
    const std::string picture = "flags/" + name;
    const bool isKnown = name.size() == 2 && Stage::Of(engine)->assets.Contains("pictures/" + picture + ".png");
    return Ui::Of(engine).sprites.Load(isKnown ? picture : "world");
}

}  // namespace Marrowvale
