#include "gameplay/presentation/characters/assembly/CharacterOutfit.h"

#include <cctype>

namespace Gameplay {

namespace {

// Models are named after their items: "racket-club" is RacketClub, "character-alma" Alma and
// "skin-alma-night" AlmaNight.
std::string ModelOf(std::string_view id) {
    for (const std::string_view kind : {"character-", "skin-"}) {
        if (id.starts_with(kind)) id.remove_prefix(kind.size());
    }
    std::string name;
    bool begins = true;
    for (const char letter : id) {
        if (letter != '-') {
            name += begins ? static_cast<char>(std::toupper(static_cast<unsigned char>(letter))) : letter;
        }
        begins = letter == '-';
    }
    return name;
}

}  // namespace

CharacterOutfit CharacterOutfit::Of(const std::vector<Metagame::ServerItem>& items, std::string_view skin,
                                    const Metagame::ItemConfigCollection& configs,
                                    const Platform::StageAssets& assets) {
    using Metagame::ItemType;
    CharacterOutfit outfit;
    const auto wear = [&assets](std::string& part, std::string_view id, const char* ending = ".model") {
        std::string model = ModelOf(id);
        if (assets.Contains(model + ending)) part = std::move(model);
    };
    for (const Metagame::ServerItem& item : items) {
        if (!configs.HasItem(item.Id)) continue;
        switch (configs.GetItemConfig(item.Id).Type()) {
            case ItemType::Character: wear(outfit.character, item.Id); break;
            case ItemType::Racket: wear(outfit.racket, item.Id); break;
            case ItemType::Grip: wear(outfit.grip, item.Id); break;
            case ItemType::Shoes: wear(outfit.shoes, item.Id); break;
            case ItemType::Wristband: wear(outfit.wristband, item.Id); break;
            case ItemType::String: wear(outfit.strings, item.Id, ".object"); break;
            default: break;  // trainers and the like are not seen
        }
    }
    wear(outfit.character, skin);
    return outfit;
}

}  // namespace Gameplay
