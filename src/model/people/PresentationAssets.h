#pragma once

#include <string>
#include <vector>

#include "platform/math/Color.h"

// What people and clubs look like: names of pictures, which the screens resolve. Whoever has a name that nobody knows
// looks like the default.
namespace Metagame {

struct AvatarAsset {
    std::string AvatarName;
    std::string Sprite;
    std::string Tile;  // a colour of those that lie below faces

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.AvatarName);
        visit("sprite", self.Sprite);
        visit("tile", self.Tile);
    }
};

struct AvatarsCollection {
    static constexpr const char* DEFAULT_AVATAR = "avatar_default";

    std::vector<AvatarAsset> Avatars;  // in the order in which players choose among them

    // Whatever its capitals; without a name the default. Nothing for an unknown one.
    const AvatarAsset* Get(const std::string& avatarName) const;
    const AvatarAsset* GetAvatarAsset(const std::string& avatarName) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("avatars", self.Avatars);
    }
};

enum class Continent { Europe, NorthAmerica, Asia, LatinAmerica, Oceania, Africa, Other };

struct FlagAsset {
    Metagame::Continent Continent = Metagame::Continent::Other;
    std::string CountryCode;  // in capitals
    std::string CountryName;
    std::string Sprite;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("continent", self.Continent);
        visit("code", self.CountryCode);
        visit("name", self.CountryName);
        visit("sprite", self.Sprite);
    }
};

struct FlagsCollection {
    static constexpr const char* DEFAULT_FLAG = "DEFAULT";

    std::vector<FlagAsset> Flags;

    const FlagAsset* Get(const std::string& countryCode) const;
    const FlagAsset* GetFlagAsset(const std::string& countryCode) const;
    // The key of its text.
    static std::string ContinentName(Continent continent);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("flags", self.Flags);
    }
};

struct GuildLogoAsset {
    std::string Name;
    std::string Sprite;
    std::string BgSprite;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.Name);
        visit("sprite", self.Sprite);
        visit("background", self.BgSprite);
    }
};

struct GuildColorAsset {
    std::string Name;
    std::string Color;  // "#2FD3AE"

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.Name);
        visit("color", self.Color);
    }
};

// A club keeps its logo as one text, "tiger@green".
struct GuildLogosCollection {
    static constexpr const char* DEFAULT_LOGO = "default";
    static constexpr const char* DEFAULT_COLOR = "green";

    std::vector<GuildLogoAsset> GuildLogos;
    std::vector<GuildColorAsset> GuildColors;

    struct Names {
        std::string logo, color;
        friend bool operator==(const Names&, const Names&) = default;
    };
    static Names GetNames(const std::string& logoText);
    static std::string GetFullName(const GuildLogoAsset& logo, const GuildColorAsset& color) {
        return logo.Name + "@" + color.Name;
    }

    const GuildLogoAsset* GetLogo(const std::string& name) const;
    const GuildColorAsset* GetColor(const std::string& name) const;
    const GuildLogoAsset* GetGuildLogoAsset(const std::string& name) const;
    const GuildColorAsset* GetGuildColorAsset(const std::string& name) const;
    std::pair<const GuildLogoAsset*, const GuildColorAsset*> GetAsset(const std::string& logoText) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("logos", self.GuildLogos);
        visit("colors", self.GuildColors);
    }
};

}  // namespace Metagame
