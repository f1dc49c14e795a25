#include "scene/art/ItemArt.h"

#include <algorithm>

#include "metagame/model/cards/ItemConfigCollection.h"
#include "platform/stage/Stage.h"
#include "platform/stage/ui/Ui.h"

namespace Marrowvale {

namespace {

// The rookie string is the only card without a name of its own in its id.
std::string ReadableId(const std::string& itemId) {
    return itemId == Metagame::ItemConfigCollection::RookieStringId ? "string-plain" : itemId;
}

}  // namespace

std::shared_ptr<const Platform::Sprite> PictureOfItem(Platform::Engine& engine, const std::string& itemId) {
    const std::string name = ReadableId(itemId);
    const std::string kind = name.substr(0, name.find('-'));
    const bool hasOwn = Platform::Stage::Of(engine)->assets.Contains("pictures/" + name + ".png");
    return Platform::Ui::Of(engine).sprites.Load(hasOwn ? name : kind);
}

std::string NameOfItem(const std::string& itemId, const Localization& texts) {
    std::string key = "item_" + ReadableId(itemId) + "_name";
    std::ranges::replace(key, '-', '_');
    return texts.GetLocalizedString(key);
}

std::shared_ptr<const Platform::Sprite> PictureOfAttribute(Platform::Engine& engine, const std::string& iconName) {
    constexpr std::pair<std::string_view, const char*> Known[] = {
        {"icon_serve", "serve"},
        {"icon_volley", "volley"},
        {"icon_backhand", "backhand"},
        {"icon_forehand", "forehand"},
        {"icon_reaction", "speed"},
        {"icon_energy", "stamina"},
        {"Skill_Accuracy", "target"},
        {"Skill_Extra_energy", "stamina"},
        {"Skill_Smash", "power"},
        {"Skill_Save", "guard"},
        {"Skill_Slice", "spin"},
        {"Skill_Backhand_block", "backhand"},
        {"Skill_Forehand_block", "forehand"},
    };
    const auto found = std::ranges::find(Known, iconName, &std::pair<std::string_view, const char*>::first);
    return Platform::Ui::Of(engine).sprites.Load(found == std::end(Known) ? "star" : found->second);
}

}  // namespace Marrowvale
