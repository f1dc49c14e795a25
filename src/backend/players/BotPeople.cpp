#include "backend/players/BotPeople.h"

#include <algorithm>
#include <numeric>

#include "core/config/Defines.h"
#include "platform/data/DataError.h"

namespace Backend {

void BotPeople::Check() const {
    if (content.empty()) throw Platform::DataError("there are no regions");
    if (womensCharacters.empty() || mensCharacters.empty()) throw Platform::DataError("there are no characters");
    for (const Region& region : content) {
        if (region.names.empty() || region.families.empty())
            throw Platform::DataError("the region " + region.regionFlag + " has no names");
    }
}

size_t BotPeople::Count() const {
    const Region& region = content.at(0);
    return content.size() * region.names.size() * region.families.size();
}

BotPeople::Person BotPeople::Get(size_t number) const {
    const Region& region = content.at(number % content.size());
    const size_t inRegion = number / content.size();
    const size_t name = inRegion % region.names.size();
    // Add the index of the first name. Otherwise, consecutive people in a region would have the same family name.
    const size_t family = (inRegion / region.names.size() + name) % region.families.size();
    return {region.names[name] + " " + region.families[family], region.regionFlag, region.hoursAhead};
}

std::vector<std::string> BotPeople::CharactersFor(const std::string& name) const {
    const std::string firstName = name.substr(0, name.find(' '));
    for (const Region& region : content) {
        const auto found = std::ranges::find(region.names, firstName);
        if (found != region.names.end())
            return (found - region.names.begin()) % 2 == 0 ? womensCharacters : mensCharacters;
    }
    std::vector<std::string> all = womensCharacters;
    all.insert(all.end(), mensCharacters.begin(), mensCharacters.end());
    return all;
}

std::string BotPeople::CharacterOf(const std::string& name) const {
    const std::vector<std::string> characters = CharactersFor(name);
    const auto sum = std::accumulate(name.begin(), name.end(), size_t{0},
                                     [](size_t total, char letter) { return total + static_cast<uint8_t>(letter); });
    return characters[sum % characters.size()];
}

std::string BotPeople::SkinOf(const std::string& name, const Metagame::SkinConfigInfoCollection& skins) const {
    constexpr size_t PeoplePerOutfit = 3;  // only one in three wears an outfit, so that outfits stay special
    const auto outfits = skins.GetAllSkinsForCharacter(CharacterOf(name));
    if (outfits.empty() || name.size() % PeoplePerOutfit != 0) return Marrowvale::Defines::EMPTY_UUID;
    return outfits[name.size() / PeoplePerOutfit % outfits.size()]->Id;
}

}  // namespace Backend
