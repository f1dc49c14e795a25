#include "model/people/PresentationAssets.h"

#include <algorithm>

#include "core/util/Ascii.h"

namespace Metagame {

namespace {

// Returns the asset with this name, or null if there is none. The search is case-insensitive.
template <class Asset>
const Asset* Find(const std::vector<Asset>& assets, std::string Asset::* name, const std::string& wanted) {
    const std::string lower = Utils::ToLowerAscii(wanted);
    const auto found =
        std::ranges::find_if(assets, [&](const Asset& asset) { return Utils::ToLowerAscii(asset.*name) == lower; });
    return found == assets.end() ? nullptr : &*found;
}

}  // namespace

const AvatarAsset* AvatarsCollection::Get(const std::string& avatarName) const {
    return Find(Avatars, &AvatarAsset::AvatarName, avatarName.empty() ? DEFAULT_AVATAR : avatarName);
}

const AvatarAsset* AvatarsCollection::GetAvatarAsset(const std::string& avatarName) const {
    const AvatarAsset* own = Get(avatarName);
    return own ? own : Get(DEFAULT_AVATAR);
}

const FlagAsset* FlagsCollection::Get(const std::string& countryCode) const {
    const std::string code = countryCode.empty() ? DEFAULT_FLAG : Utils::ToUpperAscii(countryCode);
    const auto found = std::ranges::find(Flags, code, &FlagAsset::CountryCode);
    return found == Flags.end() ? nullptr : &*found;
}

const FlagAsset* FlagsCollection::GetFlagAsset(const std::string& countryCode) const {
    const FlagAsset* own = Get(countryCode);
    return own ? own : Get(DEFAULT_FLAG);
}

std::string FlagsCollection::ContinentName(Continent continent) {
    constexpr const char* Keys[] = {"flag_europe",  "flag_north_america", "flag_asia", "flag_latin_america",
                                    "flag_oceania", "flag_africa",        "flag_other"};
    const auto index = static_cast<size_t>(continent);
    return index < std::size(Keys) ? Keys[index] : "";
}

GuildLogosCollection::Names GuildLogosCollection::GetNames(const std::string& logoText) {
    const size_t at = logoText.find('@');
    const std::string logo = logoText.substr(0, at);
    const std::string color = at == logoText.npos ? "" : logoText.substr(at + 1, logoText.find('@', at + 1) - at - 1);
    return {logo.empty() ? DEFAULT_LOGO : logo, color.empty() ? DEFAULT_COLOR : color};
}

const GuildLogoAsset* GuildLogosCollection::GetLogo(const std::string& name) const {
    return Find(GuildLogos, &GuildLogoAsset::Name, name.empty() ? DEFAULT_LOGO : name);
}

const GuildColorAsset* GuildLogosCollection::GetColor(const std::string& name) const {
    return Find(GuildColors, &GuildColorAsset::Name, name.empty() ? DEFAULT_COLOR : name);
}

const GuildLogoAsset* GuildLogosCollection::GetGuildLogoAsset(const std::string& name) const {
    const GuildLogoAsset* own = GetLogo(name);
    return own ? own : GetLogo(DEFAULT_LOGO);
}

const GuildColorAsset* GuildLogosCollection::GetGuildColorAsset(const std::string& name) const {
    const GuildColorAsset* own = GetColor(name);
    return own ? own : GetColor(DEFAULT_COLOR);
}

std::pair<const GuildLogoAsset*, const GuildColorAsset*> GuildLogosCollection::GetAsset(
    const std::string& logoText) const {
    const Names names = GetNames(logoText);
    return {GetGuildLogoAsset(names.logo), GetGuildColorAsset(names.color)};
}

}  // namespace Metagame
